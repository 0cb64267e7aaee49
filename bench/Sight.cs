namespace Vantrel.Bench;

/// <summary>
/// The server's cost of visibility checks: 200 players and 2,000 monsters walk on a square kilometre, and each finds the
/// players within 45 metres once a second. The baseline tests every player.
/// </summary>
internal sealed class Sight : Benchmark
{
    private const int PLAYERS = 200;
    private const int MONSTERS = 2000;
    private const int STEPS_A_SECOND = 30;
    private const float SIZE = 1000;
    private const float SPEED = 4;

    private const string CONTENT = """
        <content>
          <scene name="Moor"><object name="Marsh"><Water size="1000 1000"/></object></scene>
          <template name="Watchful"><GridVisibleChecker range="45"/></template>
          <template name="Thorough"><ThoroughChecker range="45"/></template>
        </content>
        """;

    public override void Run()
    {
        using var watchful = new Crowd("Watchful");
        using var thorough = new Crowd("Thorough");
        // Warm-up until all lists have reached their final capacity.
        for (int i = 0; i < 600 * STEPS_A_SECOND; i++)
            watchful.Step();
        Compare(
            "a step: all walk, a 30th looks round", watchful.Step,
            "the same, asking every player", thorough.Step, times: 30);
        Compare("all look round", watchful.LookRound, "the same, asking every player", thorough.LookRound);
        Compare("only searching", watchful.Search, "only measuring", thorough.Measure);
        Compare("moving 200 players on the grid", watchful.Move, "noting their places", thorough.Note, times: 10);
    }

    private sealed class Crowd : IDisposable
    {
        private readonly World world = new();
        private readonly RandomStream random = new(3);
        private readonly List<GridVisibleChecker> checkers = [];
        private readonly Vector3[] velocities = new Vector3[PLAYERS + MONSTERS];
        private readonly Vector2[] places = new Vector2[PLAYERS];
        private int seen;

        public Crowd(string template)
        {
            using var entry = world.Enter();
            world.ReadContent(CONTENT);
            var manager = new SceneObject("Network").Add<NetGameManager>();
            var sinks = manager.SceneObject.Add<SinkTransports>();
            manager.SceneObject.Add<GridManager>();
            world.KeepAcrossScenes(manager.SceneObject);
            (manager.transportFactory, manager.maxConnections, manager.onlineScene) = (sinks, PLAYERS, "Moor");
            var checker = world.Asset<GridVisibleChecker>(template);
            manager.Assets.Register(checker.Identity);
            manager.StartServer();
            world.Frame(0);
            world.Frame(0);
            for (int i = 0; i < PLAYERS; i++)
                sinks.Join();
            world.Frame(0.1);
            var owners = manager.Players.Select(player => player.ConnectionId).ToArray();
            for (int i = 0; i < velocities.Length; i++)
            {
                var place = new Vector3(random.Float(-SIZE / 2, SIZE / 2), 0, random.Float(-SIZE / 2, SIZE / 2));
                checkers.Add(world.Instantiate(checker, place, Quaternion.Identity));
                manager.Assets.Spawn(checkers[i].Identity, i < PLAYERS ? owners[i] : -1);
                velocities[i] = Vector3.Transform(Vector3.UnitZ, MathEx.Euler(0, random.Float(0, 360), 0))
                    * SPEED / STEPS_A_SECOND;
            }
        }

        public void Dispose() => world.Dispose();

        public void Step()
        {
            for (int i = 0; i < velocities.Length; i++)
            {
                var place = checkers[i].Transform.Position + velocities[i];
                if (MathF.Abs(place.X) > SIZE / 2 || MathF.Abs(place.Z) > SIZE / 2)
                    velocities[i] = -velocities[i];
                else
                    checkers[i].Transform.Position = place;
            }
            world.Frame(1.0 / STEPS_A_SECOND);
        }

        public void LookRound()
        {
            using var entry = world.Enter();
            foreach (var checker in checkers)
                checker.Identity.Rebuild();
        }

        public void Search()
        {
            using var entry = world.Enter();
            var grid = GridManager.Grid!;
            foreach (var checker in checkers)
            {
                foreach (var _ in grid.Contact(new Circle(checker.GetPosition(), checker.range)))
                    seen++;
            }
        }

        public void Measure()
        {
            using var entry = world.Enter();
            Note();
            foreach (var checker in checkers)
            {
                var position = checker.GetPosition();
                foreach (var place in places)
                {
                    if (Vector2.DistanceSquared(place, position) <= checker.range * checker.range)
                        seen++;
                }
            }
        }

        public void Move()
        {
            using var entry = world.Enter();
            var grid = GridManager.Grid!;
            for (int i = 0; i < PLAYERS; i++)
                grid.Update(checkers[i].ObjectId, new Point(checkers[i].GetPosition()));
        }

        public void Note()
        {
            using var entry = world.Enter();
            for (int i = 0; i < PLAYERS; i++)
                places[i] = checkers[i].GetPosition();
        }
    }
}

internal sealed class ThoroughChecker : GridVisibleChecker
{
    private NetGameManager? manager;

    protected override bool OnRebuildSubscribers(HashSet<NetPlayer> subscribers, bool initialize)
    {
        manager ??= World.FindAll<NetGameManager>()[0];
        foreach (var player in manager.Players)
        {
            if (player.Objects.Count > 0
                && Vector2.Distance(GridManager.Flatten(player.Objects[0].Transform.Position), GetPosition()) <= range)
                subscribers.Add(player);
        }
        return true;
    }
}
