namespace Vantrel.Game.Core;

/// <summary>All pages of one person; talking starts at the first.</summary>
public sealed class NpcDialogGraph : DataAsset
{
    /// <summary>
    /// Written in the graph itself. Peers know them by its name and their place in it, and within it they refer to each other
    /// by names that nobody else sees.
    /// </summary>
    public List<BaseNpcDialog> nodes = [];
}
