namespace Vantrel.Engine.Navigation;

/// <summary>
/// Finds paths over a <see cref="WalkMap"/>: A* over its rectangles, then the funnel algorithm to straighten the path.
/// Reuses its lists between searches.
/// </summary>
internal sealed class PathSearch
{
    private readonly PriorityQueue<int, float> open = new();
    private readonly List<WalkMap.Border> portals = [];
    private readonly List<int> areas = [];
    private Visit[] visits = [];
    private int search;

    /// <summary>Both ends must lie in one region.</summary>
    public void Find(WalkMap map, Vector3 start, int startArea, Vector3 end, int endArea, List<Vector3> corners)
    {
        Vector2 from = new(start.X, start.Z), to = new(end.X, end.Z);
        FindAreas(map, from, startArea, to, endArea);
        corners.Clear();
        corners.Add(start);
        Straighten(map, from, to, corners);
        corners.Add(end);
    }

    private void FindAreas(WalkMap map, Vector2 from, int startArea, Vector2 to, int endArea)
    {
        if (visits.Length < map.Areas.Length)
            visits = new Visit[map.Areas.Length];
        search++;
        open.Clear();
        visits[startArea] = new Visit(search, from, 0, -1, -1);
        open.Enqueue(startArea, 0);
        while (open.TryDequeue(out int at, out _) && at != endArea)
        {
            if (visits[at].IsClosed)
                continue;
            visits[at].IsClosed = true;
            var visit = visits[at];
            var area = map.Areas[at];
            for (int i = area.FirstBorder; i < area.FirstBorder + area.BorderCount; i++)
            {
                ref readonly var border = ref map.Borders[i];
                var portal = Cross(visit.Entry, to, border);
                float cost = visit.Cost + Vector2.Distance(visit.Entry, portal);
                ref var next = ref visits[border.To];
                if (next.Search == search && next.Cost <= cost)
                    continue;
                next = new Visit(search, portal, cost, at, i);
                open.Enqueue(border.To, cost + Vector2.Distance(portal, to));
            }
        }
        portals.Clear();
        areas.Clear();
        for (int at = endArea; visits[at].Border >= 0; at = visits[at].Before)
        {
            portals.Add(map.Borders[visits[at].Border]);
            areas.Add(at);
        }
        portals.Reverse();
        areas.Reverse();
    }

    /// <summary>Where the straight line to the goal crosses a border, clamped to the border's ends.</summary>
    private static Vector2 Cross(Vector2 from, Vector2 to, in WalkMap.Border border)
    {
        Vector2 left = border.LeftEnd, along = border.RightEnd - left;
        var direction = to - from;
        float across = Cross(direction, along);
        float share = MathF.Abs(across) > 1e-6f
            ? Cross(left - from, direction) / across
            : Vector2.Dot(from - left, along) / along.LengthSquared();
        return left + along * Math.Clamp(share, 0, 1);
    }

    /// <summary>
    /// The funnel algorithm: narrows a wedge of directions that pass all portals so far. Where a portal lies outside the
    /// wedge, the path gets a corner and the funnel restarts there.
    /// </summary>
    private void Straighten(WalkMap map, Vector2 from, Vector2 to, List<Vector3> corners)
    {
        Vector2 apex = from, left = from, right = from;
        int leftPortal = -1, rightPortal = -1;
        for (int i = 0; i <= portals.Count; i++)
        {
            var (nextLeft, nextRight) = i < portals.Count ? (portals[i].LeftEnd, portals[i].RightEnd) : (to, to);
            if (Cross(right - apex, nextRight - apex) >= 0)
            {
                if (right == apex || Cross(left - apex, nextRight - apex) <= 0)
                    (right, rightPortal) = (nextRight, i);
                else
                {
                    Bend(left, ref i, leftPortal);
                    continue;
                }
            }
            if (Cross(left - apex, nextLeft - apex) <= 0)
            {
                if (left == apex || Cross(right - apex, nextLeft - apex) >= 0)
                    (left, leftPortal) = (nextLeft, i);
                else
                    Bend(right, ref i, rightPortal);
            }
        }

        void Bend(Vector2 corner, ref int i, int portal)
        {
            corners.Add(new Vector3(corner.X, map.Height(corner, areas[portal]), corner.Y));
            (apex, left, right) = (corner, corner, corner);
            (i, leftPortal, rightPortal) = (portal, portal, portal);
        }
    }

    /// <summary>Above 0 when the second direction lies to the left of the first.</summary>
    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    private record struct Visit(int Search, Vector2 Entry, float Cost, int Before, int Border)
    {
        public bool IsClosed { get; set; }
    }
}
