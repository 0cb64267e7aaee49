using System.Runtime.CompilerServices;

namespace Vantrel.Engine.Navigation;

/// <summary>
/// The level voxelized into solid spans per grid cell. Geometry that only touches a cell fills all of it, so thin obstacles
/// aren't lost.
/// </summary>
internal sealed class SpanField
{
    /// <summary>Tops this close together merge into one floor.</summary>
    private const float SAME_FLOOR = 0.1f;

    /// <summary>Tolerance, so that geometry ending at a cell's edge doesn't count for that cell.</summary>
    private const float EDGE = 1e-3f;

    /// <summary>
    /// Skips tiered compilation: a process builds only a map or two and would finish in unoptimized code.
    /// </summary>
    internal const MethodImplOptions BUILT_ONCE = MethodImplOptions.AggressiveOptimization;

    private readonly Vector3 min;
    private readonly float cell;
    private readonly float minFloorY;
    private readonly List<(int Square, Piece Piece, int Facing)> surfaces = [];
    private readonly List<Piece> pieces = [];

    public SpanField(Vector3 min, Vector3 max, float cell, float steepest)
    {
        (this.min, this.cell) = (min, cell);
        minFloorY = MathF.Cos(steepest * MathF.PI / 180) - 1e-3f;
        Columns = Math.Max(1, (int)MathF.Ceiling((max.X - min.X) / cell));
        Rows = Math.Max(1, (int)MathF.Ceiling((max.Z - min.Z) / cell));
        Lowest = new int[Columns * Rows];
        Array.Fill(Lowest, -1);
    }

    public int Columns { get; }

    public int Rows { get; }

    /// <summary>The lowest piece above each square, −1 for none.</summary>
    public int[] Lowest { get; }

    public Piece this[int i] => pieces[i];

    /// <summary>Adds all triangles of one collider.</summary>
    public void Add(List<Triangle> triangles)
    {
        surfaces.Clear();
        foreach (var triangle in triangles)
            Rasterize(triangle);
        surfaces.Sort(static (a, b) =>
            a.Square != b.Square ? a.Square.CompareTo(b.Square) : a.Piece.High.CompareTo(b.Piece.High));
        int bottom = -1;
        for (int i = 0; i < surfaces.Count; i++)
        {
            var (square, piece, facing) = surfaces[i];
            if (bottom >= 0 && surfaces[bottom].Square != square)
                bottom = -1;
            if (facing < 0)
                bottom = i;
            // The space from a downward face to the next upward face is solid.
            if (facing > 0 && bottom >= 0)
                (piece.Low, bottom) = (surfaces[bottom].Piece.Low, -1);
            Add(square, piece);
        }
    }

    /// <summary>Adds terrain, which is solid all the way down.</summary>
    [MethodImpl(BUILT_ONCE)]
    public void Add(HeightField ground, Vector3 corner)
    {
        int left = Math.Max(0, Column(corner.X)), right = Math.Min(Columns - 1, Column(corner.X + ground.Max.X - EDGE));
        int first = Math.Max(0, Row(corner.Z)), last = Math.Min(Rows - 1, Row(corner.Z + ground.Max.Z - EDGE));
        float[] near = new float[Columns + 1], far = new float[Columns + 1];
        pieces.EnsureCapacity(pieces.Count + Lowest.Length);
        for (int z = first; z <= last + 1; z++, (near, far) = (far, near))
        {
            float forward = Math.Clamp(min.Z + z * cell - corner.Z, 0, ground.Max.Z);
            for (int x = left; x <= right + 1; x++)
                far[x] = corner.Y + ground.Height(Math.Clamp(min.X + x * cell - corner.X, 0, ground.Max.X), forward);
            for (int x = left; x <= right && z > first; x++)
            {
                float a = near[x], b = near[x + 1], c = far[x], d = far[x + 1];
                float low = MathF.Min(MathF.Min(a, b), MathF.Min(c, d)), high = MathF.Max(MathF.Max(a, b), MathF.Max(c, d));
                float slopeX = (b + d - a - c) / (2 * cell), slopeZ = (c + d - a - b) / (2 * cell);
                bool isFloor = 1 / MathF.Sqrt(1 + slopeX * slopeX + slopeZ * slopeZ) >= minFloorY;
                Add((z - 1) * Columns + x, new Piece(float.MinValue, high, (a + b + c + d) / 4, high - low, isFloor, -1));
            }
        }
    }

    private int Column(float x) => (int)MathF.Floor((x - min.X) / cell);

    private int Row(float z) => (int)MathF.Floor((z - min.Z) / cell);

    /// <summary>Rasterizes a triangle: records the cells it touches and its height range in each.</summary>
    [MethodImpl(BUILT_ONCE)]
    private void Rasterize(in Triangle triangle)
    {
        var normal = triangle.Normal;
        int facing = MathF.Abs(normal.Y) < 0.01f ? 0 : MathF.Sign(normal.Y);
        Vector3 low = Vector3.Min(triangle.A, Vector3.Min(triangle.B, triangle.C));
        Vector3 high = Vector3.Max(triangle.A, Vector3.Max(triangle.B, triangle.C));
        Span<Vector3> whole = [triangle.A, triangle.B, triangle.C];
        Span<Vector3> row = stackalloc Vector3[8], piece = stackalloc Vector3[8], spare = stackalloc Vector3[8];
        for (int z = Math.Max(0, Row(low.Z + EDGE)); z <= Row(high.Z - EDGE) && z < Rows; z++)
        {
            float near = min.Z + z * cell;
            int corners = Clip(whole, spare, 2, near, 1);
            corners = Clip(spare[..corners], row, 2, near + cell, -1);
            for (int x = Math.Max(0, Column(low.X + EDGE)); x <= Column(high.X - EDGE) && x < Columns; x++)
            {
                float left = min.X + x * cell;
                int count = Clip(row[..corners], spare, 0, left, 1);
                count = Clip(spare[..count], piece, 0, left + cell, -1);
                if (count < 3)
                    continue;
                float bottom = float.MaxValue, top = float.MinValue;
                foreach (var corner in piece[..count])
                    (bottom, top) = (MathF.Min(bottom, corner.Y), MathF.Max(top, corner.Y));
                float middle = facing == 0 ? top : triangle.A.Y - (normal.X * (left + cell / 2 - triangle.A.X)
                    + normal.Z * (near + cell / 2 - triangle.A.Z)) / normal.Y;
                surfaces.Add((z * Columns + x, new Piece
                {
                    Low = bottom,
                    High = top,
                    Surface = Math.Clamp(middle, bottom, top),
                    Rise = top - bottom,
                    IsFloor = normal.Y >= minFloorY,
                }, facing));
            }
        }
    }

    /// <summary>Clips a polygon against an axis-aligned plane.</summary>
    [MethodImpl(BUILT_ONCE)]
    private static int Clip(ReadOnlySpan<Vector3> polygon, Span<Vector3> kept, int axis, float border, float side)
    {
        int count = 0;
        for (int i = 0; i < polygon.Length; i++)
        {
            Vector3 from = polygon[i], to = polygon[(i + 1) % polygon.Length];
            float a = (from[axis] - border) * side, b = (to[axis] - border) * side;
            if (a >= 0)
                kept[count++] = from;
            if (a < 0 != b < 0)
                kept[count++] = Vector3.Lerp(from, to, a / (a - b));
        }
        return count;
    }

    /// <summary>Inserts a piece and merges it with those that it overlaps.</summary>
    [MethodImpl(BUILT_ONCE)]
    private void Add(int square, Piece added)
    {
        int before = -1;
        for (int at = Lowest[square]; at >= 0 && pieces[at].Low <= added.High; at = pieces[at].Next)
        {
            var there = pieces[at];
            if (there.High < added.Low)
            {
                before = at;
                continue;
            }
            var (upper, lower) = there.High > added.High ? (there, added) : (added, there);
            // An object's sides reach as high as its top, but must not make that top unwalkable.
            bool isTop = !upper.IsFloor && lower.IsFloor && upper.High - lower.High <= SAME_FLOOR;
            added = (isTop ? lower with { High = upper.High } : upper) with { Low = MathF.Min(there.Low, added.Low) };
            Link(square, before, there.Next);
        }
        added.Next = before < 0 ? Lowest[square] : pieces[before].Next;
        Link(square, before, pieces.Count);
        pieces.Add(added);
    }

    private void Link(int square, int before, int next)
    {
        if (before < 0)
            Lowest[square] = next;
        else
            pieces[before] = pieces[before] with { Next = next };
    }

    /// <summary>A solid piece above a square.</summary>
    /// <param name="Surface">Its top in the middle of the square.</param>
    /// <param name="Rise">The height range of the top within the cell.</param>
    public record struct Piece(float Low, float High, float Surface, float Rise, bool IsFloor, int Next);
}
