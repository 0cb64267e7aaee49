using System.Collections.Concurrent;

namespace Vantrel.Servers.Tests;

/// <summary>
/// Servers and clients of the multi-server mode in one process, each with a world of its own, stepped in turn. An error in
/// the log that the test doesn't expect fails the test.
/// </summary>
public sealed class Cluster : IDisposable
{
    public const double FRAME = 0.02;

    private readonly List<World> worlds = [];
    private readonly ConcurrentQueue<LogLine> log = new();
    private readonly MemoryNetwork network = new(1);
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("vantrel-servers");

    public Cluster(Links links = Links.Memory)
    {
        Kind = links;
        Log.Written += log.Enqueue;
        NetLog.Written += log.Enqueue;
    }

    public enum Links
    {
        Memory,
        Udp,
        WebSocket,
    }

    public Links Kind { get; }

    public string Folder => folder.FullName;

    public IEnumerable<string> Lines => log.Select(static line => line.Text);

    /// <summary>Error lines that contain it are expected.</summary>
    public string? ExpectedError { get; set; }

    public static T Do<T>(Component peer, Func<T> action)
    {
        using (peer.World.Enter())
            return action();
    }

    public static void Do(Component peer, Action action)
    {
        using (peer.World.Enter())
            action();
    }

    /// <param name="profile">Worlds with the same profile share their preferences.</param>
    public World AddWorld(string? profile = null, Keyring? keyring = null, bool hasGraphics = false)
    {
        string own = folder.CreateSubdirectory(profile ?? Guid.NewGuid().ToString()).FullName;
        worlds.Add(new World { Folder = own, Keyring = keyring, HasGraphics = hasGraphics });
        return worlds[^1];
    }

    /// <summary>A manager that isn't started yet, on any free port.</summary>
    public T Add<T>(World? world = null, Action<T>? set = null) where T : NetManager, new()
    {
        using ((world ?? AddWorld()).Enter())
        {
            var holder = new SceneObject(typeof(T).Name);
            holder.SetActive(false);
            var manager = holder.Add<T>();
            (manager.networkPort, manager.maxConnections) = (0, 100);
            Link(manager);
            set?.Invoke(manager);
            holder.SetActive(true);
            return manager;
        }
    }

    /// <summary>Gives a manager this cluster's kind of transport, with long timeouts for a busy machine.</summary>
    public void Link(NetManager manager)
    {
        TransportFactory factory = Kind switch
        {
            Links.Memory => manager.SceneObject.Add<MemoryTransportFactory>(),
            Links.Udp => manager.SceneObject.Add<UdpTransportFactory>(),
            _ => manager.SceneObject.Add<WebSocketTransportFactory>(),
        };
        (factory as MemoryTransportFactory)?.Network = network;
        (factory as SocketTransportFactory)?.patience = RealTime.LONGEST_WAIT;
        (manager.transportFactory, manager.useWebSocket) = (factory, Kind == Links.WebSocket);
        (manager as AppServerNetworkManager)?.centralTransportFactory = factory;
        (manager as MapNetworkManager)?.centralTransportFactory = factory;
    }

    public World AddGameWorld(bool hasGraphics = false)
    {
        var world = AddWorld(hasGraphics: hasGraphics);
        StandIns.Program.LoadGame(world);
        return world;
    }

    /// <param name="hasGameData">Needed for characters only.</param>
    public StandInCentralServer StartCentral(bool hasGameData = true, int port = 0)
    {
        var central = Add<StandInCentralServer>(hasGameData ? AddGameWorld() : null, central => central.networkPort = port);
        Do(central, central.StartServer);
        return central;
    }

    public T StartService<T>(int centralPort, World? world = null, Action<T>? set = null)
        where T : AppServerNetworkManager, new()
    {
        var service = Add(world, set);
        service.centralNetworkPort = centralPort;
        Do(service, service.StartServer);
        return service;
    }

    /// <summary>Returns when the central server lists it.</summary>
    public StandInMapServer StartMap(StandInCentralServer central, string mapId, bool hasGraphics = false)
    {
        var map = Add<StandInMapServer>(AddGameWorld(hasGraphics), map => map.centralNetworkPort = central.Server.Port);
        Do(map, () => map.StartMap(mapId));
        Until(() => central.AppServers.Any(server => server.extra == mapId));
        return map;
    }

    /// <summary>Removes a server as if its process had ended.</summary>
    public void End(World world)
    {
        worlds.Remove(world);
        world.Dispose();
    }

    public void Run(double seconds)
    {
        for (int i = 0; i < Math.Round(seconds / FRAME); i++)
            Frame(FRAME);
    }

    /// <summary>Waits in real time, which sockets, processes and scene loading need.</summary>
    public void Until(Func<bool> isSo) => RealTime.Until(isSo, seconds => Frame(Kind == Links.Memory ? FRAME : seconds));

    public void Dispose()
    {
        foreach (var world in worlds)
            world.Dispose();
        Log.Written -= log.Enqueue;
        NetLog.Written -= log.Enqueue;
        folder.Delete(recursive: true);
        var errors = log.Where(static line => line.Kind is LogKind.Error or LogKind.Exception)
            .Select(static line => line.Text);
        Assert.That(errors.Where(error => ExpectedError == null || !error.Contains(ExpectedError)), Is.Empty);
    }

    private void Frame(double seconds)
    {
        network.Now += seconds;
        foreach (var world in worlds.ToArray())
            world.Frame(seconds);
    }
}
