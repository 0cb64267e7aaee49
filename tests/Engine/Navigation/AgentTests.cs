using Vantrel.Engine.Tests.Physics;

namespace Vantrel.Engine.Tests.Navigation;

public class AgentTests
{
    private Level level = null!;

    [SetUp]
    public void SetUp() => level = new Level();

    [TearDown]
    public void End() => level.Dispose();

    [Test]
    public void AnAgentWalksRoundAWallUpARampAndRests()
    {
        level.Floor();
        level.Box(new Vector3(3, 3, 0), new Vector3(0.4f, 3, 12));
        level.Box(new Vector3(12, 1.5f, 0), new Vector3(8, 0.4f, 4), new Vector3(0, 0, 20));
        level.Put<NavigationMesh>(default).size = new Vector3(50, 20, 50);
        var agent = level.Put<NavigationAgent>(default);
        float farthest = 0, fastest = 0;
        var goal = new Vector3(13.5f, 2.05f, 0);
        for (int i = 0; i < 60 * 12; i++)
        {
            agent.Destination = goal;
            level.World.Frame(1 / 60.0);
            farthest = MathF.Max(farthest, MathF.Abs(agent.Transform.Position.Z));
            fastest = MathF.Max(fastest, agent.Velocity.Length());
        }
        Assert.That(Vector3.Distance(agent.Transform.Position, goal), Is.LessThan(0.2f));
        Assert.That((farthest, fastest), Is.EqualTo((6.6f, 3.5f)).Within(0.5f));
        Assert.That((agent.Velocity, agent.IsOnMesh), Is.EqualTo((Vector3.Zero, true)));
        Assert.That(agent.Transform.EulerAngles.Y, Is.InRange(90, 150), "it faces the direction in which it moved");

        agent.Transform.Position = new Vector3(-20, 0, -20);
        level.World.Frame(1 / 60.0);
        Assert.That(agent.Transform.Position, Is.EqualTo(new Vector3(-20, 0, -20)),
            "at rest it doesn't overwrite the position");
    }

    /// <summary>A held key steers. The navigation mesh ends half a metre before walls and drops alike.</summary>
    [Test]
    public void ASteeredCapsuleSlidesAlongAWallButStopsAtADrop([Values(4, 10, 60)] int framesASecond)
    {
        level.Box(new Vector3(0, -1, 0), new Vector3(20, 2, 20));
        level.Box(new Vector3(0, 1, 0), new Vector3(3, 2, 3), new Vector3(0, 30, 0));
        level.Put<NavigationMesh>(default).size = new Vector3(50, 20, 50);
        var agent = level.Put<NavigationAgent>(new Vector3(-4, 0, 0.4f));
        agent.Capsule = agent.SceneObject.Add<CapsuleController>();
        agent.Capsule.SetShape(0.35f, 1.7f, new Vector3(0, 0.85f, 0));
        agent.speed = 7;
        for (int i = 0; i < framesASecond * 6; i++)
        {
            agent.Steer(Vector3.UnitX);
            level.World.Frame(1.0 / framesASecond);
        }
        Assert.That(agent.Transform.Position.X, Is.InRange(9, 10));
    }

    [Test]
    public void AnAgentRestsAtItsStoppingDistance()
    {
        level.Floor();
        level.Put<NavigationMesh>(default).size = new Vector3(50, 20, 50);
        var agent = level.Put<NavigationAgent>(default);
        (agent.stoppingDistance, agent.Destination) = (2, new Vector3(8, 0, 0));
        for (int i = 0; i < 60 * 5; i++)
            level.World.Frame(1 / 60.0);
        Assert.That(agent.Transform.Position.X, Is.EqualTo(6).Within(0.1f));
    }

    [Test]
    public void AgentsPassEachOther()
    {
        level.Floor();
        level.Put<NavigationMesh>(default).size = new Vector3(50, 20, 50);
        var agents = Enumerable.Range(0, 6).Select(i => level.Put<NavigationAgent>(
            Vector3.Transform(new Vector3(9, 0, 0), MathEx.Euler(0, i * 60, 0)))).ToList();
        var goals = agents.ConvertAll(agent => -agent.Transform.Position);
        float nearest = float.MaxValue;
        for (int i = 0; i < 60 * 15; i++)
        {
            for (int j = 0; j < agents.Count; j++)
                agents[j].Destination = goals[j];
            level.World.Frame(1 / 60.0);
            nearest = MathF.Min(nearest, agents.Min(a => agents.Where(b => b != a)
                .Min(b => Vector3.Distance(a.Transform.Position, b.Transform.Position))));
        }
        Assert.That(nearest, Is.GreaterThan(0.75f));
        for (int i = 0; i < agents.Count; i++)
            Assert.That(Vector3.Distance(agents[i].Transform.Position, goals[i]), Is.LessThan(0.2f), $"agent {i} arrived");
    }

    /// <summary>A wall with a gap at its upper end.</summary>
    [Test]
    public void GridPathsLeadAroundWallsFromNodeToNode()
    {
        var wall = level.Put<BoxCollider2D>(new Vector3(0, -2, 3));
        wall.size = new Vector2(1, 16);
        level.Put<NavigationGrid2D>(default).size = new Vector2(20);
        level.World.Frame(0.01);
        var requester = level.Put<PathRequester2D>(default);
        IReadOnlyList<Vector3>? nodes = null;
        requester.Completed += found => nodes = found;
        requester.StartPath(new Vector3(-5, 0, 0), new Vector3(5.1f, 0.1f, 0));
        Assert.That(nodes, Is.Null, "never within the call");
        level.World.Frame(0.01);
        level.World.Frame(0.01);
        Assert.That(nodes, Has.Count.InRange(25, 45));
        Assert.That((nodes![0], nodes[^1]), Is.EqualTo((new Vector3(-4.75f, 0.25f, 0), new Vector3(5.25f, 0.25f, 0))));
        Assert.That(nodes.Max(node => node.Y), Is.GreaterThan(6.4f));

        var agent = level.Put<PathAgent2D>(new Vector3(-5, 0, 7));
        agent.maxSpeed = 4;
        Assert.That(agent.ReachedEndOfPath, Is.True);
        agent.Destination = new Vector3(5, 0, 0);
        Assert.That(agent.ReachedEndOfPath, Is.False);
        float travelled = 0;
        for (int i = 0; i < 60 * 6; i++)
        {
            level.World.Frame(1 / 60.0);
            travelled += agent.Velocity.Length() / 60;
        }
        Assert.That((agent.ReachedEndOfPath, agent.Velocity), Is.EqualTo((true, Vector3.Zero)));
        Assert.That(Vector3.Distance(agent.Transform.Position, new Vector3(5, 0, 7)), Is.LessThan(0.5f));
        Assert.That(travelled, Is.InRange(16, 18.5f), "nearly straight over the gap");
    }

    /// <summary>Or a client that stops and sets out again all the time would make a server search all the time.</summary>
    [Test]
    public void StoppingDoesNotShortenThePauseBetweenSearches()
    {
        var goal = new PathGoal { Wanted = Vector3.One };
        Assert.That(goal.IsDue(now: 10));
        goal.Forget();
        Assert.That(goal.IsDue(11), Is.False, "there is no goal");
        goal.Wanted = Vector3.One;
        Assert.That((goal.IsDue(10.1), goal.IsDue(10.2)), Is.EqualTo((false, true)));
    }
}
