namespace Vantrel.Engine.Navigation;

/// <summary>The walkable cells of a 2D map, with A* pathfinding over them.</summary>
internal sealed class WalkGrid
{
    private const float DIAGONAL = 1.4142f;

    private readonly Vector2 min;
    private readonly float cell;
    private readonly int columns, rows;
    private readonly bool[] isFree;
    private readonly (int Search, float Cost, int Before)[] visits;
    private readonly PriorityQueue<int, float> open = new();
    private int search;

    public WalkGrid(PhysicsSpace2D physics, Vector2 min, Vector2 size, float cell, float radius)
    {
        (this.min, this.cell) = (min, cell);
        (columns, rows) = (Math.Max(1, (int)(size.X / cell)), Math.Max(1, (int)(size.Y / cell)));
        isFree = new bool[columns * rows];
        visits = new (int, float, int)[isFree.Length];
        for (int i = 0; i < isFree.Length; i++)
            isFree[i] = !physics.IsLevelWithin(Place(i), radius);
    }

    /// <summary>The cell centres of a path between the free cells nearest to both points; empty without a path.</summary>
    public void FindNodes(Vector2 from, Vector2 to, List<Vector2> nodes)
    {
        nodes.Clear();
        int start = Nearest(from), end = Nearest(to);
        if (start < 0 || end < 0 || !TrySearch(start, end))
            return;
        for (int at = end; at >= 0; at = visits[at].Before)
            nodes.Add(Place(at));
        nodes.Reverse();
    }

    /// <summary>Whether the straight line between two points stays on free cells.</summary>
    public bool IsClear(Vector2 from, Vector2 to)
    {
        int steps = (int)(Vector2.Distance(from, to) / cell * 4) + 1;
        for (int i = 0; i <= steps; i++)
        {
            int at = At(Vector2.Lerp(from, to, (float)i / steps));
            if (at < 0 || !isFree[at])
                return false;
        }
        return true;
    }

    private bool TrySearch(int start, int end)
    {
        search++;
        open.Clear();
        visits[start] = (search, 0, -1);
        open.Enqueue(start, 0);
        while (open.TryDequeue(out int at, out float estimate))
        {
            if (at == end)
                return true;
            // A stale queue entry: a shorter path to this cell has been found since.
            if (estimate > visits[at].Cost + Estimate(at, end) + 1e-3f)
                continue;
            for (int dy = -1; dy <= 1; dy++)
            {
                for (int dx = -1; dx <= 1; dx++)
                    Visit(at, dx, dy, end);
            }
        }
        return false;
    }

    private void Visit(int from, int dx, int dy, int end)
    {
        int x = from % columns + dx, y = from / columns + dy;
        if (x < 0 || y < 0 || x >= columns || y >= rows)
            return;
        int to = y * columns + x;
        // No diagonal steps across the corner of a blocked cell.
        if (!isFree[to] || !isFree[from + dx] || !isFree[from + dy * columns])
            return;
        float cost = visits[from].Cost + (dx != 0 && dy != 0 ? DIAGONAL : 1);
        ref var visit = ref visits[to];
        if (visit.Search == search && visit.Cost <= cost)
            return;
        visit = (search, cost, from);
        open.Enqueue(to, cost + Estimate(to, end));
    }

    private float Estimate(int from, int to)
    {
        int dx = Math.Abs(from % columns - to % columns), dy = Math.Abs(from / columns - to / columns);
        return Math.Max(dx, dy) + (DIAGONAL - 1) * Math.Min(dx, dy);
    }

    private int At(Vector2 point)
    {
        int x = (int)MathF.Floor((point.X - min.X) / cell), y = (int)MathF.Floor((point.Y - min.Y) / cell);
        return x < 0 || y < 0 || x >= columns || y >= rows ? -1 : y * columns + x;
    }

    private Vector2 Place(int square) => min + (new Vector2(square % columns, square / columns) + new Vector2(0.5f)) * cell;

    private int Nearest(Vector2 point)
    {
        int there = At(point);
        if (there >= 0 && isFree[there])
            return there;
        int nearest = -1;
        float least = float.MaxValue;
        for (int i = 0; i < isFree.Length; i++)
        {
            float distance = Vector2.DistanceSquared(Place(i), point);
            if (isFree[i] && distance < least)
                (nearest, least) = (i, distance);
        }
        return nearest;
    }
}
