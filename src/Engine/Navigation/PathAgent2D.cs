namespace Vantrel.Engine.Navigation;

/// <summary>Follows paths over the 2D grid and moves its object without rotating it.</summary>
public sealed class PathAgent2D : Component
{
    /// <summary>The share of its speed at which it separates from other agents.</summary>
    private const float SEPARATION_SPEED = 0.4f;

    private readonly List<Vector2> nodes = [];
    private readonly PathGoal goal = new();
    private int next;

    [Authored] public float maxSpeed { get; set; } = 1;

    /// <summary>Agents with a radius push each other apart; 0 turns that off for this agent.</summary>
    [Authored] public float radius { get; set; }

    public bool CanMove { get; set; } = true;

    /// <summary>Whether it searches for paths by itself.</summary>
    public bool CanSearch { get; set; } = true;

    public bool IsStopped { get; set; }

    /// <summary>May be set in every step.</summary>
    public Vector3 Destination
    {
        get => goal.Wanted;
        set => goal.Wanted = value with { Z = 0 };
    }

    public Vector3 Velocity { get; private set; }

    /// <summary>Also true at rest without a path.</summary>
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

    protected internal override void OnActivated() => World.Navigation.FlatAgents.Add(this);

    protected internal override void OnDeactivated()
    {
        World.Navigation.FlatAgents.Remove(this);
        Velocity = default;
    }

    protected internal override void OnFrame()
    {
        var position = new Vector2(Transform.Position.X, Transform.Position.Y);
        if (CanSearch && goal.IsDue(World.Time) && World.Navigation.Grid is { } grid)
        {
            grid.FindNodes(position, new Vector2(Destination.X, Destination.Y), nodes);
            next = 0;
            SkipAhead(grid, position);
        }
        float travel = CanMove && !IsStopped ? maxSpeed * World.DeltaTime : 0;
        var before = position;
        while (travel > 0 && next < nodes.Count)
        {
            float left = Vector2.Distance(position, nodes[next]);
            position = left <= travel ? nodes[next] : position + (nodes[next] - position) * (travel / left);
            travel -= left;
            if (travel < 0)
                break;
            next++;
            if (World.Navigation.Grid is { } map)
                SkipAhead(map, position);
        }
        Velocity = position == before ? default : new Vector3(position - before, 0) / World.DeltaTime;
        if (CanMove && radius > 0)
            position = MakeRoom(position, maxSpeed * SEPARATION_SPEED * World.DeltaTime);
        if (position != before)
            Transform.Position = new Vector3(position, Transform.Position.Z);
    }

    /// <summary>
    /// A small step away from overlapping agents. It isn't part of the velocity, so it causes no turning or walk animation.
    /// </summary>
    private Vector2 MakeRoom(Vector2 position, float longest)
    {
        var push = Vector2.Zero;
        foreach (var other in World.Navigation.FlatAgents)
        {
            float reach = other.CanMove && other.radius > 0 ? radius + other.radius : 0;
            var apart = position - new Vector2(other.Transform.Position.X, other.Transform.Position.Y);
            float distance = apart.Length();
            if (other == this || distance >= reach)
                continue;
            // Agents at the same point separate in a direction chosen by instance id.
            push += distance > 0.01f
                ? apart / distance * (reach - distance)
                : new Vector2(SceneObject.InstanceId > other.SceneObject.InstanceId ? reach : -reach, 0);
        }
        float length = push.Length();
        if (length > longest)
            push *= longest / length;
        return World.Navigation.Grid?.IsClear(position, position + push) == true ? position + push : position;
    }

    /// <summary>Skips to the farthest node in line of sight, instead of moving from cell to cell.</summary>
    private void SkipAhead(WalkGrid grid, Vector2 from)
    {
        while (next + 1 < nodes.Count && grid.IsClear(from, nodes[next + 1]))
            next++;
    }
}
