namespace Vantrel.Engine.Navigation;

/// <summary>
/// Builds its scene's navigation mesh on load from the static, solid colliders. The latest ones are kept for those who
/// return to a map, and for other worlds of the process.
/// </summary>
public sealed class NavigationMesh : Component
{
    private const int MOST_KNOWN = 4;

    private static readonly Queue<(Source[] Sources, NavigationSettings Settings, WalkMap Map)> Known = [];

    /// <summary>Size of the box that is scanned, centred on the object.</summary>
    [Authored] public Vector3 size { get; set; } = new(100, 50, 100);

    /// <summary>Smaller cells let agents get closer to walls but take longer to build.</summary>
    [Authored] public float cellSize { get; set; } = 0.3f;

    [Authored] public float agentRadius { get; set; } = 0.5f;
    [Authored] public float agentHeight { get; set; } = 1.9f;
    [Authored] public float stepOffset { get; set; } = 0.3f;

    /// <summary>
    /// In degrees, a little below what characters climb: they get stuck on a slope's steepest spot, while this tests its
    /// mean.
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
            foreach (var known in Known)
            {
                if (known.Settings == settings && known.Sources.AsSpan().SequenceEqual(sources))
                    return known.Map;
            }
            if (Known.Count == MOST_KNOWN)
                Known.Dequeue();
            var map = Build(sources, settings);
            Known.Enqueue((sources, settings, map));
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

    /// <summary>The geometry of one collider, as a cache key: equal sources build equal maps.</summary>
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

/// <summary>The parameters from which a navigation mesh is built.</summary>
internal sealed record NavigationSettings(
    Vector3 Min, Vector3 Max, float CellSize, float Radius, float Height, float Step, float Slope);
