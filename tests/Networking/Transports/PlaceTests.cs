using System.Net;
using System.Net.Sockets;

namespace Vantrel.Networking.Tests.Transports;

public class PlaceTests
{
    /// <summary>
    /// A guest repeats its request until it is answered. Here the copies come from many ports, as fast as they can.
    /// </summary>
    [Test]
    public void ARepeatedRequestTakesNoPlaceForGood()
    {
        using var world = new World();
        using var entry = world.Enter();
        byte[] request = CatchRequest();
        var server = MakeManager();
        (server.networkPort, server.maxConnections) = (0, 10_000);
        server.StartServer();
        int port = server.Server.Port;
        var accepted = new HashSet<long>();
        var flood = Task.Run(() =>
        {
            for (int i = 0; i < 500; i++)
            {
                using var vandal = new UdpClient("127.0.0.1", port);
                for (int copy = 0; copy < 100; copy++)
                    vandal.Send(request);
            }
        });
        RealTime.Until(() => flood.IsCompleted && server.Server.ConnectionIds.Count == 0, seconds =>
        {
            world.Frame(seconds);
            accepted.UnionWith(server.Server.ConnectionIds);
        });
        Assert.That(accepted, Is.Not.Empty);

        server.maxConnections = 1;
        var guest = MakeManager();
        guest.StartClient("127.0.0.1", port);
        RealTime.Until(() => guest.Client.IsConnected || !guest.IsClient, world.Frame);
        Assert.That(guest.Client.IsConnected, "the only place is free");
    }

    private static byte[] CatchRequest()
    {
        using var relay = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        var guest = MakeManager();
        guest.StartClient("127.0.0.1", ((IPEndPoint)relay.Client.LocalEndPoint!).Port);
        RealTime.Until(() => relay.Available > 0, World.Current.Frame);
        guest.StopClient();
        IPEndPoint? from = null;
        return relay.Receive(ref from);
    }

    private static NetManager MakeManager()
    {
        var manager = new SceneObject("Network").Add<NetManager>();
        var transports = manager.SceneObject.Add<UdpTransportFactory>();
        (transports.patience, manager.transportFactory) = (1, transports);
        return manager;
    }
}
