using Raylib_cs;
using Color = Vantrel.Engine.Maths.Color;

namespace Vantrel.Desktop.Drawing;

/// <summary>Draws water as moving facets that mirror the sky and thin out towards the shore.</summary>
internal sealed class WaterPainter : IDisposable
{
    private const int MOST_CELLS = 90;

    private readonly GpuProgram program = new("water", Shaders.WATER, Shaders.WaterLight);
    private readonly Dictionary<Water, GpuMesh> meshes = [];
    private readonly List<Water> seen = [];

    public void Clear() => seen.Clear();

    public void Add(Water water, in SceneView view)
    {
        var bounds = water.Bounds;
        if (view.Sees(bounds.Center, bounds.Size.Length() / 2))
            seen.Add(water);
    }

    public void Draw(World world, SceneLight light, in SceneView view)
    {
        if (seen.Count == 0)
            return;
        light.Set(program, view);
        program.Set("uZenith", light.Day.Zenith);
        GpuCalls.Do(Rlgl.DisableBackfaceCulling);
        foreach (var water in seen)
        {
            if (!meshes.TryGetValue(water, out var mesh))
                meshes.Add(water, mesh = Build(water, world.Rendering.Renderers.OfType<Terrain>().ToArray()));
            program.Set("uPlace", water.Transform.Position - view.Eye);
            program.Set("uColour", new Vector4(Daylight.Linear(water.color), water.color.A));
            mesh.Draw();
        }
        GpuCalls.Do(Rlgl.EnableBackfaceCulling);
    }

    /// <summary>Forgets the water of scenes that are gone.</summary>
    public void Sweep()
    {
        foreach (var (water, mesh) in meshes)
        {
            if (water.IsAlive())
                continue;
            mesh.Dispose();
            meshes.Remove(water);
        }
    }

    public void Dispose()
    {
        foreach (var mesh in meshes.Values)
            mesh.Dispose();
        program.Dispose();
    }

    /// <summary>The first colour channel of a point holds how deep the ground lies there, up to 2 units.</summary>
    private static GpuMesh Build(Water water, Terrain[] lands)
    {
        int columns = Math.Clamp((int)(water.size.X / 1.4f), 1, MOST_CELLS);
        int rows = Math.Clamp((int)(water.size.Y / 1.4f), 1, MOST_CELLS);
        var points = new List<GpuPoint>();
        for (int z = 0; z <= rows; z++)
        {
            for (int x = 0; x <= columns; x++)
            {
                bool isEdge = x == 0 || z == 0 || x == columns || z == rows;
                float off = isEdge ? 0 : 0.6f;
                var place = new Vector3(
                    ((x + (Scatter.Roll(x, z, 30) - 0.5f) * off) / columns - 0.5f) * water.size.X, 0,
                    ((z + (Scatter.Roll(x, z, 31) - 0.5f) * off) / rows - 0.5f) * water.size.Y);
                float depth = DepthAt(water.Transform.Position + place, lands);
                points.Add(new GpuPoint { Position = place, Color = GpuPoint.Pack(new Color(depth / 2, 0, 0)) });
            }
        }
        var order = new List<ushort>();
        for (int z = 0; z < rows; z++)
        {
            for (int x = 0; x < columns; x++)
            {
                int a = z * (columns + 1) + x, b = a + 1, c = a + columns + 1, d = c + 1;
                bool isWet = ((int[])[a, b, c, d]).Any(point => (points[point].Color & 0xFF) > 0);
                int[] cell = (x + z) % 2 == 0 ? [a, b, d, a, d, c] : [a, b, c, b, d, c];
                if (isWet)
                    order.AddRange(cell.Select(static point => (ushort)point));
            }
        }
        return new GpuMesh([.. points], [.. order]);
    }

    private static float DepthAt(Vector3 place, Terrain[] lands)
    {
        var below = lands.FirstOrDefault(land => land.Bounds is var bounds
            && place.X >= bounds.Min.X && place.X <= bounds.Max.X && place.Z >= bounds.Min.Z && place.Z <= bounds.Max.Z);
        return below == null ? 2 : place.Y - below.SampleHeight(place);
    }
}
