namespace Vantrel.Game.Network;

/// <summary>
/// Only players who are near see the object that bears it: those of whom something that they own, such as their character,
/// lies within the range. Works on the server, and shows a host what it sees.
/// </summary>
public class GridVisibleChecker : NetBehaviour
{
    private const int TURNS = 64;

    /// <summary>In world units, on the plane of the grid.</summary>
    public int range = 10;

    /// <summary>Seconds of real time after which it looks anew who is there.</summary>
    public float updateInterval = 1;

    private float updateCountDown;

    /// <summary>Where the object is at present, as long as it has an owner.</summary>
    private DynamicGrid2D<uint, NetIdentity, Point>? grid;

    public Vector2 GetPosition() => GridManager.Flatten(Transform.Position);

    protected override void OnSetup()
    {
        base.OnSetup();
        // Nobody sees it come and go.
        SceneObject.SightRange = range;
        // A map is filled in few frames, and its things mustn't all look round in the same one for ever after.
        updateCountDown = updateInterval * (ObjectId % TURNS + 1) / TURNS;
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

    /// <summary>Nobody can be seen by what isn't there.</summary>
    protected override void OnDeactivated() => LeaveGrid();

    /// <summary>Height counts here, until the next rebuild.</summary>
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

    /// <summary>The object itself remembers it, so that what it puts on later obeys too.</summary>
    private void ShowToHost(bool isSeen) => SceneObject.IsForcedOff = !isSeen;

    private void UpdatePosition()
    {
        // A new map has a new grid, and what an owner gives up leaves the old one.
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
