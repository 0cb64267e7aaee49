/*
 * Checks how a service registers with the central server: again after the connection is lost,
 * again when a request gets no answer, and with a refusal when its map already has a server. Each
 * test builds its own Cluster, starts a central server in it and lets time pass with Run or Until,
 * so the assertions depend on the seconds gone by. The last test drives a CentralAppServerRegister
 * by hand; the others use the one inside ChatNetworkManager.
 */
namespace Vantrel.Servers.Tests;

public class RegistrationTests
{
    /// <summary>
    /// The relay keeps looking where it found the first central server, so the one that replaces it
    /// must listen on the same port.
    /// </summary>
    private const int PORT = 6000;

    [Test]
    public void AServiceRegistersAgainAfterACountdownUnlessItWasStopped()
    {
        using var cluster = new Cluster();
        var central = cluster.StartCentral(hasGameData: false, PORT);
        var relay = cluster.StartService<ChatNetworkManager>(PORT, set: static relay => relay.machineAddress = "10.1.2.3");
        var register = relay.CentralAppServerRegister;
        cluster.Until(() => register.IsRegisteredToCentralServer);
        var listed = central.AppServers.Single();
        Assert.That(
            (listed.peerType, listed.networkAddress, listed.networkPort),
            Is.EqualTo((CentralServerPeerType.Chat, "10.1.2.3", relay.Server.Port)));

        cluster.End(central.World);
        // Attempts come every five seconds. At 2.5 the log has counted down to 3, the attempt at 5
        // fails, and the checks at 9.5 (2.5 + 3 + 4) and 10.5 enclose the one that succeeds.
        cluster.Run(2.5);
        Assert.That(register.IsRegisteredToCentralServer, Is.False);
        Assert.That(cluster.Lines.Last(), Is.EqualTo("[Chat] Reconnect to central in 3 seconds..."));
        // The first attempt, after five seconds, finds no server.
        cluster.Run(3);
        central = cluster.StartCentral(hasGameData: false, PORT);
        cluster.Run(4);
        Assert.That(register.IsRegisteredToCentralServer, Is.False);
        cluster.Run(1);
        Assert.That(register.IsRegisteredToCentralServer);

        cluster.End(central.World);
        cluster.Run(1);
        // The stop comes one second into the countdown. The 12 seconds that follow would hold two
        // more attempts if it still ran.
        Cluster.Do(relay, relay.StopServer);
        central = cluster.StartCentral(hasGameData: false, PORT);
        cluster.Run(12);
        Assert.That(central.Server.ConnectionIds, Is.Empty);
    }

    [Test]
    public void AServiceRegistersAgainWhenNoAnswerComes()
    {
        using var cluster = new Cluster();
        var central = cluster.StartCentral(hasGameData: false, PORT);
        // With requests expected under 50 and 51, the central server doesn't answer what the relay
        // sends under the usual ids.
        central.Server.EnableRequests(50, 51);
        var relay = cluster.StartService<ChatNetworkManager>(PORT);
        cluster.Run(1);
        // Too late for the first request, and the connection stands.
        central.Server.EnableRequests(MMOMessageTypes.REQUEST, MMOMessageTypes.RESPONSE);
        // At 29 seconds the relay still waits for its answer. By 37 it must have given up and
        // asked again.
        cluster.Run(28);
        Assert.That((relay.CentralAppServerRegister.IsRegisteredToCentralServer, central.Server.ConnectionIds.Count),
            Is.EqualTo((false, 1)));
        cluster.Run(8);
        Assert.That(relay.CentralAppServerRegister.IsRegisteredToCentralServer);
    }

    [Test]
    public void ASecondServerOfAMapIsRefusedAndAnInstanceOfItIsNot()
    {
        using var cluster = new Cluster();
        var central = cluster.StartCentral(hasGameData: false);
        Assert.That(Register(""), Is.EqualTo((AckResponseCode.Success, true)));
        Assert.That(Register(""), Is.EqualTo((AckResponseCode.Error, false)));
        Assert.That(Register("raid"), Is.EqualTo((AckResponseCode.Success, true)));
        // The refused server is absent, and an instance is listed by its instance id, not by its
        // map's name.
        Assert.That(
            central.AppServers.Select(static server => $"{server.peerType} {server.extra}"),
            Is.EqualTo(new[] { "MapServer Moor", "InstanceMapServer raid" }));

        (AckResponseCode?, bool) Register(string instanceId)
        {
            var map = cluster.Add<MapNetworkManager>();
            (map.MapInstanceId, map.centralNetworkPort) = (instanceId, central.Server.Port);
            map.SetMapInfo(new MapInfo { Name = "Moor" });
            var register = new CentralAppServerRegister(map.centralTransportFactory!, map);
            AckResponseCode? answer = null;
            register.onAppServerRegistered += code => answer = code;
            register.OnStartServer();
            cluster.Until(() =>
            {
                // The test makes this register itself, so it also has to call Update until the
                // callback has set the answer.
                Cluster.Do(map, register.Update);
                return answer != null;
            });
            return (answer, register.IsRegisteredToCentralServer);
        }
    }
}
