namespace Vantrel.Engine.Physics;

/// <summary>
/// The solids near one moving capsule, collected once per move so that its sweeps don't query the world again. Positions
/// are relative to the move's start, to keep precision far from the origin.
/// </summary>
internal sealed class NearbySolids(ShapeSearch search)
{
    private readonly List<ColliderEntry> found = [];
    private readonly List<Triangle> triangles = [];
    private Solid[] items = new Solid[64];

    public Vector3 Origin { get; private set; }

    public int Count { get; private set; }

    public ref Solid this[int i] => ref items[i];

    /// <param name="mover">Its own colliders, its descendants' and those it ignores are skipped.</param>
    public void Collect(CapsuleController mover, Vector3 origin, Vector3 below, Vector3 above)
    {
        Origin = origin;
        Count = 0;
        search.Find(origin + below, origin + above, -1, TriggerMode.Ignore, found);
        foreach (var entry in found)
        {
            if (!search.Layers.Meet(entry.Object, mover.SceneObject) || IsPassed(entry.Object, mover))
                continue;
            if (entry.Triangles == null)
            {
                var shape = entry.Shape with { Center = entry.Shape.Center - origin };
                Add(new Solid
                {
                    Min = entry.Min - origin,
                    Max = entry.Max - origin,
                    Shape = shape,
                    IsCreature = search.Layers.IsCreature(entry.Object),
                });
                continue;
            }
            triangles.Clear();
            entry.Find(origin + below, origin + above, origin, triangles);
            foreach (var triangle in triangles)
            {
                Add(new Solid
                {
                    Min = Vector3.Min(triangle.A, Vector3.Min(triangle.B, triangle.C)),
                    Max = Vector3.Max(triangle.A, Vector3.Max(triangle.B, triangle.C)),
                    Triangle = triangle,
                    Normal = triangle.Normal,
                    IsTriangle = true,
                });
            }
        }
    }

    private void Add(in Solid solid)
    {
        if (Count == items.Length)
            Array.Resize(ref items, Count * 2);
        items[Count++] = solid;
    }

    private static bool IsPassed(SceneObject? part, CapsuleController mover)
    {
        for (; part != null; part = part.Parent)
        {
            if (part == mover.SceneObject || mover.Ignored.Contains(part))
                return true;
        }
        return false;
    }
}

internal struct Solid
{
    public Vector3 Min, Max;
    public ConvexShape Shape;
    public Triangle Triangle;
    public Vector3 Normal;
    public bool IsTriangle;

    /// <summary>It only pushes sideways.</summary>
    public bool IsCreature;

    public readonly float Distance(in ConvexShape capsule, out Vector3 away) => IsTriangle
        ? Triangle.Distance(capsule, out away)
        : Shape.Distance(capsule, out away) - Shape.Radius;
}
