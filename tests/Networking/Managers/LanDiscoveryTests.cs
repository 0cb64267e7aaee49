/*
 * Checks LAN discovery over real UDP sockets on the loopback address: a host component advertises
 * a text, a searcher with the same key receives it, and foreign datagrams neither break nor stall
 * the host. Both tests enter a World, build their components through Make and drive frames until
 * the answer is in. StartAdvertising has to come first, because the host asks for port 0 and the
 * others read the real port from broadcastPort afterwards.
 */
using System.Net;
using System.Net.Sockets;

namespace Vantrel.Networking.Tests.Managers;

public class LanDiscoveryTests
{
    [Test]
    public void SearchingFindsAHostOnTheSameMachineWithTheSameKey()
    {
        using var world = new World();
        using var entry = world.Enter();
        var host = Make(4711, port: 0);
        host.AdvertisedText = "{\"id\":\"a\"}";
        host.StartAdvertising();
        // A repeated start must leave the host answering on the port that is read next.
        host.StartAdvertising();
        var (guest, stranger) = (Make(4711, host.broadcastPort), Make(4712, host.broadcastPort));
        string? found = null;
        guest.Found += (_, text) => found = text;
        stranger.Found += (_, _) => Assert.Fail("Another key was answered.");
        // Garbage, some of it with the right key, must not disturb the host.
        using var vandal = new UdpClient();
        foreach (byte[] garbage in (byte[][])[[], [0x67], [0x67, 0x12, 0xFF, 0xFF, 0xFF, 0x7F], new byte[60_000]])
            vandal.Send(garbage, new IPEndPoint(IPAddress.Loopback, host.broadcastPort));
        stranger.StartSearching();
        guest.StartSearching();
        RealTime.Until(() => found != null, world.Frame);
        Assert.That(found, Is.EqualTo(host.AdvertisedText));
    }

    /// <summary>A search waits behind what others send, which may never end.</summary>
    [Test]
    public void ForeignDatagramsHoldUpNoFrame()
    {
        using var world = new World();
        using var entry = world.Enter();
        var host = Make(4711, port: 0);
        host.StartAdvertising();
        using var sender = new UdpClient(0, AddressFamily.InterNetwork);
        for (int i = 0; i < 150; i++)
            sender.Send([1], new IPEndPoint(IPAddress.Loopback, host.broadcastPort));
        // The bare key counts as a search. It queues behind 150 one-byte datagrams, so a frame
        // that emptied the queue would answer it at once and fail the check below.
        sender.Send(BitConverter.GetBytes(host.broadcastKey), new IPEndPoint(IPAddress.Loopback, host.broadcastPort));
        world.Frame(0.1);
        Assert.That(sender.Available, Is.Zero, "the rest waits for the next frame");
        RealTime.Until(() => sender.Available > 0, world.Frame);
    }

    private static LanDiscovery Make(ushort key, int port)
    {
        var discovery = new SceneObject("Discovery").Add<LanDiscovery>();
        (discovery.broadcastPort, discovery.broadcastKey, discovery.Targets) = (port, key, [IPAddress.Loopback]);
        return discovery;
    }
}
