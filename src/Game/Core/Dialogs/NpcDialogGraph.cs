namespace Vantrel.Game.Core;

/// <summary>All pages of one person; talking starts at the first.</summary>
public sealed class NpcDialogGraph : DataAsset
{
    public List<BaseNpcDialog> nodes = [];

    /// <summary>Peers know the pages by the graph's name and their place in it.</summary>
    public List<BaseNpcDialog> GetDialogs() => nodes; // not built yet
}
