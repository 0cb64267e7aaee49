namespace Vantrel.Engine.Navigation;

/// <summary>
/// Says when a new way is needed. Whoever chases sets the goal anew in every frame, and looking for ways would be a server's
/// largest cost.
/// </summary>
public sealed class PathGoal
{
    private const float SAME_GOAL = 0.1f;
    private const double SHORTEST_PAUSE = 0.15;

    private Vector3? planned;
    private double next;

    public Vector3 Wanted
    {
        get;
        set
        {
            field = value;
            IsSet = true;
        }
    }

    private bool IsSet { get; set; }

    /// <summary>No way has been looked for since the goal has moved.</summary>
    public bool IsOpen => IsSet && (planned == null || Vector3.Distance(planned.Value, Wanted) > SAME_GOAL);

    public bool IsDue(double now)
    {
        if (!IsOpen || now < next)
            return false;
        (planned, next) = (Wanted, now + SHORTEST_PAUSE);
        return true;
    }

    /// <summary>The next goal is a new one, wherever it lies.</summary>
    public void Forget() => (planned, next, IsSet) = (null, 0, false);
}
