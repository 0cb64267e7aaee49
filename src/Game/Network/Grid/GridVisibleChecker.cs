namespace Vantrel.Game.Network;

/// <summary>
/// Makes its object visible only to players who own an object, such as their character, within range. Runs on the server; on
/// a host it also hides the object when out of range.
/// </summary>
public class GridVisibleChecker : NetBehaviour
{
    private const int STAGGER_SLOTS = 64;

    /// <summary>In world units, on the plane of the grid.</summary>
    public int range = 10;

    /// <summary>Real seconds between rebuilds of the subscribers.</summary>
    public float updateInterval = 1;

    private float updateCountDown;

    /// <summary>The grid that holds the object; null while it has no owner.</summary>
    private DynamicGrid2D<uint, NetIdentity, Point>? grid;

    public Vector2 GetPosition() => GridManager.Flatten(Transform.Position);

    protected override void OnSetup()
    {
        base.OnSetup();
        // Fades the object out before it leaves the range, so that it doesn't pop.
        SceneObject.SightRange = range;
        // Staggered, or objects that spawn together would always rebuild in the same frame.
        updateCountDown = updateInterval * (ObjectId % STAGGER_SLOTS + 1) / STAGGER_SLOTS;
        if (IsServer)
            UpdatePosition();
    }

    protected override void OnAfterFrame()
    {
        if (!IsServer)
            return;
        UpdatePosition();
        updateCountDown -= World.RealDelta;
        if (updateCountDown > 0)
            return;
        updateCountDown = updateInterval;
        Identity.Rebuild();
    }

    /// <summary>An inactive object gives its owner no visibility.</summary>
    protected override void OnDeactivated() => LeaveGrid();

    /// <summary>Uses the 3D distance, unlike the rebuilds.</summary>
    protected override bool ShouldAddSubscriber(NetPlayer player)
    {
        if (player.ConnectionId == ConnectionId || GridManager.Grid == null)
            return true;
        foreach (var identity in player.Objects)
        {
            if (Vector3.Distance(identity.Transform.Position, Transform.Position) < range)
                return true;
        }
        return false;
    }

    protected override bool OnRebuildSubscribers(HashSet<NetPlayer> subscribers, bool initialize)
    {
        if (GridManager.Grid is not { } grid)
            return false;
        foreach (var identity in grid.Contact(new Circle(GetPosition(), range)))
        {
            if (identity.IsAlive() && identity.Player is { } player)
                subscribers.Add(player);
        }
        return true;
    }

    protected override void OnServerSubscribingAdded()
    {
        base.OnServerSubscribingAdded();
        ShowToHost(true);
    }

    protected override void OnServerSubscribingRemoved()
    {
        base.OnServerSubscribingRemoved();
        ShowToHost(false);
    }

    /// <summary>Set on the scene object, so that renderers added later are hidden too.</summary>
    private void ShowToHost(bool isSeen) => SceneObject.IsOutOfSight = !isSeen;

    private void UpdatePosition()
    {
        // The grid changes with the map, and an object that loses its owner leaves it.
        var present = ConnectionId >= 0 ? GridManager.Grid : null;
        if (present != grid)
        {
            LeaveGrid();
            grid = present;
            grid?.Add(ObjectId, Identity, new Point(GetPosition()));
        }
        grid?.Update(ObjectId, new Point(GetPosition()));
    }

    private void LeaveGrid()
    {
        grid?.Remove(ObjectId);
        grid = null;
    }
}
