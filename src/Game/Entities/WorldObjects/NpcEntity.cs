namespace Vantrel.Game.Entities;

/// <summary>Somebody to talk to.</summary>
public class NpcEntity : BaseGameEntity // not built yet
{
    /// <summary>Where talking begins when there is no graph.</summary>
    public BaseNpcDialog? startDialog;
    public NpcDialogGraph? graph;

    public BaseNpcDialog? StartDialog => graph is { nodes: [var first, ..] } ? first : startDialog;
}
