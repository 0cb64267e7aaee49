using System.Runtime.InteropServices;

namespace Vantrel.Engine.Rendering;

/// <summary>The ribbon left by a moving edge, such as a swung blade. Updated only with a window.</summary>
public sealed class Trail : Renderer
{
    /// <summary>A longer move in one frame is a teleport and clears the trail.</summary>
    private const float LONGEST_STEP = 4;

    /// <summary>The edge's two ends, in local space.</summary>
    public Vector3 from;
    public Vector3 to = Vector3.UnitY;

    /// <summary>Seconds until a segment has faded out.</summary>
    public float lifeTime = 0.15f;

    /// <summary>Of the far end, in metres a second. Slower movement leaves no trail.</summary>
    public float leastSpeed = 9;

    /// <summary>From the edge to the end of the band.</summary>
    public ColorGradient color = new();

    private readonly List<TrailStep> steps = [];
    private Vector3? last;

    /// <summary>The oldest first.</summary>
    public ReadOnlySpan<TrailStep> Steps => CollectionsMarshal.AsSpan(steps);

    public override Bounds Bounds => new(Transform.Position, new Vector3(LONGEST_STEP));

    protected internal override void OnActivated()
    {
        base.OnActivated();
        steps.Clear();
        // Not from here: a body that is just being shown takes its pose only later in the frame.
        last = null;
    }

    internal override void Advance(float seconds)
    {
        if (seconds <= 0)
            return;
        for (int i = 0; i < steps.Count; i++)
            steps[i] = steps[i] with { Age = steps[i].Age + seconds / lifeTime };
        steps.RemoveAll(static step => step.Age >= 1);
        var end = Transform.ToWorld(to);
        float distance = Vector3.Distance(end, last ?? end);
        last = end;
        if (distance > LONGEST_STEP)
            steps.Clear();
        else if (distance >= leastSpeed * seconds)
            steps.Add(new TrailStep(Transform.ToWorld(from), end, 0));
    }
}

/// <param name="From">Both ends in the world.</param>
/// <param name="Age">0 to 1.</param>
public readonly record struct TrailStep(Vector3 From, Vector3 To, float Age);
