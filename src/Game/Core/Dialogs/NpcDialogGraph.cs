namespace Vantrel.Game.Core;

/// <summary>All dialogs of one NPC; the conversation starts at the first.</summary>
public sealed class NpcDialogGraph : DataAsset
{
    /// <summary>
    /// Defined inline. Peers identify them by the graph's name and their index; they refer to each other by names that are
    /// local to the graph.
    /// </summary>
    public List<BaseNpcDialog> nodes = [];

    /// <summary>A new list, in the order of the nodes.</summary>
    public List<BaseNpcDialog> GetDialogs() => [.. nodes];
}
