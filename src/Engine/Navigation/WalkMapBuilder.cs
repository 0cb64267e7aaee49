using System.Runtime.CompilerServices;

namespace Vantrel.Engine.Navigation;

/// <summary>Builds a <see cref="WalkMap"/> from the level's solid spans.</summary>
internal sealed class WalkMapBuilder
{
    /// <summary>Longest side of a rectangle, in squares.</summary>
    private const int LONGEST = 64;

    /// <summary>In square units. Smaller pieces are roofs, rocks and the insides of things.</summary>
    private const float SMALLEST_REGION = 12;

    /// <summary>Markers for floors that belong to no rectangle.</summary>
    private const int FREE = -1, TAKEN = -2;

    /// <summary>Markers for directions without a neighbour.</summary>
    private const int NOTHING = -1, WALL = -2;

    private readonly SpanField solids;
    private readonly NavigationSettings settings;
    private readonly List<Floor> floors = [];
    private readonly int[] first;

    /// <summary>By floor and direction (+x, +z, −x, −z): the floor in the adjacent cell, or what is there instead.</summary>
    private readonly int[] neighbours;
    private readonly int[] areas;
    private readonly int[,] square = new int[LONGEST, LONGEST];
    private readonly List<WalkMap.Area> rectangles = [];
    private readonly List<WalkMap.Border> borders = [];

    private WalkMapBuilder(SpanField solids, NavigationSettings settings)
    {
        (this.solids, this.settings) = (solids, settings);
        first = new int[solids.Lowest.Length + 1];
        floors.EnsureCapacity(solids.Lowest.Length);
        FindFloors();
        neighbours = new int[floors.Count * 4];
        areas = new int[floors.Count];
        Array.Fill(areas, FREE);
        Connect();
        KeepAwayFromEdges();
        MakeRectangles();
        MakeBorders();
        NumberRegions();
    }

    public static WalkMap Build(SpanField solids, NavigationSettings settings)
    {
        var builder = new WalkMapBuilder(solids, settings);
        return new WalkMap(
            settings.Min, settings.CellSize, solids.Columns, solids.Rows, builder.first,
            [.. builder.floors.Select(floor => floor.Surface)],
            builder.areas, [.. builder.rectangles], [.. builder.borders]);
    }

    /// <summary>Finds the span tops with enough headroom for an agent.</summary>
    [MethodImpl(SpanField.BUILT_ONCE)]
    private void FindFloors()
    {
        for (int i = 0; i < solids.Lowest.Length; i++)
        {
            first[i] = floors.Count;
            for (int at = solids.Lowest[i]; at >= 0; at = solids[at].Next)
            {
                var piece = solids[at];
                float ceiling = piece.Next >= 0 ? solids[piece.Next].Low : float.MaxValue;
                bool isInside = piece.Surface >= settings.Min.Y && piece.Surface <= settings.Max.Y;
                if (piece.IsFloor && isInside && ceiling - piece.High >= settings.Height)
                    floors.Add(new Floor(piece.High, ceiling, piece.Surface, piece.Rise));
            }
        }
        first[^1] = floors.Count;
    }

    [MethodImpl(SpanField.BUILT_ONCE)]
    private void Connect()
    {
        for (int z = 0; z < solids.Rows; z++)
        {
            for (int x = 0; x < solids.Columns; x++)
            {
                int at = z * solids.Columns + x;
                for (int floor = first[at]; floor < first[at + 1]; floor++)
                {
                    neighbours[floor * 4] = x + 1 < solids.Columns ? Reachable(floor, at + 1) : NOTHING;
                    neighbours[floor * 4 + 1] = z + 1 < solids.Rows ? Reachable(floor, at + solids.Columns) : NOTHING;
                    neighbours[floor * 4 + 2] = x > 0 ? Reachable(floor, at - 1) : NOTHING;
                    neighbours[floor * 4 + 3] = z > 0 ? Reachable(floor, at - solids.Columns) : NOTHING;
                }
            }
        }
    }

    [MethodImpl(SpanField.BUILT_ONCE)]
    private int Reachable(int from, int square)
    {
        var floor = floors[from];
        for (int i = first[square]; i < first[square + 1]; i++)
        {
            var other = floors[i];
            // A slope rises within each square, too; a step doesn't.
            float highest = settings.Step + (floor.Rise + other.Rise) / 2;
            if (MathF.Abs(floor.Height - other.Height) <= highest
                && MathF.Min(floor.Ceiling, other.Ceiling) - MathF.Max(floor.Height, other.Height) >= settings.Height)
                return i;
        }
        for (int at = solids.Lowest[square]; at >= 0; at = solids[at].Next)
        {
            if (solids[at].High > floor.Height + settings.Step && solids[at].Low < floor.Height + settings.Height)
                return WALL;
        }
        return NOTHING;
    }

    private void KeepAwayFromEdges()
    {
        Erode(NOTHING);
        int[] besideDrops = [.. areas];
        Array.Fill(areas, FREE);
        Erode(WALL);
        for (int floor = 0; floor < areas.Length; floor++)
        {
            if (areas[floor] == TAKEN && besideDrops[floor] == FREE)
                areas[floor] = WalkMap.NARROW;
        }
    }

    /// <summary>Takes the agent's radius off the walkable area, one ring of cells at a time.</summary>
    /// <param name="lowest">Of the markers that count as an edge.</param>
    private void Erode(int lowest)
    {
        var taken = new List<int>();
        for (int ring = 0; ring < (int)MathF.Round(settings.Radius / settings.CellSize); ring++)
        {
            taken.Clear();
            for (int floor = 0; floor < areas.Length; floor++)
            {
                // Every other ring includes diagonals, which makes the erosion nearly round.
                if (areas[floor] == FREE && IsAtEdge(floor, lowest, withCorners: ring % 2 == 1))
                    taken.Add(floor);
            }
            foreach (int floor in taken)
                areas[floor] = TAKEN;
        }
    }

    private bool IsAtEdge(int floor, int lowest, bool withCorners)
    {
        for (int side = 0; side < 4; side++)
        {
            int next = Next(floor, side);
            if (withCorners && next >= 0)
                next = Next(next, (side + 1) % 4);
            if (next < 0 && next >= lowest)
                return true;
        }
        return false;
    }

    /// <summary>The walkable floor in the adjacent cell, or what is there instead.</summary>
    private int Next(int floor, int side)
    {
        int next = neighbours[floor * 4 + side];
        return next < 0 || areas[next] >= FREE ? next : NOTHING;
    }

    /// <summary>Merges connected free floors into rectangles.</summary>
    private void MakeRectangles()
    {
        for (int z = 0; z < solids.Rows; z++)
        {
            for (int x = 0; x < solids.Columns; x++)
            {
                int at = z * solids.Columns + x;
                for (int floor = first[at]; floor < first[at + 1]; floor++)
                {
                    if (areas[floor] == FREE)
                        Grow(floor, x, z);
                }
            }
        }
    }

    /// <summary>Grows in width and depth alternately, which gives squares rather than strips.</summary>
    private void Grow(int floor, int x, int z)
    {
        square[0, 0] = floor;
        int width = 1, depth = 1;
        for (bool isWider = true, isDeeper = true; isWider || isDeeper;)
        {
            isWider = isWider && width < LONGEST && Extend(0, depth, width);
            width += isWider ? 1 : 0;
            isDeeper = isDeeper && depth < LONGEST && Extend(1, width, depth);
            depth += isDeeper ? 1 : 0;
        }
        for (int i = 0; i < depth; i++)
        {
            for (int j = 0; j < width; j++)
                areas[square[i, j]] = rectangles.Count;
        }
        rectangles.Add(new WalkMap.Area(x, z, x + width, z + depth, 0, 0, -1));
    }

    /// <summary>Adds one more column (side 0) or row (side 1) when all of it is free and joined to the rest.</summary>
    private bool Extend(int side, int length, int at)
    {
        for (int i = 0; i < length; i++)
        {
            int next = Next(At(side, i, at - 1), side);
            if (next < 0 || areas[next] != FREE || i > 0 && Next(At(side, i - 1, at), 1 - side) != next)
                return false;
            At(side, i, at) = next;
        }
        return true;
    }

    private ref int At(int side, int i, int at) => ref side == 0 ? ref square[i, at] : ref square[at, i];

    private void MakeBorders()
    {
        for (int i = 0; i < rectangles.Count; i++)
        {
            int start = borders.Count;
            for (int side = 0; side < 4; side++)
                MakeBorders(i, side);
            rectangles[i] = rectangles[i] with { FirstBorder = start, BorderCount = borders.Count - start };
        }
    }

    /// <summary>Splits one side into segments that each lead to a single neighbouring rectangle.</summary>
    private void MakeBorders(int index, int side)
    {
        var area = rectangles[index];
        bool isUpright = side % 2 == 0;
        var (from, to) = isUpright ? (area.Near, area.Far) : (area.Left, area.Right);
        int line = side switch { 0 => area.Right, 1 => area.Far, 2 => area.Left, _ => area.Near };
        int inner = side < 2 ? line - 1 : line;
        int behind = -1, start = from;
        for (int i = from; i <= to; i++)
        {
            int next = i < to ? Next(isUpright ? FloorAt(inner, i, index) : FloorAt(i, inner, index), side) : -1;
            next = next < 0 ? -1 : areas[next];
            if (next == behind)
                continue;
            if (behind >= 0)
            {
                var (left, right) = side is 0 or 3 ? (Point(i), Point(start)) : (Point(start), Point(i));
                borders.Add(new WalkMap.Border(behind, left, right));
            }
            (behind, start) = (next, i);
        }

        Vector2 Point(int at) =>
            new Vector2(settings.Min.X, settings.Min.Z)
                + settings.CellSize * (isUpright ? new Vector2(line, at) : new Vector2(at, line));
    }

    private int FloorAt(int x, int z, int area)
    {
        int floor = first[z * solids.Columns + x];
        while (areas[floor] != area)
            floor++;
        return floor;
    }

    private void NumberRegions()
    {
        var open = new Stack<int>();
        var members = new List<int>();
        for (int i = 0; i < rectangles.Count; i++)
        {
            if (rectangles[i].Region >= 0)
                continue;
            members.Clear();
            Visit(i, i);
            int squares = 0;
            while (open.TryPop(out int at))
            {
                var area = rectangles[at];
                members.Add(at);
                squares += (area.Right - area.Left) * (area.Far - area.Near);
                for (int border = area.FirstBorder; border < area.FirstBorder + area.BorderCount; border++)
                    Visit(borders[border].To, i);
            }
            if (squares * settings.CellSize * settings.CellSize < SMALLEST_REGION)
                Drop(members);
        }

        void Visit(int area, int region)
        {
            if (rectangles[area].Region >= 0)
                return;
            rectangles[area] = rectangles[area] with { Region = region };
            open.Push(area);
        }
    }

    private void Drop(List<int> members)
    {
        foreach (int member in members)
        {
            var area = rectangles[member];
            for (int z = area.Near; z < area.Far; z++)
            {
                for (int x = area.Left; x < area.Right; x++)
                    areas[FloorAt(x, z, member)] = WalkMap.NARROW;
            }
        }
    }

    private readonly record struct Floor(float Height, float Ceiling, float Surface, float Rise);
}
