using System.Runtime.InteropServices;

namespace Vantrel.Engine.Navigation;

/// <summary>Local avoidance: each agent predicts collisions with the others and steers around them.</summary>
internal sealed class Crowd
{
    /// <summary>Seconds.</summary>
    private const float LOOK_AHEAD = 1.5f;

    /// <summary>The cost of an immediate collision, where standing still costs 1.</summary>
    private const float COLLISION_COST = 2.5f;

    /// <summary>The cost of changing velocity. Any lower, and a boxed-in agent keeps turning back and forth.</summary>
    private const float TURN_COST = 0.35f;

    /// <summary>Cell size of the spatial hash. Its buckets wrap around far beyond any agent's look-ahead.</summary>
    private const float SQUARE = 8;
    private const int SQUARES_A_SIDE = 32;

    /// <summary>
    /// Sine and cosine of the candidate angles off the desired direction. Ties go to the right, so two agents that meet
    /// pass each other.
    /// </summary>
    private static readonly (float Sin, float Cos)[] Turns =
        [.. new[] { 0, 15, -15, 35, -35, 60, -60, 90, -90 }
            .Select(static turn => MathF.SinCos(float.DegreesToRadians(turn)))];

    private readonly List<NavigationAgent> agents = [];

    /// <summary>
    /// A snapshot from the start of the frame: reading thousands of agents directly costs more than the maths.
    /// </summary>
    private readonly List<AgentState> snapshot = [];

    /// <summary>Per bucket, the head of a linked list of indices into the snapshot.</summary>
    private readonly int[] squares = new int[SQUARES_A_SIDE * SQUARES_A_SIDE];
    private readonly List<AgentState> near = [];
    private int snapshotFrame;

    public void Add(NavigationAgent agent)
    {
        agents.Add(agent);
        agent.CrowdIndex = -1;
    }

    public void Remove(NavigationAgent agent) => agents.Remove(agent);

    /// <summary>The velocity closest to the desired one that avoids the other agents.</summary>
    public Vector3 Avoid(NavigationAgent agent, Vector3 desired, int frame)
    {
        if (snapshotFrame != frame)
            TakeSnapshot();
        snapshotFrame = frame;
        var self = new AgentState(agent, -1);
        FindNear(self, agent.CrowdIndex, agent.speed * LOOK_AHEAD);
        var desired2D = new Vector2(desired.X, desired.Z);
        float speed = desired2D.Length();
        // The common case: nothing is in the way.
        if (speed < 0.01f || Danger(self, desired2D) == 0)
            return desired;
        var best = Vector2.Zero;
        float least = 1 + COLLISION_COST * Danger(self, best) + TURN_COST * self.Velocity.Length() / speed;
        foreach (var (sin, cos) in Turns)
        {
            var direction = new Vector2(desired2D.X * cos + desired2D.Y * sin, desired2D.Y * cos - desired2D.X * sin);
            for (float share = 1; share > 0; share -= 0.5f)
            {
                var velocity = direction * share;
                float cost = COLLISION_COST * Danger(self, velocity)
                    + (Vector2.Distance(velocity, desired2D) + TURN_COST * Vector2.Distance(velocity, self.Velocity))
                        / speed;
                if (cost < least - 1e-3f)
                    (least, best) = (cost, direction * share);
            }
        }
        return new Vector3(best.X, 0, best.Y);
    }

    /// <summary>1 for an immediate collision, 0 for none within the look-ahead time.</summary>
    private float Danger(in AgentState self, Vector2 velocity)
    {
        float greatest = 0;
        foreach (var other in near)
        {
            var between = other.Place - self.Place;
            var approach = velocity - other.Velocity;
            float reach = self.Radius + other.Radius;
            float along = Vector2.Dot(between, approach), speed = approach.LengthSquared();
            float free = between.LengthSquared() - reach * reach;
            // Only agents that approach each other count, even if they already overlap.
            if (along <= 0)
                continue;
            float root = along * along - speed * free;
            if (free > 0 && root <= 0)
                continue;
            float time = free <= 0 ? 0 : (along - MathF.Sqrt(root)) / speed;
            greatest = MathF.Max(greatest, 1 - time / LOOK_AHEAD);
        }
        return greatest;
    }

    private void FindNear(in AgentState self, int index, float distance)
    {
        near.Clear();
        var all = CollectionsMarshal.AsSpan(snapshot);
        var (left, bottom) = SquareOf(self.Place - new Vector2(distance));
        var (right, top) = SquareOf(self.Place + new Vector2(distance));
        for (int y = bottom; y <= top; y++)
        {
            for (int x = left; x <= right; x++)
            {
                for (int at = squares[BucketOf(x, y)]; at >= 0; at = all[at].Next)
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

    private void TakeSnapshot()
    {
        snapshot.Clear();
        squares.AsSpan().Fill(-1);
        foreach (var agent in agents)
        {
            var (x, y) = SquareOf(new Vector2(agent.Transform.Position.X, agent.Transform.Position.Z));
            ref int last = ref squares[BucketOf(x, y)];
            snapshot.Add(new AgentState(agent, last));
            last = agent.CrowdIndex = snapshot.Count - 1;
        }
    }

    private static (int X, int Y) SquareOf(Vector2 place) =>
        ((int)MathF.Floor(place.X / SQUARE), (int)MathF.Floor(place.Y / SQUARE));

    private static int BucketOf(int x, int y) => (y & SQUARES_A_SIDE - 1) * SQUARES_A_SIDE + (x & SQUARES_A_SIDE - 1);

    private readonly struct AgentState(NavigationAgent agent, int next)
    {
        public readonly int Next = next;
        public readonly Vector2 Place = new(agent.Transform.Position.X, agent.Transform.Position.Z);
        public readonly float Height = agent.Transform.Position.Y;
        public readonly Vector2 Velocity = new(agent.Velocity.X, agent.Velocity.Z);
        public readonly float Radius = agent.radius;
    }
}
