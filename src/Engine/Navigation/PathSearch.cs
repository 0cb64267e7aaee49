namespace Vantrel.Engine.Navigation;

/// <summary>
/// Finds ways over a <see cref="WalkMap"/>: first through which rectangles, then straightened like a thread pulled tight.
/// Keeps its lists from one search to the next.
/// </summary>
internal sealed class PathSearch
{
    private readonly PriorityQueue<int, float> open = new();
    private readonly List<WalkMap.Border> gates = [];
    private readonly List<int> rooms = [];
    private Visit[] visits = [];
    private int search;

    /// <summary>Both ends must lie in one region.</summary>
    public void Find(WalkMap map, Vector3 start, int startArea, Vector3 end, int endArea, List<Vector3> corners)
    {
        Vector2 from = new(start.X, start.Z), to = new(end.X, end.Z);
        FindRooms(map, from, startArea, to, endArea);
        corners.Clear();
        corners.Add(start);
        PullTight(map, from, to, corners);
        corners.Add(end);
    }

    private void FindRooms(WalkMap map, Vector2 from, int startArea, Vector2 to, int endArea)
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
                var gate = Cross(visit.Entry, to, border);
                float way = visit.Way + Vector2.Distance(visit.Entry, gate);
                ref var next = ref visits[border.To];
                if (next.Search == search && next.Way <= way)
                    continue;
                next = new Visit(search, gate, way, at, i);
                open.Enqueue(border.To, way + Vector2.Distance(gate, to));
            }
        }
        gates.Clear();
        rooms.Clear();
        for (int at = endArea; visits[at].Border >= 0; at = visits[at].Before)
        {
            gates.Add(map.Borders[visits[at].Border]);
            rooms.Add(at);
        }
        gates.Reverse();
        rooms.Reverse();
    }

    /// <summary>Where the straight way to the goal crosses a border, or the end of it that lies nearest to that.</summary>
    private static Vector2 Cross(Vector2 from, Vector2 to, in WalkMap.Border border)
    {
        Vector2 left = border.LeftEnd, along = border.RightEnd - left;
        var way = to - from;
        float across = Cross(way, along);
        float share = MathF.Abs(across) > 1e-6f
            ? Cross(left - from, way) / across
            : Vector2.Dot(from - left, along) / along.LengthSquared();
        return left + along * Math.Clamp(share, 0, 1);
    }

    /// <summary>
    /// Keeps a wedge of directions that pass all gates so far. Where a gate lies beside the wedge, the way bends round its
    /// corner and begins anew there.
    /// </summary>
    private void PullTight(WalkMap map, Vector2 from, Vector2 to, List<Vector3> corners)
    {
        Vector2 apex = from, left = from, right = from;
        int leftGate = -1, rightGate = -1;
        for (int i = 0; i <= gates.Count; i++)
        {
            var (nextLeft, nextRight) = i < gates.Count ? (gates[i].LeftEnd, gates[i].RightEnd) : (to, to);
            if (Cross(right - apex, nextRight - apex) >= 0)
            {
                if (right == apex || Cross(left - apex, nextRight - apex) <= 0)
                    (right, rightGate) = (nextRight, i);
                else
                {
                    Bend(left, ref i, leftGate);
                    continue;
                }
            }
            if (Cross(left - apex, nextLeft - apex) <= 0)
            {
                if (left == apex || Cross(right - apex, nextLeft - apex) >= 0)
                    (left, leftGate) = (nextLeft, i);
                else
                    Bend(right, ref i, rightGate);
            }
        }

        void Bend(Vector2 corner, ref int i, int gate)
        {
            corners.Add(new Vector3(corner.X, map.Height(corner, rooms[gate]), corner.Y));
            (apex, left, right) = (corner, corner, corner);
            (i, leftGate, rightGate) = (gate, gate, gate);
        }
    }

    /// <summary>Above 0 when the second direction lies to the left of the first.</summary>
    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    private record struct Visit(int Search, Vector2 Entry, float Way, int Before, int Border)
    {
        public bool IsClosed { get; set; }
    }
}
