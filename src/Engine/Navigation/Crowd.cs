namespace Vantrel.Engine.Navigation;

/// <summary>Keeps agents from walking into each other: each looks a moment ahead and turns aside in time.</summary>
internal sealed class Crowd
{
    /// <summary>Seconds.</summary>
    private const float FORESIGHT = 1.5f;

    /// <summary>How much a collision right now counts, when standing still instead of walking on counts 1.</summary>
    private const float FEAR = 2.5f;

    /// <summary>Degrees off the wished way. Among equals the right side comes first, so two that meet don't dance.</summary>
    private static readonly float[] Turns = [0, 15, -15, 35, -35, 60, -60, 90, -90];

    /// <summary>From left to right, so that neighbours are near in the list.</summary>
    private readonly List<NavigationAgent> agents = [];
    private readonly List<NavigationAgent> near = [];
    private int sortedIn;

    public void Add(NavigationAgent agent) => agents.Add(agent);

    public void Remove(NavigationAgent agent) => agents.Remove(agent);

    /// <summary>The velocity nearest to the wished one that leads past the others.</summary>
    public Vector3 Avoid(NavigationAgent agent, Vector3 wished, int frame)
    {
        if (sortedIn != frame)
            Sort();
        sortedIn = frame;
        FindNear(agent, agent.speed * FORESIGHT);
        float speed = wished.Length();
        if (near.Count == 0 || speed < 0.01f)
            return wished;
        var best = Vector3.Zero;
        float least = 1 + FEAR * Danger(agent, best);
        foreach (float turn in Turns)
        {
            var direction = Vector3.Transform(wished, MathEx.Euler(0, turn, 0));
            for (float share = 1; share > 0; share -= 0.5f)
            {
                float cost = Vector3.Distance(direction * share, wished) / speed + FEAR * Danger(agent, direction * share);
                if (cost < least - 1e-3f)
                    (least, best) = (cost, direction * share);
            }
        }
        return best;
    }

    /// <summary>1 for a collision at once, 0 for none in sight.</summary>
    private float Danger(NavigationAgent agent, Vector3 velocity)
    {
        float greatest = 0;
        foreach (var other in near)
        {
            var between = other.Transform.Position - agent.Transform.Position;
            var approach = velocity - other.Velocity;
            between.Y = approach.Y = 0;
            float reach = agent.radius + other.radius;
            float along = Vector3.Dot(between, approach), speed = approach.LengthSquared();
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

    private void FindNear(NavigationAgent agent, float distance)
    {
        near.Clear();
        var place = agent.Transform.Position;
        int at = agents.IndexOf(agent);
        for (int step = -1; step <= 1; step += 2)
        {
            for (int i = at + step; i >= 0 && i < agents.Count; i += step)
            {
                var other = agents[i].Transform.Position;
                if (MathF.Abs(other.X - place.X) > distance)
                    break;
                if (MathF.Abs(other.Z - place.Z) <= distance && MathF.Abs(other.Y - place.Y) < 2)
                    near.Add(agents[i]);
            }
        }
    }

    /// <summary>Hardly anybody has changed places since the last frame.</summary>
    private void Sort()
    {
        for (int i = 1; i < agents.Count; i++)
        {
            var moved = agents[i];
            float x = moved.Transform.Position.X;
            int at = i;
            for (; at > 0 && agents[at - 1].Transform.Position.X > x; at--)
                agents[at] = agents[at - 1];
            agents[at] = moved;
        }
    }
}
