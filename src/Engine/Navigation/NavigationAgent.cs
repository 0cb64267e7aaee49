namespace Vantrel.Engine.Navigation;

/// <summary>
/// Follows paths over the navigation mesh and moves its object. At rest it doesn't write the transform, so other code may.
/// </summary>
public sealed class NavigationAgent : Component
{
    private readonly List<Vector3> corners = [];
    private readonly PathGoal goal = new();
    private int next;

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
        set => goal.Wanted = value;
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
    /// Plans the next destination without the usual delay, which keyboard movement would make noticeable.
    /// </summary>
    public void ReplanAtOnce() => goal.ForgetPause();

    /// <summary>Rests until the next destination is set.</summary>
    public void ForgetPath()
    {
        Velocity = default;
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
        if (!HasPath || seconds <= 0)
        {
            Velocity = default;
            return;
        }
        Walk(seconds);
    }

    private void Walk(float seconds)
    {
        var position = Transform.Position;
        var toCorner = Flat(corners[next] - position);
        bool isLast = next == corners.Count - 1;
        float left = toCorner.Length();
        if (left <= (isLast ? MathF.Max(stoppingDistance, 0.02f) : MathF.Max(0.1f, speed * seconds)))
        {
            next++;
            if (isLast)
                Velocity = default;
            return;
        }
        // Brakes early enough to stop at the destination.
        float fastest = isLast ? MathF.Min(speed, MathF.Sqrt(2 * acceleration * left)) : speed;
        var desired = toCorner / left * fastest;
        if (avoidance != ObstacleAvoidance.None)
            desired = World.Navigation.Crowd.Avoid(this, desired, World.FrameCount);
        // Only the speed is accelerated: inertia in the direction would overshoot every corner.
        float pace = MathEx.MoveTowards(Velocity.Length(), desired.Length(), acceleration * seconds);
        Velocity = MathEx.Normalize(desired == default ? Velocity : desired) * pace;
        var step = Velocity * seconds;
        if (isLast && step.Length() > left)
            step = toCorner;
        Step(step);
        if (updateRotation && Velocity.LengthSquared() > 1e-4f)
            Transform.Rotation =
                MathEx.TurnTowards(Transform.Rotation, MathEx.LookRotation(Velocity), angularSpeed * seconds);
    }

    private void Step(Vector3 step)
    {
        var position = Transform.Position;
        Capsule?.Move(step);
        Transform.Position = World.Navigation.Step(position, Capsule == null ? position + step : Transform.Position);
    }

    private static Vector3 Flat(Vector3 vector) => vector with { Y = 0 };
}

public enum ObstacleAvoidance
{
    None = 0,
    Medium = 2,
}
