using System.Diagnostics;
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
        using var probe = new UdpClient(0, AddressFamily.InterNetwork);
        int port = ((IPEndPoint)probe.Client.LocalEndPoint!).Port;
        probe.Dispose();
        LanDiscovery Make(ushort key)
        {
            var discovery = new SceneObject("Discovery").Add<LanDiscovery>();
            (discovery.broadcastPort, discovery.broadcastKey, discovery.Targets) = (port, key, [IPAddress.Loopback]);
            return discovery;
        }

        var (host, guest, stranger) = (Make(4711), Make(4711), Make(4712));
        string? found = null;
        guest.Found += (_, text) => found = text;
        stranger.Found += (_, _) => Assert.Fail("Another key was answered.");
        host.AdvertisedText = "{\"id\":\"a\"}";
        host.StartAdvertising();
        host.StartAdvertising();
        stranger.StartSearching();
        guest.StartSearching();
        for (var watch = Stopwatch.StartNew(); found == null && watch.Elapsed.TotalSeconds < 10; Thread.Yield())
            world.Frame(0.01);
        Assert.That(found, Is.EqualTo(host.AdvertisedText));
    }
}
