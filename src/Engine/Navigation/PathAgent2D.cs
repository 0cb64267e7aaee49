namespace Vantrel.Engine.Navigation;

/// <summary>Walks over the grid and moves its object, which it never turns.</summary>
public sealed class PathAgent2D : Component
{
    private readonly List<Vector2> nodes = [];
    private readonly PathGoal goal = new();
    private int next;

    [Authored] public float maxSpeed { get; set; } = 1;

    public bool CanMove { get; set; } = true;

    /// <summary>Whether it looks for ways by itself.</summary>
    public bool CanSearch { get; set; } = true;

    public bool IsStopped { get; set; }

    /// <summary>May be set in every step.</summary>
    public Vector3 Destination
    {
        get => goal.Wanted;
        set => goal.Wanted = value with { Z = 0 };
    }

    public Vector3 Velocity { get; private set; }

    /// <summary>True at rest without a way, too.</summary>
    public bool ReachedEndOfPath => next >= nodes.Count && !(CanSearch && goal.IsOpen);

    public void Teleport(Vector3 position, bool clearPath)
    {
        Transform.Position = position;
        Velocity = default;
        if (!clearPath)
            return;
        nodes.Clear();
        goal.Forget();
    }

    protected internal override void OnDeactivated() => Velocity = default;

    protected internal override void OnFrame()
    {
        var position = new Vector2(Transform.Position.X, Transform.Position.Y);
        if (CanSearch && goal.IsDue(World.Time) && World.Navigation.Grid is { } grid)
        {
            grid.FindNodes(position, new Vector2(Destination.X, Destination.Y), nodes);
            next = 0;
            SkipAhead(grid, position);
        }
        float way = CanMove && !IsStopped ? maxSpeed * World.DeltaTime : 0;
        var before = position;
        while (way > 0 && next < nodes.Count)
        {
            float left = Vector2.Distance(position, nodes[next]);
            position = left <= way ? nodes[next] : position + (nodes[next] - position) * (way / left);
            way -= left;
            if (way < 0)
                break;
            next++;
            if (World.Navigation.Grid is { } map)
                SkipAhead(map, position);
        }
        Velocity = position == before ? default : new Vector3(position - before, 0) / World.DeltaTime;
        if (position != before)
            Transform.Position = new Vector3(position, Transform.Position.Z);
    }

    /// <summary>Straight on to the farthest node in sight, instead of from square to square.</summary>
    private void SkipAhead(WalkGrid grid, Vector2 from)
    {
        while (next + 1 < nodes.Count && grid.IsClear(from, nodes[next + 1]))
            next++;
    }
}
