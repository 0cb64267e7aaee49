/*
 * Follows managers through start, stop, drop, refusal and restart, mostly by the lines that a
 * Diarist notes in its Diary. A PeerGroup runs a server or host and its guests; Do acts on one
 * peer, and Run or Until lets time pass so that messages reach the others. Where a stop is checked
 * line by line, the diary is cleared first, so that it holds nothing of the start. Restarts are
 * also made from inside hooks and message handlers, while the old session is still being taken
 * down.
 */
namespace Vantrel.Networking.Tests.Managers;

public class ManagerLifeTests
{
    [Test]
    public void AHostsHooksRunInOrder()
    {
        using var game = new PeerGroup<Diarist>(isHost: true);
        var host = game.Server.Manager;
        Assert.That(string.Join(", ", host.Diary), Is.EqualTo(
            "server messages, start server, client messages, start client, peer, connected, "
            + "server scene , client scene , ready Ann"));
        host.Diary.Clear();
        // The local client has to be taken down before the server it plays on, and the host's own
        // hook comes last.
        game.Server.Do(host.StopHost);
        Assert.That(string.Join(", ", host.Diary), Is.EqualTo(
            "disconnected Stopped, stop client True, stop server False, stop host"));
        Assert.That((host.IsServer, host.IsClient, host.Players.Count), Is.EqualTo((false, false, 0)));
    }

    [Test]
    public void AGuestGetsTheDisconnectReason()
    {
        using var game = new PeerGroup<Diarist>(clients: 3);
        var (server, guests) = (game.Server.Manager, game.Clients.Select(client => client.Manager).ToArray());
        foreach (var guest in guests)
            guest.Diary.Clear();
        server.Diary.Clear();
        // The first id is taken for that of guests[0], since the reasons expected below stand in
        // the order of the guests.
        long dropped = server.Server.ConnectionIds.First();
        game.Server.Do(() => server.Server.Drop(dropped));
        game.Clients[1].Do(guests[1].StopClient);
        // Both departures must have reached the other side before the server stops, or the server
        // couldn't note guest 1 as RemoteClosed.
        game.Run(0.5);
        game.Server.Do(server.StopServer);
        game.Run(0.5);
        Assert.That(guests.Select(guest => guest.Diary[0]), Is.EqualTo(
            new[] { "disconnected Dropped", "disconnected Stopped", "disconnected RemoteClosed" }));
        Assert.That(guests.Select(guest => guest.Diary[^1]), Is.All.EqualTo("stop client False"));
        // The last guest goes with the server, without an event of its own.
        Assert.That(server.Diary, Is.EqualTo(new[] { "peer gone Dropped", "peer gone RemoteClosed", "stop server False" }));
    }

    /// <summary>A game that warps or reconnects does so inside the hook, while the stop is still under way.</summary>
    [Test]
    public void AStopAndANewStartWorkInsideEveryHook(
        [Values("disconnected Dropped", "stop client False")] string hook)
    {
        using var game = new PeerGroup<Diarist>(clients: 1);
        var (server, guest) = (game.Server.Manager, game.Clients[0].Manager);
        long first = server.Players.Single().ConnectionId;
        guest.Diary.Clear();
        guest.OnLine = line =>
        {
            if (line == hook)
                Assert.That(guest.StartClient());
        };
        game.Server.Do(() => server.Server.Drop(first));
        game.Until(() => server.Players.Any(player => player.IsReady && player.ConnectionId != first), "it is back");
        Assert.That(server.Players.Single().ConnectionId, Is.GreaterThan(first), "connection ids aren't reused");
        // The same order is expected for both hooks: even a start made in "disconnected Dropped"
        // begins its own hooks only after "stop client False" has closed the old session.
        Assert.That(string.Join(", ", guest.Diary), Is.EqualTo(
            "disconnected Dropped, stop client False, client messages, start client, connected, client scene "));
    }

    [Test]
    public void AServerMayRestartInsideAHandler()
    {
        using var game = new PeerGroup<Diarist>(clients: 1, isHost: true);
        var host = game.Server.Manager;
        bool isRestarted = false;
        // The handler closes the very server that is delivering its message, then starts it again
        // within the same call.
        host.Server.Handle(100, (_, _) =>
        {
            host.StopHost();
            isRestarted = host.StartHost();
        });
        game.Clients[0].Do(() => game.Clients[0].Manager.Client.Send(100, default(EmptyMessage)));
        // Only the host's own player can be ready here, as the guest lost its connection with the
        // stop and isn't started again until the next step.
        game.Until(() => isRestarted && host.Players.Any(player => player.IsReady), "the host plays again");
        game.Clients[0].Do(() => game.Clients[0].Manager.StartClient());
        game.Until(() => host.Players.Count(player => player.IsReady) == 2, "the guest is back");
    }

    [Test]
    public void GuestsComeBackOverRealSocketsToo([Values] bool useWebSocket)
    {
        // The lambda captures this variable, not its value. The host is prepared while it is 0 and
        // gets a free port; the guest, added later, is prepared with the port stored below.
        int port = 0;
        using var game = new PeerGroup<Diarist>(isHost: true, prepare: peer =>
        {
            SocketTransportFactory transports = useWebSocket
                ? new SceneObject("Sockets").Add<WebSocketTransportFactory>()
                : new SceneObject("Sockets").Add<UdpTransportFactory>();
            transports.patience = RealTime.LONGEST_WAIT;
            peer.Manager.transportFactory = transports;
            (peer.Manager.networkAddress, peer.Manager.networkPort) = ("127.0.0.1", port);
        });
        var host = game.Server.Manager;
        // Stored in networkPort as well, so that the restarted host listens where the guest looks
        // for it.
        port = host.networkPort = host.Server.Port;
        (game.FrameSeconds, game.IsInRealTime) = (0.001, true);
        var guest = game.AddClient().Manager;
        game.Until(() => host.Players.Count(player => player.IsReady) == 2, "the guest is in");
        // A failed attempt ends in another "disconnected" line, so the guest keeps trying until
        // the host listens again.
        guest.OnLine = line =>
        {
            if (line.StartsWith("disconnected"))
                guest.StartClient();
        };
        game.Server.Do(() =>
        {
            host.StopHost();
            host.StartHost();
        });
        game.Until(() => host.Players.Count(player => player.IsReady) == 2, "it is back");
    }

    [Test]
    public void GuestsAreRefusedForAWrongVersionOrAFullServer()
    {
        using var game = new PeerGroup<Diarist>(isHost: true);
        // The host's own player takes one of the two places, so "second" fills the server and
        // "third" is one too many. The refused old guest takes none.
        game.Server.Manager.maxConnections = 2;
        // Not started yet, since Release must differ before the client connects.
        var old = game.AddClient(isStarted: false);
        old.Manager.Release = 3;
        old.Do(() => old.Manager.StartClient());
        game.Run(0.5);
        var (second, third) = (game.AddClient(), game.AddClient());
        game.Run(0.5);
        // "disconnected" contains "connected" too, so this finds the first outcome of either kind.
        Assert.That(
            new[] { old, second, third }
                .Select(guest => guest.Manager.Diary.FirstOrDefault(line => line.Contains("connected"))),
            Is.EqualTo(new[] { "disconnected InvalidProtocol", "connected", "disconnected Rejected" }));
    }
}
