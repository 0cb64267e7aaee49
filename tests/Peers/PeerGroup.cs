using System.Collections.Concurrent;

namespace Vantrel.Peers;

/// <summary>
/// A server and its clients in one process, each with a world of its own, stepped in turn. They exchange bytes, never
/// objects, over a network as slow and lossy as the test wants it. Time is the test's own. An error in the log of any of
/// them fails the test.
/// </summary>
/// <example>
/// <code>
/// using var game = new PeerGroup&lt;NetGameManager&gt;(clients: 2, prepare: peer => peer.World.ReadContent(DOORS));
/// var door = game.Server.Spawn&lt;Door&gt;("OakDoor");
/// door.IsOpen = true;
/// game.Run(seconds: 1);
/// Assert.That(game.Clients[0].CopyOf(door).IsOpen);
/// </code>
/// </example>
public sealed class PeerGroup<TManager> : IDisposable where TManager : NetGameManager, new()
{
    private const double LONGEST_WAIT = 60;

    private readonly Action<PeerWorld<TManager>>? prepare;
    private readonly bool hasGraphics;
    private readonly List<PeerWorld<TManager>> clients = [];
    private readonly ConcurrentQueue<LogLine> errors = new();

    /// <param name="clients">They have all joined when this returns.</param>
    /// <param name="isHost">Whether the server plays too.</param>
    /// <param name="prepare">Runs in each new world before its network starts: reads content, sets the manager up.</param>
    /// <param name="hasGraphics">Whether bones move, as in programs with a window.</param>
    public PeerGroup(
        int clients = 0, bool isHost = false, int seed = 1, Action<PeerWorld<TManager>>? prepare = null,
        bool hasGraphics = false)
    {
        (this.prepare, this.hasGraphics) = (prepare, hasGraphics);
        Log.Written += Collect;
        NetLog.Written += Collect;
        Network = new MemoryNetwork(seed);
        Server = Make(isHost ? "host" : "server", seed);
        Server.Do(() => isHost ? Server.Manager.StartHost() : Server.Manager.StartServer());
        for (int i = 0; i < clients; i++)
            AddClient();
        int players = clients + (isHost ? 1 : 0);
        Until(() => Server.Manager.Players.Count(player => player.IsReady) == players, "all have joined");
        // Lets the initial spawns arrive.
        Run(0.5);
    }

    /// <summary>Its delay, jitter and loss may change at any time.</summary>
    public MemoryNetwork Network { get; }

    public PeerWorld<TManager> Server { get; }

    /// <summary>In the order of joining, without a host's own.</summary>
    public IReadOnlyList<PeerWorld<TManager>> Clients => clients;

    public double FrameSeconds { get; set; } = 0.05;

    /// <summary>Sleeps for each frame's duration, for tests with real sockets.</summary>
    public bool IsInRealTime { get; set; }

    /// <summary>Lets errors wait for <see cref="TakeErrors"/> instead of failing the test at once.</summary>
    public bool ExpectsErrors { get; set; }

    /// <summary>Adds a client, without waiting for it to join.</summary>
    public PeerWorld<TManager> AddClient(bool isStarted = true)
    {
        var client = Make($"client {clients.Count}", clients.Count + 100);
        clients.Add(client);
        if (isStarted)
            client.Do(() => client.Manager.StartClient());
        return client;
    }

    public void Run(double seconds)
    {
        for (double end = Network.Now + seconds - FrameSeconds / 2; Network.Now < end;)
            Frame();
    }

    /// <summary>Runs frames until a condition holds, for a simulated minute at most.</summary>
    public void Until(Func<bool> condition, string what)
    {
        for (double end = Network.Now + LONGEST_WAIT; !condition(); Frame())
            Assert.That(Network.Now, Is.LessThan(end), $"Timed out after {LONGEST_WAIT} seconds waiting until {what}.");
    }

    /// <summary>The error lines so far. Those that nobody takes fail the test at its end.</summary>
    public IReadOnlyList<string> TakeErrors()
    {
        var taken = new List<string>();
        while (errors.TryDequeue(out var line))
            taken.Add($"{NameOf(line.World)}: {line.Tag}: {line.Text}");
        return taken;
    }

    public void Dispose()
    {
        foreach (var client in clients)
            client.Dispose();
        Server.Dispose();
        Log.Written -= Collect;
        NetLog.Written -= Collect;
        FailOnErrors();
    }

    private PeerWorld<TManager> Make(string name, int seed)
    {
        var peer = new PeerWorld<TManager>(name, seed, Network, hasGraphics);
        peer.Do(() => prepare?.Invoke(peer));
        return peer;
    }

    private void Frame()
    {
        if (IsInRealTime)
            Thread.Sleep(TimeSpan.FromSeconds(FrameSeconds));
        Network.Now += FrameSeconds;
        Server.World.Frame(FrameSeconds);
        foreach (var client in clients.Where(static client => !client.IsStill).ToArray())
            client.World.Frame(FrameSeconds);
        if (!ExpectsErrors)
            FailOnErrors();
    }

    private void Collect(LogLine line)
    {
        if (line.Kind is LogKind.Error or LogKind.Exception)
            errors.Enqueue(line);
    }

    private void FailOnErrors()
    {
        if (!errors.IsEmpty)
            Assert.Fail(string.Join(Environment.NewLine, TakeErrors()));
    }

    private string NameOf(World? world) =>
        clients.Prepend(Server).FirstOrDefault(peer => peer?.World == world)?.Name ?? "no peer";
}
