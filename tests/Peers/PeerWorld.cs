namespace Vantrel.Peers;

/// <summary>One process of a game under test: its world and its network manager.</summary>
public sealed class PeerWorld<TManager> : IDisposable where TManager : NetGameManager, new()
{
    private const int PORT = 7770;

    private readonly Func<double> measure;

    internal PeerWorld(string name, int seed, MemoryNetwork network, bool hasGraphics)
    {
        Name = name;
        Folder = Path.Combine(Path.GetTempPath(), $"vantrel-test-{Guid.NewGuid():N}");
        World = new World { Folder = Folder, Random = new RandomStream(seed), HasGraphics = hasGraphics };
        using (World.Enter())
        {
            var holder = new SceneObject("Network");
            World.KeepAcrossScenes(holder);
            Manager = holder.Add<TManager>();
            var transports = holder.Add<MemoryTransportFactory>();
            transports.Network = network;
            (Manager.transportFactory, Manager.networkPort, Manager.maxConnections) = (transports, PORT, 100);
            measure = Manager.Server.Turns.Clock;
            MeasuresWork = false;
        }
    }

    public string Name { get; }

    public World World { get; }

    public TManager Manager { get; }

    /// <summary>A client's program stands still, as a slow machine's does while it loads a scene.</summary>
    public bool IsStill { get; set; }

    /// <summary>
    /// Whether a server shares out its time by how long its clients' requests really take. Otherwise they take none, so that
    /// a slow machine changes nothing.
    /// </summary>
    public bool MeasuresWork
    {
        set => Manager.Server.Turns.Clock = value ? measure : static () => 0;
    }

    /// <summary>Seconds that a server has worked, where a test decides how long something takes.</summary>
    public Func<double> WorkClock
    {
        set => (Manager.Server.Turns.Clock, Manager.Server.Turns.ProcessorClock) = (value, value);
    }

    private string Folder { get; }

    /// <summary>Runs test code with this peer's world as the current one.</summary>
    public void Do(Action action)
    {
        using (World.Enter())
            action();
    }

    public T Do<T>(Func<T> action)
    {
        using (World.Enter())
            return action();
    }

    /// <summary>On a server: instantiates a template and spawns it.</summary>
    /// <param name="set">Sets the copy's fields before it is spawned, as spawners do.</param>
    public T Spawn<T>(string template, long connectionId = -1, Action<T>? set = null) where T : NetBehaviour => Do(() =>
    {
        var copy = World.Instantiate(World.Asset<T>(template));
        set?.Invoke(copy);
        Manager.Assets.Spawn(copy.Identity, connectionId);
        return copy;
    });

    /// <summary>This peer's copy of another's object; fails the test when it has none.</summary>
    public T CopyOf<T>(T other) where T : NetBehaviour
    {
        Assert.That(Sees(other), $"{Name} has no copy of {other}.");
        Manager.Assets.TryGet<T>(other.ObjectId, out var copy);
        return copy!;
    }

    public bool Sees<T>(T other) where T : NetBehaviour => Manager.Assets.TryGet<T>(other.ObjectId, out _);

    /// <summary>On a server: what its clients have sent and what still waits is dropped.</summary>
    public void DropWaiting() => Manager.Server.Turns.Clear();

    /// <summary>As if its cable were cut: the others notice after some seconds.</summary>
    public void Vanish() => Manager.Client.Vanish();

    public void Dispose()
    {
        World.Dispose();
        if (Directory.Exists(Folder))
            Directory.Delete(Folder, recursive: true);
    }
}
