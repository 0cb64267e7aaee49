namespace Vantrel.Engine.Physics;

/// <summary>
/// The surface of terrain: two triangles for each cell of a grid. Blocks of cells know their lowest and highest point, each
/// of the next size has four of the size before, so it costs next to nothing to make and little to search.
/// </summary>
internal sealed class HeightField : Triangles
{
    private readonly float[,] heights;
    private readonly Vector3 cell;
    private readonly int columns, rows;
    private readonly List<(float Low, float High)[,]> levels = [];

    /// <param name="heights">By z and x, in shares of the size's height.</param>
    public HeightField(float[,] heights, Vector3 size)
    {
        this.heights = heights;
        (rows, columns) = (heights.GetLength(0) - 1, heights.GetLength(1) - 1);
        cell = new Vector3(size.X / columns, size.Y, size.Z / rows);
        var level = new (float Low, float High)[rows, columns];
        for (int z = 0; z < rows; z++)
        {
            for (int x = 0; x < columns; x++)
            {
                float a = heights[z, x], b = heights[z, x + 1], c = heights[z + 1, x], d = heights[z + 1, x + 1];
                level[z, x] = (
                    cell.Y * MathF.Min(MathF.Min(a, b), MathF.Min(c, d)), cell.Y * MathF.Max(MathF.Max(a, b), MathF.Max(c, d)));
            }
        }
        levels.Add(level);
        while (level.Length > 1)
            levels.Add(level = Halve(level));
    }

    public override Vector3 Min => new(0, levels[^1][0, 0].Low, 0);

    public override Vector3 Max => new(cell.X * columns, levels[^1][0, 0].High, cell.Z * rows);

    /// <summary>The height above a point of the plane within the field.</summary>
    public float Height(float x, float z)
    {
        (x, z) = (x / cell.X, z / cell.Z);
        int column = Math.Min((int)x, columns - 1), row = Math.Min((int)z, rows - 1);
        float right = x - column, forward = z - row;
        float near = heights[row, column], far = heights[row + 1, column + 1];
        float corner = right > forward ? heights[row, column + 1] : heights[row + 1, column];
        return cell.Y * (right > forward
            ? near + (corner - near) * right + (far - corner) * forward
            : near + (corner - near) * forward + (far - corner) * right);
    }

    public override void Find(Vector3 min, Vector3 max, List<Triangle> found) => Find(levels.Count - 1, 0, 0, min, max, found);

    public override bool Raycast(Vector3 origin, Vector3 direction, float side, ref float reach, out Vector3 normal)
    {
        normal = default;
        float before = reach;
        Raycast(levels.Count - 1, 0, 0, origin, direction, Inverse(direction), side, ref reach, ref normal);
        return reach < before;
    }

    private void Find(int level, int x, int z, Vector3 min, Vector3 max, List<Triangle> found)
    {
        if (!Has(level, x, z, out var low, out var high) || !Touch(low, high, min, max))
            return;
        if (level == 0)
        {
            found.Add(First(x, z));
            found.Add(Second(x, z));
            return;
        }
        for (int i = 0; i < 4; i++)
            Find(level - 1, x * 2 + i % 2, z * 2 + i / 2, min, max, found);
    }

    private void Raycast(
        int level, int x, int z, Vector3 origin, Vector3 direction, Vector3 inverse, float side, ref float reach,
        ref Vector3 normal)
    {
        if (!Has(level, x, z, out var low, out var high) || !Enters(low, high, origin, inverse, reach, out _))
            return;
        if (level == 0)
        {
            Meets(First(x, z), origin, direction, side, ref reach, ref normal);
            Meets(Second(x, z), origin, direction, side, ref reach, ref normal);
            return;
        }
        // The blocks that the ray comes to first; a hit there spares the rest.
        int fromRight = direction.X < 0 ? 1 : 0, fromFar = direction.Z < 0 ? 1 : 0;
        for (int i = 0; i < 4; i++)
        {
            int childX = x * 2 + (i % 2 ^ fromRight), childZ = z * 2 + (i / 2 ^ fromFar);
            Raycast(level - 1, childX, childZ, origin, direction, inverse, side, ref reach, ref normal);
        }
    }

    private bool Has(int level, int x, int z, out Vector3 low, out Vector3 high)
    {
        var blocks = levels[level];
        (low, high) = (default, default);
        if (z >= blocks.GetLength(0) || x >= blocks.GetLength(1))
            return false;
        var (bottom, top) = blocks[z, x];
        low = new Vector3((x << level) * cell.X, bottom, (z << level) * cell.Z);
        high = new Vector3((x + 1 << level) * cell.X, top, (z + 1 << level) * cell.Z);
        return true;
    }

    private Triangle First(int x, int z) => new(Point(x, z), Point(x, z + 1), Point(x + 1, z + 1));

    private Triangle Second(int x, int z) => new(Point(x, z), Point(x + 1, z + 1), Point(x + 1, z));

    private Vector3 Point(int x, int z) => new(x * cell.X, heights[z, x] * cell.Y, z * cell.Z);

    private static (float Low, float High)[,] Halve((float Low, float High)[,] blocks)
    {
        int rows = blocks.GetLength(0), columns = blocks.GetLength(1);
        var halved = new (float Low, float High)[(rows + 1) / 2, (columns + 1) / 2];
        for (int z = 0; z < rows; z++)
        {
            for (int x = 0; x < columns; x++)
            {
                ref var block = ref halved[z / 2, x / 2];
                var (low, high) = blocks[z, x];
                block = z % 2 == 0 && x % 2 == 0 ? (low, high) : (MathF.Min(block.Low, low), MathF.Max(block.High, high));
            }
        }
        return halved;
    }
}
