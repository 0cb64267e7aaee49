namespace Vantrel.Engine.Navigation;

/// <summary>
/// Gives its scene a walkable mesh, built on loading from the solid colliders without a body. Worlds that play the same map
/// in one process share it.
/// </summary>
public sealed class NavigationMesh : Component
{
    private static readonly List<(Source[] Sources, NavigationSettings Settings, WeakReference<WalkMap> Map)> Known = [];

    /// <summary>Of the box in which it looks, round the object.</summary>
    [Authored] public Vector3 size { get; set; } = new(100, 50, 100);

    /// <summary>The finer, the nearer figures get to walls, and the longer it takes to build.</summary>
    [Authored] public float cellSize { get; set; } = 0.3f;

    /// <summary>Of the figures that walk on it.</summary>
    [Authored] public float agentRadius { get; set; } = 0.5f;
    [Authored] public float agentHeight { get; set; } = 1.9f;
    [Authored] public float stepOffset { get; set; } = 0.3f;

    /// <summary>
    /// Degrees, a little less than figures climb: they get stuck on the steepest spot of a slope, and this judges by its mean.
    /// </summary>
    [Authored] public float slopeLimit { get; set; } = 42;

    protected internal override void OnBegin() => World.Navigation.Map = Find();

    protected internal override void OnDeactivated() => World.Navigation.Map = null;

    private WalkMap Find()
    {
        var (min, max) = (Transform.Position - size / 2, Transform.Position + size / 2);
        var settings = new NavigationSettings(min, max, cellSize, agentRadius, agentHeight, stepOffset, slopeLimit);
        Source[] sources = [.. World.FindAll<Collider>()
            .Where(collider => !collider.isTrigger && collider.Body == null)
            .Where(collider => Triangles.Touch(collider.Bounds.Min, collider.Bounds.Max, min, max))
            .Select(collider => new Source(
                collider.Triangles == null ? collider.Shape : default, collider.Triangles, collider.Transform.Matrix))];
        lock (Known)
        {
            Known.RemoveAll(known => !known.Map.TryGetTarget(out _));
            foreach (var known in Known)
            {
                if (known.Settings == settings && known.Sources.AsSpan().SequenceEqual(sources) && known.Map.TryGetTarget(out var found))
                    return found;
            }
            var map = Build(sources, settings);
            Known.Add((sources, settings, new WeakReference<WalkMap>(map)));
            return map;
        }
    }

    private static WalkMap Build(Source[] sources, NavigationSettings settings)
    {
        var solids = new SpanField(settings.Min, settings.Max, settings.CellSize, settings.Slope);
        var triangles = new List<Triangle>();
        foreach (var source in sources)
        {
            if (source.Triangles is HeightField ground)
                solids.Add(ground, source.Place.Translation);
            else
            {
                triangles.Clear();
                source.Fill(triangles);
                solids.Add(triangles);
            }
        }
        return WalkMapBuilder.Build(solids, settings);
    }

    /// <summary>One collider, by what it is made of: equal ones make equal maps.</summary>
    private readonly record struct Source(ConvexShape Shape, Triangles? Triangles, Matrix4x4 Place)
    {
        public void Fill(List<Triangle> found)
        {
            if (Triangles == null)
            {
                Shape.Fill(found);
                return;
            }
            Triangles.Find(Triangles.Min, Triangles.Max, found);
            bool isMirrored = Place.GetDeterminant() < 0;
            for (int i = 0; i < found.Count; i++)
            {
                var (a, b, c) = found[i];
                (a, b, c) = (Vector3.Transform(a, Place), Vector3.Transform(b, Place), Vector3.Transform(c, Place));
                found[i] = isMirrored ? new Triangle(a, c, b) : new Triangle(a, b, c);
            }
        }
    }
}

/// <summary>What a walkable mesh is built for.</summary>
internal sealed record NavigationSettings(
    Vector3 Min, Vector3 Max, float CellSize, float Radius, float Height, float Step, float Slope);
