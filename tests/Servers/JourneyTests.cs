/*
 * Plays one player's whole path through the servers, over UDP with separate processes and over
 * WebSockets within this one. Both tests share MakeJourney, which signs up, creates a character,
 * enters a map, travels to another and goes home, checking the client on the way. The first then
 * kills a map server and the central server and expects the rest to recover, reading the
 * processes' logs to follow them. The second adds another player and sends a whisper between two
 * map servers.
 */
using System.Diagnostics;
using System.Net.NetworkInformation;

namespace Vantrel.Servers.Tests;

/// <summary>From a new account into a map, on to another map server and back home, over real sockets.</summary>
public class JourneyTests
{
    /// <summary>
    /// What follows this text in a log line is the process id, which MapProcesses parses.
    /// </summary>
    private const string STARTED = "Process started. Id: ";

    [Test]
    [Platform("Linux")]
    public void ServicesInProcessesCarryAPlayerAndSurviveLostServers()
    {
        using var cluster = new Cluster(Cluster.Links.Udp);
        // The first port is the central server's, and the two maps get the next ones in the order
        // of the config: Candlewharf port + 1, Reedmoor port + 2.
        int port = FindFreePorts(3);
        string config = Path.Combine(cluster.Folder, "services.json");
        File.WriteAllText(config, """{ "spawnMaps": ["Candlewharf", "Reedmoor"], "chatPort": 0, "mapSpawnPort": 0 }""");
        using var central = StartCentral(port);
        using var services = new ServerProcess(
            ServerProcess.Game, "-batchmode", "--folder", cluster.Folder, "--config", config, "-centralPort", $"{port}",
            "-spawnStartPort", $"{port + 1}", "-spawnExePath", ServerProcess.StandIns);
        cluster.Until(() => ListsAll(central));

        var client = new AccountClient(cluster, port);
        string token = MakeJourney(client);
        // The logs of the processes and of the client must not show the login token or the
        // password.
        Assert.That(
            central.Lines.Concat(services.Lines).Concat(cluster.Lines),
            Has.None.Contains(token).And.None.Contains(AccountClient.PASSWORD));

        // The character stands on the second map, whose process comes back on its port.
        // The processes start on threads of their own, so their order in the log doesn't tell the map.
        int reedmoor = MapProcesses().Single(static id => File.ReadAllText($"/proc/{id}/cmdline").Contains("Reedmoor"));
        Process.GetProcessById(reedmoor).Kill();
        // The first registration on this port is from the original start, so the second one shows
        // that the map is back.
        cluster.Until(() => central.Count($"Registered MapServer at port {port + 2}") >= 2);
        client.Enter("Reedmoor");
        client.GoHome();

        // The services stay up while the central server is replaced on the same port. The new
        // process has a log of its own, so its four registrations are all new ones.
        central.Dispose();
        using var secondCentral = StartCentral(port);
        cluster.Until(() => ListsAll(secondCentral));
        services.AskToEnd();
        Assert.That(services.WaitForExit(), Is.Zero);
        // Losing the central server must not have started any map again, and the maps must end
        // with the service that started them.
        Assert.That(MapProcesses(), Has.Count.EqualTo(3), "two maps and one restart");
        cluster.Until(() => !MapProcesses().Any(ServerProcess.IsRunning));

        // The four are the chat service, the spawn service and two maps. Distinct keeps a repeated
        // registration from counting twice.
        static bool ListsAll(ServerProcess central) =>
            central.Lines.Where(static line => line.Contains("Registered")).Distinct().Count() == 4;

        // Read from the log, so processes that have ended stay in the list. That is why the count
        // after a restart is three.
        List<int> MapProcesses() =>
            [.. services.Lines.Where(line => line.Contains(STARTED)).Select(line => int.Parse(line.Split(STARTED)[1]))];
    }

    [Test]
    public void TheSameJourneyWorksOverWebSockets()
    {
        using var cluster = new Cluster(Cluster.Links.WebSocket);
        var central = cluster.StartCentral();
        var relay = cluster.StartService<ChatNetworkManager>(central.Server.Port);
        cluster.StartMap(central, "Candlewharf");
        cluster.StartMap(central, "Reedmoor");
        // Both map servers must be connected to the relay before a whisper can cross from one to
        // the other.
        cluster.Until(() => relay.Server.ConnectionIds.Count == 2);
        var ann = new AccountClient(cluster, central.Server.Port);
        MakeJourney(ann);

        var bob = new AccountClient(cluster, central.Server.Port);
        bob.SignUp("bob");
        bob.Create("Bob");
        bob.Enter("Candlewharf");
        ann.Enter("Reedmoor");
        // Players have entered a map four times by now: Ann twice on her journey, Bob once, and
        // Ann again. The whisper waits for as many lines, since its receiver is on the other
        // server.
        cluster.Until(() => cluster.Lines.Count(static line => line.StartsWith("Add map user")) == 4);
        ChatMessage? heard = null;
        var (annsGame, bobsGame) = (ann.Instance.MapNetworkManager, bob.Instance.MapNetworkManager);
        annsGame.onClientReceiveChat += message => heard = message;
        Cluster.Do(bobsGame, () => bobsGame.EnterChat(ChatChannel.Whisper, "Mind the moths", "Bob", "Ann"));
        cluster.Until(() => heard != null);
        Assert.That((heard?.sender, heard?.message), Is.EqualTo(("Bob", "Mind the moths")));
    }

    /// <returns>The token that was sent to the map servers.</returns>
    private static string MakeJourney(AccountClient client)
    {
        // Subscribed before the first map is entered, so the list checked at the end holds each
        // change of scene, and an extra one fails the test.
        var scenes = new List<string>();
        client.World.ActiveSceneChanged += () => scenes.Add(client.World.ActiveScene.Name);
        client.SignUp("ann");
        client.Create("Ann");
        client.Enter("Candlewharf");
        // Once in a map, the client has left the central server; GoHome has to log in again with
        // the token.
        Assert.That(client.Instance.IsConnectedToCentralServer(), Is.False);
        Assert.That(
            (client.Character!.CharacterName, client.Character.Id), Is.EqualTo(("Ann", client.Identity.CharacterId)));
        // Inactive objects are searched as well, so a hidden menu can't keep the text unnoticed.
        Assert.That(
            client.World.FindAll<UISceneGameplay>().Single().SceneObject
                .GetAllInChildren<UILanguageText>(includeInactive: true)
                .Select(static text => text.defaultText),
            Has.None.Contains("local network"));
        // Taken before travelling, to show at the end that coming home replaced it.
        string token = client.Identity.Token;
        client.Travel("Reedmoor");

        client.GoHome();
        Assert.That(scenes, Is.EqualTo(new[] { "Candlewharf", "Reedmoor", "AccountRoom" }));
        Assert.That(client.Dialog, Is.Null, "Nobody was kicked.");
        Assert.That(client.Identity.Token, Is.Not.Empty.And.Not.EqualTo(token), "The login is resumed with a new token.");
        return token;
    }

    private static ServerProcess StartCentral(int port) =>
        new(ServerProcess.StandIns, "-startCentralServer", "-centralPort", $"{port}");

    /// <summary>Consecutive ports, below the system's ephemeral range.</summary>
    private static int FindFreePorts(int count)
    {
        // UDP listeners are what matters, as the servers in processes use UDP.
        var taken = IPGlobalProperties.GetIPGlobalProperties().GetActiveUdpListeners().Select(static place => place.Port);
        // The process id spreads the starting points, so that test runs side by side tend to try
        // different ports. Id 1234 gives 21000 + 34 * 3 = 21102; if 21103 is taken, the result is
        // 21104. First throws when none of the 300 candidates fits.
        return Enumerable.Range(21000 + Environment.ProcessId % 200 * count, 300)
            .First(first => !Enumerable.Range(first, count).Intersect(taken).Any());
    }
}
