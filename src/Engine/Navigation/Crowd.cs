using System.Runtime.InteropServices;

namespace Vantrel.Engine.Navigation;

/// <summary>Keeps agents from walking into each other: each looks a moment ahead and turns aside in time.</summary>
internal sealed class Crowd
{
    /// <summary>Seconds.</summary>
    private const float FORESIGHT = 1.5f;

    /// <summary>How much a collision right now counts, when standing still instead of walking on counts 1.</summary>
    private const float FEAR = 2.5f;

    /// <summary>How much it counts to turn about: less, and who is hemmed in looks to and fro all the time.</summary>
    private const float HABIT = 0.35f;

    /// <summary>Length of the squares that agents are sorted into. Far beyond anybody's sight the same lists serve again.</summary>
    private const float SQUARE = 8;
    private const int SQUARES_A_SIDE = 32;

    /// <summary>
    /// Sine and cosine of degrees off the wished way. Among equals the right side comes first, so two that meet don't dance.
    /// </summary>
    private static readonly (float Sin, float Cos)[] Turns =
        [.. new[] { 0, 15, -15, 35, -35, 60, -60, 90, -90 }.Select(static turn => MathF.SinCos(float.DegreesToRadians(turn)))];

    private readonly List<NavigationAgent> agents = [];

    /// <summary>All as they were when the frame began. Asking thousands of agents themselves takes longer than all sums.</summary>
    private readonly List<Figure> figures = [];

    /// <summary>Of each square the last one there, who knows the one before it.</summary>
    private readonly int[] squares = new int[SQUARES_A_SIDE * SQUARES_A_SIDE];
    private readonly List<Figure> near = [];
    private int seenIn;

    public void Add(NavigationAgent agent)
    {
        agents.Add(agent);
        agent.CrowdIndex = -1;
    }

    public void Remove(NavigationAgent agent) => agents.Remove(agent);

    /// <summary>The velocity nearest to the wished one that leads past the others.</summary>
    public Vector3 Avoid(NavigationAgent agent, Vector3 wished, int frame)
    {
        if (seenIn != frame)
            LookRound();
        seenIn = frame;
        var self = new Figure(agent, -1);
        FindNear(self, agent.CrowdIndex, agent.speed * FORESIGHT);
        var way = new Vector2(wished.X, wished.Z);
        float speed = way.Length();
        // Hardly ever is anybody in the way.
        if (speed < 0.01f || Danger(self, way) == 0)
            return wished;
        var best = Vector2.Zero;
        float least = 1 + FEAR * Danger(self, best) + HABIT * self.Velocity.Length() / speed;
        foreach (var (sin, cos) in Turns)
        {
            var direction = new Vector2(way.X * cos + way.Y * sin, way.Y * cos - way.X * sin);
            for (float share = 1; share > 0; share -= 0.5f)
            {
                var velocity = direction * share;
                float cost = FEAR * Danger(self, velocity)
                    + (Vector2.Distance(velocity, way) + HABIT * Vector2.Distance(velocity, self.Velocity)) / speed;
                if (cost < least - 1e-3f)
                    (least, best) = (cost, direction * share);
            }
        }
        return new Vector3(best.X, 0, best.Y);
    }

    /// <summary>1 for a collision at once, 0 for none in sight.</summary>
    private float Danger(in Figure self, Vector2 velocity)
    {
        float greatest = 0;
        foreach (var other in near)
        {
            var between = other.Place - self.Place;
            var approach = velocity - other.Velocity;
            float reach = self.Radius + other.Radius;
            float along = Vector2.Dot(between, approach), speed = approach.LengthSquared();
            float free = between.LengthSquared() - reach * reach;
            // Moving apart, or too near already: then only the way matters.
            if (along <= 0)
                continue;
            float root = along * along - speed * free;
            if (free > 0 && root <= 0)
                continue;
            float time = free <= 0 ? 0 : (along - MathF.Sqrt(root)) / speed;
            greatest = MathF.Max(greatest, 1 - time / FORESIGHT);
        }
        return greatest;
    }

    private void FindNear(in Figure self, int index, float distance)
    {
        near.Clear();
        var all = CollectionsMarshal.AsSpan(figures);
        var (left, bottom) = SquareOf(self.Place - new Vector2(distance));
        var (right, top) = SquareOf(self.Place + new Vector2(distance));
        for (int y = bottom; y <= top; y++)
        {
            for (int x = left; x <= right; x++)
            {
                for (int at = squares[ListOf(x, y)]; at >= 0; at = all[at].Next)
                {
                    ref var other = ref all[at];
                    var between = Vector2.Abs(other.Place - self.Place);
                    if (MathF.Max(between.X, between.Y) <= distance && MathF.Abs(other.Height - self.Height) < 2
                        && at != index)
                        near.Add(other);
                }
            }
        }
    }

    private void LookRound()
    {
        figures.Clear();
        squares.AsSpan().Fill(-1);
        foreach (var agent in agents)
        {
            var (x, y) = SquareOf(new Vector2(agent.Transform.Position.X, agent.Transform.Position.Z));
            ref int last = ref squares[ListOf(x, y)];
            figures.Add(new Figure(agent, last));
            last = agent.CrowdIndex = figures.Count - 1;
        }
    }

    private static (int X, int Y) SquareOf(Vector2 place) => ((int)MathF.Floor(place.X / SQUARE), (int)MathF.Floor(place.Y / SQUARE));

    private static int ListOf(int x, int y) => (y & SQUARES_A_SIDE - 1) * SQUARES_A_SIDE + (x & SQUARES_A_SIDE - 1);

    private readonly struct Figure(NavigationAgent agent, int next)
    {
        public readonly int Next = next;
        public readonly Vector2 Place = new(agent.Transform.Position.X, agent.Transform.Position.Z);
        public readonly float Height = agent.Transform.Position.Y;
        public readonly Vector2 Velocity = new(agent.Velocity.X, agent.Velocity.Z);
        public readonly float Radius = agent.radius;
    }
}
