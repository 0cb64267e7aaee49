using System.Net;
using System.Net.Sockets;

namespace Vantrel.Networking.Tests.Transports;

public class BacklogTests
{
    /// <summary>
    /// The guest's datagrams pass a relay that stops once it has connected, so nothing more is acknowledged.
    /// </summary>
    [Test]
    public void APeerThatAcknowledgesNothingIsDropped([Values] bool withoutThreads)
    {
        using var world = new World();
        using var entry = world.Enter();
        using var relay = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        var (server, guest) = (MakeManager(), MakeManager());
        server.networkPort = 0;
        ((UdpTransportFactory)server.transportFactory!).listensWithoutThreads = withoutThreads;
        server.StartServer();
        guest.StartClient("127.0.0.1", ((IPEndPoint)relay.Client.LocalEndPoint!).Port);
        IPEndPoint? guestEnd = null;
        RealTime.Until(() => guest.Client.IsConnected && server.Server.ConnectionIds.Count == 1, seconds =>
        {
            world.Frame(seconds);
            while (relay.Available > 0)
            {
                IPEndPoint? from = null;
                byte[] datagram = relay.Receive(ref from);
                guestEnd ??= from;
                relay.Send(
                    datagram, from.Equals(guestEnd) ? new IPEndPoint(IPAddress.Loopback, server.Server.Port) : guestEnd);
            }
        });
        byte[] message = new byte[500_000];
        long sent = 0;
        RealTime.Until(() => server.Server.ConnectionIds.Count == 0, seconds =>
        {
            server.Server.Send(server.Server.ConnectionIds.Single(), 1, writer => writer.Bytes(message));
            Assert.That(sent += message.Length, Is.LessThan(2L * Peer.MAX_BACKLOG));
            world.Frame(seconds);
        });
    }

    private static NetManager MakeManager()
    {
        var manager = new SceneObject("Network").Add<NetManager>();
        var transports = manager.SceneObject.Add<UdpTransportFactory>();
        (transports.patience, manager.transportFactory) = (RealTime.LONGEST_WAIT, transports);
        return manager;
    }
}
