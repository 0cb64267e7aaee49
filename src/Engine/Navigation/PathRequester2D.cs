namespace Vantrel.Engine.Navigation;

/// <summary>Requests paths over the 2D grid.</summary>
public sealed class PathRequester2D : Component
{
    private readonly List<Vector2> nodes = [];
    private (Vector2 From, Vector2 To)? asked;

    /// <summary>
    /// Raised in a later frame, when the target may be gone, with the nodes from start to end; empty without a path.
    /// </summary>
    public event Action<IReadOnlyList<Vector3>>? Completed;

    /// <summary>Both ends snap to nodes. A second request replaces one that waits.</summary>
    public void StartPath(Vector3 from, Vector3 to)
    {
        bool isWaiting = asked != null;
        asked = (new Vector2(from.X, from.Y), new Vector2(to.X, to.Y));
        if (!isWaiting)
            World.CallLater(this, 0, Complete);
    }

    private void Complete()
    {
        if (asked is not { } request)
            return;
        asked = null;
        nodes.Clear();
        World.Navigation.Grid?.FindNodes(request.From, request.To, nodes);
        Completed?.Invoke([.. nodes.Select(node => new Vector3(node, 0))]);
    }
}
