namespace Vantrel.Engine.Navigation;

/// <summary>
/// Follows paths over the navigation mesh, or goes where it is steered, and moves its object. At rest it doesn't write the
/// transform, so other code may.
/// </summary>
public sealed class NavigationAgent : Component
{
    /// <summary>
    /// Metres by which one with a capsule may leave the floor, whose edges are coarse. It slides along the walls themselves.
    /// </summary>
    private const float LEEWAY = 0.35f;

    /// <summary>Metres. After a long frame it takes several steps, or one would reach over the edge of the mesh.</summary>
    private const float LONGEST_STEP = 0.3f;

    private readonly List<Vector3> corners = [];
    private readonly PathGoal goal = new();
    private int next;

    /// <summary>What is left of the way on which it is steered; zero while it isn't.</summary>
    private Vector3 heading;

    [Authored] public float speed { get; set; } = 3.5f;
    [Authored] public float acceleration { get; set; } = 8;

    /// <summary>Degrees a second.</summary>
    [Authored] public float angularSpeed { get; set; } = 120;
    [Authored] public float radius { get; set; } = 0.5f;

    /// <summary>Nearer than this to the destination it rests.</summary>
    [Authored] public float stoppingDistance { get; set; }
    [Authored] public bool updatePosition { get; set; } = true;
    [Authored] public bool updateRotation { get; set; } = true;
    [Authored] public ObstacleAvoidance avoidance { get; set; } = ObstacleAvoidance.Medium;

    public bool IsOnMesh => World.Navigation.Nearest(Transform.Position, radius + 0.5f, out _);

    public bool IsStopped { get; set; }

    /// <summary>May be set every frame.</summary>
    public Vector3 Destination
    {
        get => goal.Wanted;
        set
        {
            heading = default;
            goal.Wanted = value;
        }
    }

    /// <summary>
    /// When set, it moves the agent, which then stops at solids that the navigation mesh doesn't know, such as buildings.
    /// </summary>
    public CapsuleController? Capsule { get; set; }

    /// <summary>Exactly zero at rest.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>Its index in the crowd's snapshot of this frame; −1 if it was added later.</summary>
    internal int CrowdIndex { get; set; }

    private bool HasPath => next < corners.Count;

    /// <summary>
    /// Goes straight on for this way instead of following a path, and slides along what bars it. Zero ends that, but no
    /// path.
    /// </summary>
    public void Steer(Vector3 way)
    {
        heading = Flat(way);
        if (heading == Vector3.Zero)
            return;
        corners.Clear();
        goal.Forget();
    }

    /// <summary>Rests until the next destination is set.</summary>
    public void ForgetPath()
    {
        Velocity = heading = default;
        corners.Clear();
        goal.Forget();
    }

    /// <summary>Steps out of creatures that have come too close. It does so by itself only while it walks.</summary>
    public void MakeWay() => Step(Vector3.Zero);

    protected internal override void OnActivated() => World.Navigation.Crowd.Add(this);

    protected internal override void OnDeactivated()
    {
        World.Navigation.Crowd.Remove(this);
        ForgetPath();
    }

    protected internal override void OnFrame()
    {
        float seconds = World.DeltaTime;
        if (IsStopped || !updatePosition)
        {
            Velocity = default;
            return;
        }
        if (goal.IsDue(World.Time) && World.Navigation.FindPath(Transform.Position, Destination, corners))
            next = 1;
        if (seconds <= 0 || heading == Vector3.Zero && !HasPath)
            Velocity = default;
        else if (HasPath)
            FollowPath(seconds);
        else
            GoStraight(seconds);
    }

    private void FollowPath(float seconds)
    {
        var position = Transform.Position;
        float near = MathF.Max(0.1f, speed * seconds);
        while (next < corners.Count - 1 && Flat(corners[next] - position).Length() <= near)
            next++;
        var toCorner = Flat(corners[next] - position);
        bool isLast = next == corners.Count - 1;
        float left = toCorner.Length();
        if (isLast && left <= MathF.Max(stoppingDistance, 0.02f))
        {
            next++;
            Velocity = default;
            return;
        }
        // Brakes early enough to stop at the destination.
        float fastest = isLast ? MathF.Min(speed, MathF.Sqrt(2 * acceleration * left)) : speed;
        Walk(Avoid(toCorner / left * fastest), isLast ? left : float.MaxValue, seconds);
    }

    private void GoStraight(float seconds)
    {
        float left = heading.Length();
        var direction = heading / left;
        // A capsule slides along others, too.
        Walk(Capsule == null ? Avoid(direction * speed) : direction * speed, left, seconds);
        left -= speed * seconds;
        heading = left > stoppingDistance ? direction * left : default;
    }

    private Vector3 Avoid(Vector3 desired) => avoidance == ObstacleAvoidance.None
        ? desired
        : World.Navigation.Crowd.Avoid(this, desired, World.FrameCount);

    /// <param name="farthest">Metres.</param>
    private void Walk(Vector3 desired, float farthest, float seconds)
    {
        // Only the speed is accelerated: inertia in the direction would overshoot every corner.
        float pace = MathEx.MoveTowards(Velocity.Length(), desired.Length(), acceleration * seconds);
        Velocity = MathEx.Normalize(desired == default ? Velocity : desired) * pace;
        var way = MathEx.ClampLength(Velocity * seconds, farthest);
        int steps = Math.Max(1, (int)MathF.Ceiling(way.Length() / LONGEST_STEP));
        for (int i = 0; i < steps; i++)
            Step(way / steps);
        if (updateRotation && Velocity.LengthSquared() > 1e-4f)
            Transform.Rotation =
                MathEx.TurnTowards(Transform.Rotation, MathEx.LookRotation(Velocity), angularSpeed * seconds);
    }

    private void Step(Vector3 step)
    {
        var position = Transform.Position;
        if (Capsule == null)
        {
            Transform.Position = World.Navigation.Step(position, position + step);
            return;
        }
        Capsule.Move(step);
        if (heading != Vector3.Zero && !World.Navigation.IsNearFloor(Transform.Position, LEEWAY / 2))
        {
            var slid = Transform.Position;
            Transform.Position = position;
            Capsule.Move(World.Navigation.TurnAlongEdge(position, step, LEEWAY));
            // Turned towards a wall, it may slide back.
            if (Vector3.Dot(Transform.Position - position, step) < 0.01f * step.LengthSquared())
                Transform.Position = slid;
        }
        var moved = Transform.Position;
        var place = World.Navigation.Step(position, moved, LEEWAY);
        // On a slope a capsule stands a little above the ground below its middle. Sunk into it, it would be pushed downhill.
        if (Capsule.IsGrounded && moved.Y - place.Y is > 0 and < 0.15f)
            place.Y = moved.Y;
        Transform.Position = place;
    }

    private static Vector3 Flat(Vector3 vector) => vector with { Y = 0 };
}

public enum ObstacleAvoidance
{
    None = 0,
    Medium = 2,
}
