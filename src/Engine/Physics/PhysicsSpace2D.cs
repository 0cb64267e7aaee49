namespace Vantrel.Engine.Physics;

/// <summary>
/// Queries on the 2D physics world, with the buffer rules of <see cref="PhysicsSpace"/>. Triggers are always included.
/// </summary>
public sealed class PhysicsSpace2D
{
    public PhysicsSpace2D()
    {
        Search = new ShapeSearch(
            Hooks.OnZoneEnter2D | Hooks.OnZoneExit2D, Notify, (entry, exists) => Bodies!.Reshape(entry, exists));
        Bodies = new Bodies2D(Search);
    }

    internal ShapeSearch Search { get; }

    internal Bodies2D Bodies { get; }

    public int Raycast(Vector2 origin, Vector2 direction, float distance, Span<RaycastHit2D> hits, int mask)
    {
        var ray = new Ray(new Vector3(origin, 0), new Vector3(direction, 0));
        var point = ConvexShape.Ball(default, 0);
        int count = 0;
        foreach (var entry in Search.Trace(ray, point, distance, mask, TriggerMode.Include))
        {
            if (count == hits.Length)
                break;
            float reach = distance;
            if (Search.Cast(entry, ray, point, ref reach, out var normal))
                hits[count++] = Hit(entry, ray.At(reach), normal, reach);
        }
        return count;
    }

    /// <summary>
    /// A zero-length line finds all colliders that contain the point; picking and ground search rely on this.
    /// </summary>
    public int Linecast(Vector2 start, Vector2 end, Span<RaycastHit2D> hits, int mask)
    {
        float distance = Vector2.Distance(start, end);
        if (distance > 0)
            return Raycast(start, (end - start) / distance, distance, hits, mask);
        var containing = Search.Overlap(new Vector3(start, 0), 0, mask, TriggerMode.Include);
        int count = Math.Min(containing.Count, hits.Length);
        for (int i = 0; i < count; i++)
            hits[i] = Hit(containing[i], new Vector3(start, 0), default, 0);
        return count;
    }

    public int OverlapCircle(Vector2 center, float radius, Span<Collider2D> found, int mask)
    {
        var overlapping = Search.Overlap(new Vector3(center, 0), radius, mask, TriggerMode.Include);
        int count = Math.Min(overlapping.Count, found.Length);
        for (int i = 0; i < count; i++)
            found[i] = (Collider2D)overlapping[i].Collider;
        return count;
    }

    /// <summary>Whether a static, solid collider lies within a distance.</summary>
    internal bool IsLevelWithin(Vector2 point, float distance)
    {
        foreach (var entry in Search.Overlap(new Vector3(point, 0), distance, -1, TriggerMode.Ignore))
        {
            if (entry.Carrier == null)
                return true;
        }
        return false;
    }

    internal void Step(float seconds)
    {
        Search.Refresh();
        Bodies.Step(seconds);
        Search.StepZones();
    }

    private static RaycastHit2D Hit(ColliderEntry entry, Vector3 point, Vector3 normal, float distance) => new()
    {
        Point = new Vector2(point.X, point.Y),
        Normal = new Vector2(normal.X, normal.Y),
        Distance = distance,
        Collider = (Collider2D)entry.Collider,
    };

    private static void Notify(Component listener, AnyCollider other, bool isEnter)
    {
        if (isEnter)
            listener.OnZoneEnter2D((Collider2D)other);
        else
            listener.OnZoneExit2D((Collider2D)other);
    }
}

public struct RaycastHit2D
{
    public Vector2 Point;

    /// <summary>Zero for a hit of a zero-length line.</summary>
    public Vector2 Normal;
    public float Distance;
    public Collider2D Collider;

    public readonly Transform Transform => Collider.Body?.Transform ?? Collider.Transform;
}
