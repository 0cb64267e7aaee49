/*
 * Cuts a terrain into chunks of up to 32 by 32 cells and makes each chunk's ground meshes and
 * tufts. Cut computes the tree shade once and shares it among the chunks; Draw builds the mesh for
 * a level on first need, and CollectTufts grows the tufts on its first call. Both results are
 * kept, so later changes to the terrain do not show in them. Positions are in world space, and
 * randomness comes from Scatter by grid coordinates, so chunks agree on the vertices they share.
 */
namespace Vantrel.Desktop.Drawing;

/// <summary>
/// A terrain chunk. Vertices are jittered along the surface to hide the grid; vertex colours blend, which gives paths their
/// soft edges.
/// </summary>
internal sealed class LandPiece : IDisposable
{
    private const int CELLS = 32;

    /// <summary>The greatest water depth in which reeds grow.</summary>
    private const float DEEPEST = 0.16f;

    /// <summary>How many cells a triangle spans, by distance.</summary>
    private static readonly (float From, int Step)[] Levels = [(0, 1), (45, 2), (110, 4)];

    private static readonly Vector3 Straw = new(0.74f, 0.66f, 0.4f);
    private static readonly Vector3 ShadeColor = new(0.55f, 0.64f, 0.72f);

    private readonly Terrain terrain;
    private readonly float[,] shade;
    private readonly int left;
    private readonly int near;
    private readonly Vector2 cell;
    private readonly GpuMesh?[] meshes = new GpuMesh?[Levels.Length];
    private (GpuCopy Copy, bool IsWet)[]? tufts;

    private LandPiece(Terrain terrain, float[,] shade, int left, int near, Vector2 cell)
    {
        (this.terrain, this.shade, this.left, this.near, this.cell) = (terrain, shade, left, near, cell);
        var (low, high) = (float.MaxValue, float.MinValue);
        for (int z = near; z <= Far; z++)
        {
            for (int x = left; x <= Right; x++)
                (low, high) = (MathF.Min(low, terrain.Heights[z, x]), MathF.Max(high, terrain.Heights[z, x]));
        }
        var min = new Vector3(left * cell.X, low * terrain.size.Y, near * cell.Y);
        var max = new Vector3(Right * cell.X, high * terrain.size.Y, Far * cell.Y);
        Center = terrain.Transform.Position + (min + max) / 2;
        Radius = (max - min).Length() / 2;
    }

    public Vector3 Center { get; }

    public float Radius { get; }

    /// <summary>
    /// The last vertex index, on which the next chunk also starts: chunks cover vertices 0 to 32,
    /// 32 to 64 and so on, and the last one ends at the terrain's edge.
    /// </summary>
    private int Right => Math.Min(left + CELLS, terrain.Heights.GetLength(1) - 1);

    private int Far => Math.Min(near + CELLS, terrain.Heights.GetLength(0) - 1);

    public static LandPiece[] Cut(Terrain terrain)
    {
        int rows = terrain.Heights.GetLength(0) - 1, columns = terrain.Heights.GetLength(1) - 1;
        var cell = new Vector2(terrain.size.X / columns, terrain.size.Z / rows);
        float[,] shade = FindShade(terrain, cell);
        var pieces = new List<LandPiece>();
        for (int z = 0; z < rows; z += CELLS)
        {
            for (int x = 0; x < columns; x += CELLS)
                pieces.Add(new LandPiece(terrain, shade, x, z, cell));
        }
        return [.. pieces];
    }

    public void Draw(float distance)
    {
        int level = Levels.Length - 1;
        // Stops at level 0 at the latest, as its From is 0 and distances are not negative. A
        // distance of 70 passes over 110 and stops at 45, so the step is 2.
        while (Levels[level].From > distance)
            level--;
        (meshes[level] ??= Build(Levels[level].Step)).Draw();
    }

    public void CollectTufts(in SceneView view, float reach, float mistLevel, List<GpuCopy>[] copies)
    {
        // The first call's mistLevel decides which tufts are reeds from then on.
        tufts ??= Grow(mistLevel);
        foreach (ref readonly var tuft in tufts.AsSpan())
        {
            var place = new Vector3(tuft.Copy.X.W, tuft.Copy.Y.W, tuft.Copy.Z.W);
            // Reeds are tall, so they are drawn to twice the distance.
            float seen = tuft.IsWet ? reach * 2 : reach;
            if (Vector3.DistanceSquared(place, view.Eye) < seen * seen && view.Sees(place, 1))
                copies[tuft.IsWet ? 1 : 0].Add(tuft.Copy);
        }
    }

    public void Dispose()
    {
        foreach (var mesh in meshes)
            mesh?.Dispose();
    }

    /// <summary>By z and x, 0 to 1: the ground is darker under planted trees, also where no shadows are drawn.</summary>
    private static float[,] FindShade(Terrain terrain, Vector2 cell)
    {
        var shade = new float[terrain.Heights.GetLength(0), terrain.Heights.GetLength(1)];
        foreach (var plant in terrain.World.FindAll<Scenery>().SelectMany(static area => area.SceneObject.Children))
        {
            if (plant.GetInChildren<MeshRenderer>()?.Bounds is not { Size.Y: > 3 } crown)
                continue;
            var local = crown.Center - terrain.Transform.Position;
            var middle = new Vector2(local.X, local.Z) / cell;
            // In cells: a crown 10 wide over cells of 2 gives 10 * 0.65 / 2 = 3.25. Shade falls
            // from 1 in the middle to 0.75 at half the radius and 0 at the rim.
            float radius = crown.Size.X * 0.65f / cell.X;
            var first = Vector2.Max(middle - new Vector2(radius), Vector2.Zero);
            var end = Vector2.Min(middle + new Vector2(radius), new Vector2(shade.GetLength(1), shade.GetLength(0)));
            for (int z = (int)first.Y; z < end.Y; z++)
            {
                // The corners of the square come out negative, and Max keeps the old value there.
                // Where crowns overlap the darker one counts, so shade stays within 0 to 1.
                for (int x = (int)first.X; x < end.X; x++)
                    shade[z, x] = MathF.Max(shade[z, x], 1 - Vector2.DistanceSquared(new(x, z), middle) / (radius * radius));
            }
        }
        return shade;
    }

    private GpuMesh Build(int step)
    {
        int[] columns = Stops(left, Right, step), rows = Stops(near, Far, step);
        var points = new List<GpuPoint>(columns.Length * rows.Length);
        foreach (int z in rows)
        {
            foreach (int x in columns)
                points.Add(PointAt(x, z));
        }
        // A ushort is enough: the finest full chunk has 33 * 33 points plus 128 in the skirt,
        // 1,217 in all.
        var order = new List<ushort>();
        for (int z = 0; z < rows.Length - 1; z++)
        {
            for (int x = 0; x < columns.Length - 1; x++)
            {
                int a = z * columns.Length + x, b = a + 1, c = a + columns.Length, d = c + 1;
                order.AddRange([(ushort)a, (ushort)b, (ushort)d, (ushort)a, (ushort)d, (ushort)c]);
            }
        }
        AddSkirt(points, order, columns.Length, rows.Length, step);
        return new GpuMesh([.. points], [.. order]);
    }

    /// <summary>Hides the cracks next to a chunk with another level of detail.</summary>
    private static void AddSkirt(List<GpuPoint> points, List<ushort> order, int columns, int rows, int step)
    {
        int last = columns * (rows - 1);
        // Walks round the rim once; each side leaves its last corner to the next side, so no
        // corner comes twice.
        var edge = Enumerable.Range(0, columns - 1)
            .Concat(Enumerable.Range(0, rows - 1).Select(z => z * columns + columns - 1))
            .Concat(Enumerable.Range(0, columns - 1).Select(x => last + columns - 1 - x))
            .Concat(Enumerable.Range(0, rows - 1).Select(z => (rows - 1 - z) * columns)).ToArray();
        int first = points.Count;
        // The copies keep colour and normal, so the skirt looks like the ground above it. It hangs
        // deeper on coarser meshes: 0.4, 0.8 and 1.6 for steps 1, 2 and 4.
        foreach (int point in edge)
            points.Add(points[point] with { Position = points[point].Position - new Vector3(0, 0.4f * step, 0) });
        for (int i = 0; i < edge.Length; i++)
        {
            int next = (i + 1) % edge.Length;
            order.AddRange([
                (ushort)edge[i], (ushort)(first + i), (ushort)edge[next],
                (ushort)edge[next], (ushort)(first + i), (ushort)(first + next)]);
        }
    }

    /// <summary>
    /// The end is always a stop, even when the step does not divide the span: from 64 to 70 by 4
    /// gives 64, 68, 70. Neighbours therefore meet at the same border.
    /// </summary>
    private static int[] Stops(int from, int to, int step) =>
        [.. Enumerable.Range(0, (to - from + step - 1) / step).Select(i => from + i * step), to];

    private GpuPoint PointAt(int x, int z)
    {
        var corner = terrain.Transform.Position;
        // Points move by up to a quarter of a cell each way. The terrain's outermost points stay
        // put, which keeps its outline straight.
        bool isEdge = x == 0 || z == 0 || x == terrain.Heights.GetLength(1) - 1 || z == terrain.Heights.GetLength(0) - 1;
        float off = isEdge ? 0 : 0.5f;
        var place = corner + new Vector3(
            (x + (Scatter.Roll(x, z, 1) - 0.5f) * off) * cell.X, 0, (z + (Scatter.Roll(x, z, 2) - 0.5f) * off) * cell.Y);
        // Sampled after the shift, so the point lies on the surface.
        place.Y = terrain.SampleHeight(place);
        var ground = ColorAt(x, z);
        float light = 0.95f + 0.1f * Scatter.Roll(x, z, 3);
        float Rise(Vector3 way) => terrain.SampleHeight(place + way) - terrain.SampleHeight(place - way);
        // Rise spans two units, hence the 2 for Y. The normal is moved from -1 to 1 into 0 to 1 to
        // be packed as a colour: flat ground gives (0.5, 1, 0.5).
        var normal = Vector3.Normalize(new Vector3(-Rise(Vector3.UnitX), 2, -Rise(Vector3.UnitZ))) / 2 + new Vector3(0.5f);
        return new GpuPoint
        {
            Position = place,
            Color = GpuPoint.Pack(new Color(ground.X * light, ground.Y * light, ground.Z * light, 1 - ground.W)),
            Joints = GpuPoint.Pack(new Color(normal.X, normal.Y, normal.Z)),
        };
    }

    /// <summary>A vertex's colour, with the puddle amount in W: the layers weighted over the four adjacent cells.</summary>
    private Vector4 ColorAt(int x, int z)
    {
        var weights = terrain.Weights;
        // Weights belong to cells and vertices to their corners, so vertex x touches cells x - 1
        // and x; at the border the same cell counts twice.
        int near = Math.Max(z - 1, 0), far = Math.Min(z, weights.GetLength(0) - 1);
        int left = Math.Max(x - 1, 0), right = Math.Min(x, weights.GetLength(1) - 1);
        float patch = Scatter.Cloud(x * cell.X * 0.12f, z * cell.Y * 0.12f, 4);
        var sum = Vector4.Zero;
        for (int i = 0; i < terrain.layers.Count; i++)
        {
            var layer = terrain.layers[i];
            // Noise below 0.25 gives the first colour, above 0.75 the second, with a blend
            // between.
            var color = Color.Lerp(layer.color, layer.secondColor ?? layer.color, Math.Clamp(patch * 2 - 0.5f, 0, 1));
            float weight =
                (weights[near, left, i] + weights[near, right, i] + weights[far, left, i] + weights[far, right, i]) / 4;
            sum += new Vector4(color.R, color.G, color.B, layer.puddles) * weight;
        }
        // The 1 keeps the shade off the puddle amount.
        return sum * new Vector4(Vector3.Lerp(Vector3.One, ShadeColor, shade[z, x]), 1);
    }

    /// <summary>Up to two tufts on a square unit, by the layers that lie there.</summary>
    private (GpuCopy Copy, bool IsWet)[] Grow(float mistLevel)
    {
        var grown = new List<(GpuCopy, bool)>();
        for (int z = near; z < Far; z++)
        {
            for (int x = left; x < Right; x++)
            {
                float density = 0;
                for (int i = 0; i < terrain.layers.Count; i++)
                    density += terrain.layers[i].grass * terrain.Weights[z, x, i];
                // In clumps, with bare ground between.
                density *= cell.X * cell.Y * 2 * Scatter.Cloud(x * cell.X * 0.25f, z * cell.Y * 0.25f, 5);
                // Here density is the average number of tufts in the cell: 1.3 gives one for
                // certain and a second with a chance of 0.3.
                for (int i = 0; i < density; i++)
                {
                    if (Scatter.Roll(x, z, 10 + i) < density - i && Grow(x, z, i, mistLevel) is { } tuft)
                        grown.Add(tuft);
                }
            }
        }
        return [.. grown];
    }

    private (GpuCopy Copy, bool IsWet)? Grow(int x, int z, int number, float mistLevel)
    {
        // Each tuft in a cell has its own salts: 20 to 25 for the first, 30 to 35 for the second.
        float Roll(int salt) => Scatter.Roll(x, z, salt + number * 10);
        var place = terrain.Transform.Position + new Vector3((x + Roll(20)) * cell.X, 0, (z + Roll(21)) * cell.Y);
        place.Y = terrain.SampleHeight(place);
        // A mistLevel of 0 turns off both water tests. At 2, spots below 1.84 stay bare, those
        // from there to below 2.12 get reeds, and higher ones get grass.
        if (mistLevel != 0 && place.Y < mistLevel - DEEPEST)
            return null;
        bool isWet = mistLevel != 0 && place.Y < mistLevel + 0.12f;
        // Tinted from the ground colour towards straw; Tufts makes the tips paler.
        var tint = Vector3.Lerp(ColorAt(x, z).AsVector3() * 1.5f, Straw, isWet ? 0.6f + 0.4f * Roll(23) : 0.45f * Roll(23));
        // Translation comes last, or the scale and the turn would also move the tuft away from its
        // place.
        var matrix = Matrix4x4.CreateScale(0.7f + 0.7f * Roll(24)) * Matrix4x4.CreateRotationY(Roll(25) * MathF.Tau)
            * Matrix4x4.CreateTranslation(place);
        return (new GpuCopy(matrix, new Vector4(tint, 1), new Vector4(0, 3, 0.85f, 0)), isWet);
    }
}
