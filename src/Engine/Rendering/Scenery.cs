namespace Vantrel.Engine.Rendering;

/// <summary>
/// Scatters copies of templates on the terrain around its object: woods, rocks, bushes. Every peer gets the same placement,
/// since characters collide with them.
/// </summary>
public sealed class Scenery : Component
{
    /// <summary>Placement attempts per copy; a crowded area gets fewer copies than <see cref="count"/>.</summary>
    private const int TRIES = 12;

    public List<SceneObject> templates = [];
    public int count = 20;

    /// <summary>Of the area, along x and z.</summary>
    public Vector2 size = new(50);
    public int seed;
    public float minScale = 0.8f;
    public float maxScale = 1.3f;

    /// <summary>How much the wind moves them: 1 for trees, 3 for reeds.</summary>
    public float sway;

    /// <summary>The minimum distance between two copies.</summary>
    public float gap = 2;

    /// <summary>Only where this terrain layer covers at least half of the ground; anywhere without one.</summary>
    public string layer = "";

    /// <summary>Keeps them out of the water.</summary>
    public float minHeight = float.MinValue;
    public float maxHeight = float.MaxValue;

    protected internal override void OnCreate()
    {
        var land = World.FindAll<Terrain>().FirstOrDefault();
        if (templates.Count == 0 || land == null)
            return;
        // Only the scene's own objects: those carried over from other scenes differ between peers.
        var built = World.ActiveScene.Roots.SelectMany(static root => root.GetAllInChildren<MeshRenderer>())
            .Where(static renderer => renderer.SceneObject.GetInParents<Scenery>() == null)
            .Select(static renderer => renderer.Bounds).ToArray();
        var material = new Material { sway = sway };
        var random = new ShotRandom(seed);
        var taken = new List<Vector3>();
        for (int i = 0; i < count; i++)
        {
            for (int tries = 0; tries < TRIES; tries++)
            {
                var offset = new Vector3(random.Float(-0.5f, 0.5f) * size.X, 0, random.Float(-0.5f, 0.5f) * size.Y);
                var place = Transform.Position + offset;
                place.Y = land.SampleHeight(place);
                if (!IsFit(place, land) || built.Any(other => IsNear(other, place))
                    || taken.Exists(other => Vector3.DistanceSquared(other, place) < gap * gap))
                    continue;
                taken.Add(place);
                var template = templates[(int)random.Float(0, templates.Count - 0.001f)];
                var copy = World.Instantiate(template, place, MathEx.Euler(0, random.Float(0, 360), 0), SceneObject);
                copy.Transform.LocalScale *= random.Float(minScale, maxScale);
                foreach (var renderer in copy.GetAllInChildren<MeshRenderer>())
                    renderer.materials = [material];
                break;
            }
        }
    }

    private bool IsNear(Bounds built, Vector3 place) =>
        place.X > built.Min.X - gap / 2 && place.X < built.Max.X + gap / 2
        && place.Z > built.Min.Z - gap / 2 && place.Z < built.Max.Z + gap / 2;

    private bool IsFit(Vector3 place, Terrain land)
    {
        if (place.Y < minHeight || place.Y > maxHeight || !land.TryGetCell(place, out int row, out int column))
            return false;
        int index = land.layers.FindIndex(known => known.name == layer);
        return layer.Length == 0 || (index >= 0 && land.Weights[row, column, index] >= 0.5f);
    }
}
