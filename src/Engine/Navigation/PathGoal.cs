namespace Vantrel.Engine.Navigation;

/// <summary>
/// Throttles path searches. A chasing agent sets its goal every frame, and searching each time would be a server's largest
/// cost.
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

    /// <summary>No path has been searched since the goal moved.</summary>
    public bool IsOpen => IsSet && (planned == null || Vector3.Distance(planned.Value, Wanted) > SAME_GOAL);

    public bool IsDue(double now)
    {
        if (!IsOpen || now < next)
            return false;
        (planned, next) = (Wanted, now + SHORTEST_PAUSE);
        return true;
    }

    /// <summary>Makes the next goal count as new, wherever it is. The pause since the last search goes on.</summary>
    public void Forget() => (planned, IsSet) = (null, false);
}
