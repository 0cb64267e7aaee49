namespace Vantrel.Engine.Navigation;

/// <summary>
/// The navigation mesh for one agent size: rectangles of cells, each crossable in any direction, and the borders that
/// connect them. Immutable, so all worlds that play a map share it.
/// </summary>
internal sealed class WalkMap
{
    /// <summary>How far off the mesh a point may be: a character pressed against a wall stands just outside it.</summary>
    public const float REACH = 2;

    /// <summary>
    /// In place of a rectangle: a floor that doesn't belong to the mesh, because walls are near or its region is too small.
    /// Beside drops there is none.
    /// </summary>
    public const int NARROW = -3;

    private const int NONE = -1;

    private readonly Vector3 min;
    private readonly float cell;
    private readonly int columns, rows;

    // The stacked floors of each cell: the index of its first floor, then height and rectangle per floor.
    private readonly int[] first;
    private readonly float[] heights;
    private readonly int[] areas;

    public WalkMap(
        Vector3 min, float cell, int columns, int rows, int[] first, float[] heights, int[] areas,
        Area[] rectangles, Border[] borders)
    {
        (this.min, this.cell, this.columns, this.rows) = (min, cell, columns, rows);
        (this.first, this.heights, this.areas) = (first, heights, areas);
        (Areas, Borders) = (rectangles, borders);
    }

    public Area[] Areas { get; }

    public Border[] Borders { get; }

    /// <summary>The nearest walkable point within a distance, and the rectangle that it lies in.</summary>
    /// <param name="region">Restricts the search to this region; −1 for any.</param>
    public bool Nearest(
        Vector3 point, float distance, out Vector3 found, out int area, int region = -1, bool withNarrow = false)
    {
        (found, area) = (point, NONE);
        float nearest = distance * distance;
        float x = (point.X - min.X) / cell, z = (point.Z - min.Z) / cell;
        int reach = (int)MathF.Ceiling(distance / cell);
        int column = (int)MathF.Floor(x), row = (int)MathF.Floor(z);
        // Searches rings around the point until the next ring is farther away than the best result.
        for (int ring = 0; ring <= reach && MathF.Max(0, ring - 1) * cell * MathF.Max(0, ring - 1) * cell <= nearest; ring++)
        {
            for (int dz = -ring; dz <= ring; dz++)
            {
                int step = Math.Abs(dz) == ring ? 1 : Math.Max(1, ring * 2);
                for (int dx = -ring; dx <= ring; dx += step)
                    Look(column + dx, row + dz, point, region, withNarrow, ref nearest, ref found, ref area);
            }
        }
        return area != NONE;
    }

    public bool IsOneSquare(Vector3 one, Vector3 other) => SquareOf(one) == SquareOf(other);

    /// <summary>The floor right below or above a point, within a height.</summary>
    public bool FloorAt(Vector3 point, float height, out Vector3 found, bool withNarrow = false)
    {
        found = point;
        var (column, row) = SquareOf(point);
        if (column < 0 || row < 0 || column >= columns || row >= rows)
            return false;
        int square = row * columns + column;
        for (int i = first[square]; i < first[square + 1]; i++)
        {
            if (!IsFloor(i, withNarrow) || MathF.Abs(heights[i] - point.Y) > height)
                continue;
            height = MathF.Abs(heights[i] - point.Y);
            found.Y = heights[i];
        }
        return found.Y != point.Y || height == 0;
    }

    /// <summary>Fills the path's corners, start and end included; false when the end can't be reached.</summary>
    public bool FindPath(Vector3 from, Vector3 to, PathSearch search, List<Vector3> corners)
    {
        if (!Nearest(from, REACH, out var start, out int startArea) || !Nearest(to, REACH, out var end, out int endArea)
            || Areas[startArea].Region != Areas[endArea].Region)
            return false;
        search.Find(this, start, startArea, end, endArea, corners);
        corners[0] = from;
        return true;
    }

    /// <summary>The floor height at a point inside a rectangle or on its border.</summary>
    public float Height(Vector2 at, int area)
    {
        var place = new Vector3(at.X, 0, at.Y);
        ref var rectangle = ref Areas[area];
        int column = Math.Clamp((int)((place.X - min.X) / cell), rectangle.Left, rectangle.Right - 1);
        int row = Math.Clamp((int)((place.Z - min.Z) / cell), rectangle.Near, rectangle.Far - 1);
        int square = row * columns + column;
        for (int i = first[square]; i < first[square + 1]; i++)
        {
            if (areas[i] == area)
                return heights[i];
        }
        return 0;
    }

    private (int Column, int Row) SquareOf(Vector3 point) =>
        ((int)MathF.Floor((point.X - min.X) / cell), (int)MathF.Floor((point.Z - min.Z) / cell));

    private bool IsFloor(int i, bool withNarrow) => areas[i] >= 0 || withNarrow && areas[i] == NARROW;

    private void Look(
        int column, int row, Vector3 point, int region, bool withNarrow, ref float nearest, ref Vector3 found, ref int area)
    {
        if (column < 0 || row < 0 || column >= columns || row >= rows)
            return;
        int square = row * columns + column;
        float left = min.X + column * cell, near = min.Z + row * cell;
        float x = Math.Clamp(point.X, left, left + cell), z = Math.Clamp(point.Z, near, near + cell);
        for (int i = first[square]; i < first[square + 1]; i++)
        {
            var candidate = new Vector3(x, heights[i], z);
            float distance = Vector3.DistanceSquared(candidate, point);
            if (!IsFloor(i, withNarrow) || distance > nearest || distance == nearest && area != NONE
                || region >= 0 && Areas[areas[i]].Region != region)
                continue;
            (nearest, found, area) = (distance, candidate, areas[i]);
        }
    }

    /// <summary>A rectangle of connected cells.</summary>
    /// <param name="Region">Rectangles of different regions can't reach each other.</param>
    public readonly record struct Area(int Left, int Near, int Right, int Far, int FirstBorder, int BorderCount, int Region);

    /// <summary>The portal from one rectangle to another. Left and right are as seen when crossing it.</summary>
    public readonly record struct Border(int To, Vector2 LeftEnd, Vector2 RightEnd);
}
