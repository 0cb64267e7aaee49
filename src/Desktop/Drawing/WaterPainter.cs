/*
 * Draws the visible water surfaces from meshes that are cut once and then kept. Clear and Add
 * gather the water in view, and Draw asks Cut for the pieces of water it hasn't met before. Cut
 * divides the surface and Build turns each piece into a grid with the depth of the water stored in
 * its vertex colours. Sweep and Dispose free the kept meshes, which Clear leaves alone.
 */
using Raylib_cs;
using Color = Vantrel.Engine.Maths.Color;

namespace Vantrel.Desktop.Drawing;

/// <summary>Draws water in square chunks. It reflects the sky and fades out towards the shore.</summary>
internal sealed class WaterPainter : IDisposable
{
    /// <summary>Fine enough to follow the shore of a pool.</summary>
    private const float CELL = 2;
    /// <summary>
    /// At full detail a piece is at most 32 units wide and has 17 x 17 = 289 vertices, well within
    /// ushort indices.
    /// </summary>
    private const int PIECE_CELLS = 16;

    /// <summary>In a piece beyond all land, where neither a shore nor a lamp is near.</summary>
    private const int OPEN_CELLS = 4;

    /// <summary>The range of water depths encoded in a vertex's red channel; below 0 is dry ground.</summary>
    private const float LEAST_DEPTH = -0.5f, MOST_DEPTH = 2;

    private readonly GpuProgram program = new("water", Shaders.WATER, Shaders.WATER_LIGHT);
    private readonly Dictionary<Water, List<(Bounds Area, GpuMesh Mesh)>> pieces = [];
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
        // None on a map, which has no haze either.
        program.Set("uGlint", light.Day.FogDensity > 0 ? light.Day.Sun * 0.8f : Vector3.Zero);
        var daylight = light.Day.Sky + light.Day.Sun * 0.5f;
        GpuCalls.Do(Rlgl.DisableBackfaceCulling);
        foreach (var water in seen)
        {
            // Depths are fixed here, at the first draw: later changes to the land, or to the
            // water's size or height, don't alter the mesh.
            if (!pieces.TryGetValue(water, out var cut))
                pieces.Add(water, cut = Cut(water, world.Rendering.Renderers.OfType<Terrain>().ToArray()));
            var place = water.Transform.Position;
            // Vertices are relative to the water's position, and its rotation and scale aren't
            // applied.
            program.Set("uPlace", place - view.Eye);
            program.Set("uColour", new Vector4(Daylight.Linear(water.color) * daylight, water.color.A));
            foreach (var (area, mesh) in cut)
            {
                if (view.Sees(place + area.Center, area.Size.Length() / 2))
                    mesh.Draw();
            }
        }
        GpuCalls.Do(Rlgl.EnableBackfaceCulling);
    }

    /// <summary>Frees the meshes of destroyed water.</summary>
    public void Sweep()
    {
        foreach (var (water, cut) in pieces)
        {
            if (water.IsAlive())
                continue;
            cut.ForEach(static piece => piece.Mesh.Dispose());
            // Removing from a Dictionary while enumerating it is allowed in modern .NET; adding
            // would throw.
            pieces.Remove(water);
        }
    }

    public void Dispose()
    {
        foreach (var (_, mesh) in pieces.Values.SelectMany(static cut => cut))
            mesh.Dispose();
        program.Dispose();
    }

    private static List<(Bounds Area, GpuMesh Mesh)> Cut(Water water, Terrain[] lands)
    {
        var cut = new List<(Bounds, GpuMesh)>();
        // Rounded up, so cells never exceed CELL at full detail: 100 units give 3.125, hence 4
        // columns of 25. A size of zero gives no columns and therefore no pieces.
        int columns = (int)MathF.Ceiling(water.size.X / CELL / PIECE_CELLS);
        int rows = (int)MathF.Ceiling(water.size.Y / CELL / PIECE_CELLS);
        var size = new Vector3(water.size.X / columns, 0, water.size.Y / rows);
        for (int z = 0; z < rows; z++)
        {
            for (int x = 0; x < columns; x++)
            {
                // Pieces are centred on the water's origin: four columns of 25 have their centres
                // at -37.5, -12.5, 12.5 and 37.5.
                var area = new Bounds(new Vector3(x + 0.5f - columns / 2f, 0, z + 0.5f - rows / 2f) * size, size);
                if (Build(area, water.Transform.Position, lands) is { } mesh)
                    cut.Add((area, mesh));
            }
        }
        return cut;
    }

    /// <summary>Null where all of the area is dry.</summary>
    private static GpuMesh? Build(Bounds area, Vector3 origin, Terrain[] lands)
    {
        int cells = lands.Any(land => Meets(land.Bounds, area, origin)) ? PIECE_CELLS : OPEN_CELLS, row = cells + 1;
        var points = new GpuPoint[row * row];
        var depths = new float[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            var place = area.Min + new Vector3(i % row, 0, i / row) * area.Size / cells;
            depths[i] = DepthAt(origin + place, lands);
            // Depth -0.5 becomes 0, the waterline 0.2 and depth 2 becomes 1.
            var color = new Color((depths[i] - LEAST_DEPTH) / (MOST_DEPTH - LEAST_DEPTH), 0, 0);
            points[i] = new GpuPoint { Position = place, Color = GpuPoint.Pack(color) };
        }
        var order = new List<ushort>();
        for (int cell = 0; cell < cells * cells; cell++)
        {
            // The corners of one cell; with 16 cells to a side, cell 18 has a = 19, b = 20, c = 36
            // and d = 37.
            int a = cell / cells * row + cell % cells, b = a + 1, c = a + row, d = c + 1;
            // One wet corner is enough, so the mesh reaches past the waterline and the depth
            // between vertices can cross 0 there. Cells with four dry corners are left out.
            if (depths[a] > 0 || depths[b] > 0 || depths[c] > 0 || depths[d] > 0)
                order.AddRange([(ushort)a, (ushort)b, (ushort)d, (ushort)a, (ushort)d, (ushort)c]);
        }
        return order.Count == 0 ? null : new GpuMesh(points, [.. order]);
    }

    private static bool Meets(Bounds land, Bounds area, Vector3 origin)
    {
        // Doubled to compare with the full size: for a piece 32 wide, land 10 from its centre
        // gives 20 and meets it, land 20 away gives 40 and doesn't. Height is ignored.
        var apart = Vector3.Abs(land.ClosestPoint(origin + area.Center) - origin - area.Center) * 2;
        return apart.X <= area.Size.X && apart.Z <= area.Size.Z;
    }

    private static float DepthAt(Vector3 place, Terrain[] lands)
    {
        foreach (var land in lands)
        {
            // The first terrain with a cell here decides, even if others overlap it. Depth is
            // positive where the ground lies below the water; places without land count as
            // deepest.
            if (land.TryGetCell(place, out _, out _))
                return place.Y - land.SampleHeight(place);
        }
        return MOST_DEPTH;
    }
}
