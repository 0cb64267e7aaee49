namespace Vantrel.Game.Entities;

/// <summary>Somebody to talk to.</summary>
public class NpcEntity : BaseGameEntity // not built yet
{
    /// <summary>Where talking begins when there is no graph.</summary>
    [Authored] private BaseNpcDialog? startDialog;
    [Authored] private NpcDialogGraph? graph;

    public BaseNpcDialog? StartDialog => graph is { nodes: [var first, ..] } ? first : startDialog;
}
