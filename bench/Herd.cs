using System.Diagnostics;

namespace Vantrel.Bench;

/// <summary>A server with 2,200 objects, of which each player sees the same number, spread evenly.</summary>
internal sealed class Herd : IDisposable
{
    public const int PLAYERS = 200;
    public const int OBJECTS = 2200;

    private readonly HerdManager manager;
    private int turn;

    public Herd(int port, Func<SceneObject, TransportFactory> addTransports)
    {
        using (World.Enter())
        {
            World.ReadContent("""<content><template name="Beast"><Beast/><NetTransform/></template></content>""");
            manager = new SceneObject("Network").Add<HerdManager>();
            manager.transportFactory = addTransports(manager.SceneObject);
            (manager.networkPort, manager.maxConnections) = (port, PLAYERS + 1);
            var template = World.Asset<Beast>("Beast");
            manager.Assets.Register(template.Identity);
            manager.StartServer();
            for (int i = 0; i < OBJECTS; i++)
            {
                var beast = World.Instantiate(template, new Vector3(i, 0, 0), Quaternion.Identity);
                beast.Buffs.Add(0);
                manager.Assets.Spawn(beast.Identity);
                Beasts.Add(beast);
            }
        }
    }

    public World World { get; } = new();

    public List<Beast> Beasts { get; } = [];

    public IReadOnlyCollection<NetPlayer> Players => manager.Players;

    /// <summary>Milliseconds spent on networking in each frame.</summary>
    public List<double> FrameCosts => manager.FrameCosts;

    public void Dispose() => World.Dispose();

    public void LetEachSee(int count)
    {
        using var entry = World.Enter();
        foreach (var beast in Beasts)
            beast.Watchers.Clear();
        int player = 0;
        foreach (var watcher in Players)
        {
            for (int k = 0; k < count; k++)
                Beasts[(player * OBJECTS / PLAYERS + k) % OBJECTS].Watchers.Add(watcher);
            player++;
        }
        foreach (var beast in Beasts)
            beast.Identity.Rebuild();
    }

    public void Move()
    {
        foreach (var beast in Beasts)
            beast.Transform.LocalPosition += new Vector3(0, 0, 0.1f);
    }

    public void ChangeFields()
    {
        turn++;
        foreach (var beast in Beasts)
        {
            beast.Health.Value = 1000 + turn;
            beast.State.Value = (byte)turn;
        }
    }

    public void ChangeLists()
    {
        turn++;
        foreach (var beast in Beasts)
            beast.Buffs[0] = turn;
    }

    public void MoveAndChange()
    {
        Move();
        ChangeFields();
    }

    private sealed class HerdManager : NetGameManager
    {
        private long received;

        public List<double> FrameCosts { get; } = [];

        protected override void OnReceive()
        {
            long start = Stopwatch.GetTimestamp();
            base.OnReceive();
            received = Stopwatch.GetTimestamp() - start;
        }

        protected override void OnAfterFrame()
        {
            long start = Stopwatch.GetTimestamp() - received;
            base.OnAfterFrame();
            FrameCosts.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }
}

internal sealed class Beast : NetBehaviour
{
    public readonly SyncField<int> Health = new();
    public readonly SyncField<byte> State = new();
    public readonly SyncList<int> Buffs = new();

    public List<NetPlayer> Watchers { get; } = [];

    public bool IsSeenByNewcomers { get; set; }

    protected internal override bool ShouldAddSubscriber(NetPlayer player) => IsSeenByNewcomers;

    protected internal override bool OnRebuildSubscribers(HashSet<NetPlayer> subscribers, bool initialize)
    {
        foreach (var watcher in Watchers)
            subscribers.Add(watcher);
        return true;
    }
}
