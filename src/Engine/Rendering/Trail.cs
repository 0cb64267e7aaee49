using System.Runtime.InteropServices;

namespace Vantrel.Engine.Rendering;

/// <summary>The band that an edge leaves in the air, such as a blade's in a blow. Moves only where there is a window.</summary>
public sealed class Trail : Renderer
{
    /// <summary>In one frame nothing flies that far: it was put there.</summary>
    private const float LONGEST_STEP = 4;

    /// <summary>The edge's two ends, seen from the object.</summary>
    public Vector3 from;
    public Vector3 to = Vector3.UnitY;

    /// <summary>Seconds until nothing is left of it.</summary>
    public float lifeTime = 0.15f;

    /// <summary>Of the far end, in metres a second. What moves slower leaves nothing.</summary>
    public float leastSpeed = 9;

    /// <summary>From the edge to the end of the band.</summary>
    public ColorGradient color = new();

    private readonly List<TrailStep> steps = [];
    private Vector3 last;

    /// <summary>The oldest first.</summary>
    public ReadOnlySpan<TrailStep> Steps => CollectionsMarshal.AsSpan(steps);

    public override Bounds Bounds => new(Transform.Position, new Vector3(LONGEST_STEP));

    protected internal override void OnActivated()
    {
        base.OnActivated();
        steps.Clear();
        last = Transform.ToWorld(to);
    }

    internal override void Advance(float seconds)
    {
        if (seconds <= 0)
            return;
        for (int i = 0; i < steps.Count; i++)
            steps[i] = steps[i] with { Age = steps[i].Age + seconds / lifeTime };
        steps.RemoveAll(static step => step.Age >= 1);
        var end = Transform.ToWorld(to);
        float way = Vector3.Distance(end, last);
        last = end;
        if (way > LONGEST_STEP)
            steps.Clear();
        else if (way >= leastSpeed * seconds)
            steps.Add(new TrailStep(Transform.ToWorld(from), end, 0));
    }
}

/// <param name="From">Both ends in the world.</param>
/// <param name="Age">0 to 1.</param>
public readonly record struct TrailStep(Vector3 From, Vector3 To, float Age);
