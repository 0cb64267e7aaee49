namespace Vantrel.Engine.Physics;

/// <summary>
/// A terrain's collision surface: two triangles per grid cell, generated on demand, so building it is nearly free.
/// </summary>
internal class HeightField : Triangles
{
    private readonly float[,] heights;
    private readonly Vector3 cell;
    private readonly int columns, rows;

    /// <param name="heights">By z and x, as fractions of the size's height.</param>
    public HeightField(float[,] heights, Vector3 size)
    {
        this.heights = heights;
        (rows, columns) = (heights.GetLength(0) - 1, heights.GetLength(1) - 1);
        cell = new Vector3(size.X / columns, size.Y, size.Z / rows);
        float low = float.MaxValue, high = float.MinValue;
        foreach (float height in heights)
            (low, high) = (MathF.Min(low, height), MathF.Max(high, height));
        Min = new Vector3(0, low * cell.Y, 0);
        Max = new Vector3(size.X, high * cell.Y, size.Z);
    }

    public override Vector3 Min { get; }

    public override Vector3 Max { get; }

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

    public override void Find(Vector3 min, Vector3 max, List<Triangle> found)
    {
        int left = Column(min.X), right = Column(max.X), near = Row(min.Z), far = Row(max.Z);
        if (max.X < 0 || max.Z < 0 || min.X > Max.X || min.Z > Max.Z)
            return;
        for (int z = near; z <= far; z++)
        {
            for (int x = left; x <= right; x++)
            {
                if (!Lies(x, z, min.Y, max.Y))
                    continue;
                found.Add(First(x, z));
                found.Add(Second(x, z));
            }
        }
    }

    /// <summary>Visits the cells below the ray from its start on, so the first hit is the nearest.</summary>
    public override bool Raycast(Vector3 origin, Vector3 direction, float side, ref float reach, out Vector3 normal)
    {
        normal = default;
        var inverse = Inverse(direction);
        if (!Enters(Min, Max, origin, inverse, reach, out float at))
            return false;
        var start = origin + direction * at;
        int x = Column(start.X), z = Row(start.Z);
        int stepX = direction.X < 0 ? -1 : 1, stepZ = direction.Z < 0 ? -1 : 1;
        while (x >= 0 && z >= 0 && x < columns && z < rows)
        {
            float toX = direction.X == 0 ? reach : ((x + (stepX + 1) / 2) * cell.X - origin.X) * inverse.X;
            float toZ = direction.Z == 0 ? reach : ((z + (stepZ + 1) / 2) * cell.Z - origin.Z) * inverse.Z;
            float next = Math.Clamp(MathF.Min(toX, toZ), at, reach);
            float from = origin.Y + direction.Y * at, to = origin.Y + direction.Y * next;
            if (Lies(x, z, MathF.Min(from, to) - 1e-3f, MathF.Max(from, to) + 1e-3f))
            {
                bool isHit = Meets(First(x, z), origin, direction, side, ref reach, ref normal);
                isHit |= Meets(Second(x, z), origin, direction, side, ref reach, ref normal);
                if (isHit)
                    return true;
            }
            if (next >= reach)
                return false;
            at = next;
            if (toX < toZ)
                x += stepX;
            else
                z += stepZ;
        }
        return false;
    }

    private int Column(float x) => Math.Clamp((int)(x / cell.X), 0, columns - 1);

    private int Row(float z) => Math.Clamp((int)(z / cell.Z), 0, rows - 1);

    /// <summary>Whether a part of a cell lies between two heights.</summary>
    private bool Lies(int x, int z, float low, float high)
    {
        float a = heights[z, x], b = heights[z, x + 1], c = heights[z + 1, x], d = heights[z + 1, x + 1];
        return cell.Y * MathF.Min(MathF.Min(a, b), MathF.Min(c, d)) <= high
            && cell.Y * MathF.Max(MathF.Max(a, b), MathF.Max(c, d)) >= low;
    }

    private Triangle First(int x, int z) => new(Point(x, z), Point(x, z + 1), Point(x + 1, z + 1));

    private Triangle Second(int x, int z) => new(Point(x, z), Point(x + 1, z + 1), Point(x + 1, z));

    private Vector3 Point(int x, int z) => new(x * cell.X, heights[z, x] * cell.Y, z * cell.Z);
}
