/*
 * Checks settings and start of the server programs, mostly inside the test process and once as a
 * real one. Start loads the game's content and then CONTENT, hands over a command line and perhaps
 * a services.json, loads the scene "InMemory" and waits until the map-spawn server runs or the
 * world has quit. It returns the server instance with the failure text, which is null after a good
 * start. Other tests build their worlds directly to look at web sockets, the spectator of a map
 * server and ConfigReader.
 */
namespace Vantrel.Servers.Tests;

/// <summary>How a server process reads its settings and starts.</summary>
public class StartTests
{
    /// <summary>
    /// The templates used here, such as Services and ServerGame, come from the game's content, so
    /// that has to be loaded first. InMemory serves Start; WebServices and WebAccounts only differ
    /// from their templates in useWebSocket.
    /// </summary>
    private const string CONTENT = """
        <content>
          <use template="Services" name="ServicesInMemory">
            <MemoryTransportFactory/>
            <ChatNetworkManager transportFactory="#" centralTransportFactory="#"/>
            <MapSpawnNetworkManager transportFactory="#" centralTransportFactory="#"/>
          </use>
          <use template="Services" name="WebServices"><MMOServerInstance useWebSocket="true"/></use>
          <use template="AccountNetwork" name="WebAccounts"><MMOClientInstance useWebSocket="true"/></use>
          <scene name="InMemory"><use template="ServerGame"/><use template="ServicesInMemory"/></scene>
        </content>
        """;

    [Test]
    public void TheCommandLineWinsOverTheFileAndThatOverTheScene()
    {
        using var cluster = new Cluster();
        var (instance, failure) = Start(
            cluster,
            """{ "centralPort": 1, "machineAddress": "a", "spawnMaps": ["TallowRing"], "notSpawnInBatchMode": true }""",
            "-centralPort 2 -spawnMaps Reedmoor|Candlewharf -startMapSpawnServer");
        var spawner = instance.MapSpawnNetworkManager;
        Assert.That(failure, Is.Null);
        // The port 2 comes from the command line, although the file says 1. The address and the
        // batch-mode flag are only in the file, and 6001 is in neither.
        Assert.That(
            (spawner.centralNetworkPort, spawner.machineAddress, spawner.networkPort, spawner.notSpawnInBatchMode),
            Is.EqualTo((2, "a", 6001, true)));
        // The command line's list replaces the file's and isn't joined to it: TallowRing is gone.
        Assert.That(spawner.spawningMaps.Select(static map => map.Id), Is.EqualTo(new[] { "Reedmoor", "Candlewharf" }));
        Assert.That((spawner.IsServer, instance.ChatNetworkManager.IsServer), Is.EqualTo((true, false)));
        Assert.That(instance.CacheLogGUI!.IsEnabled, Is.False, "without a window");

        var template = instance.World.Asset<MMOServerInstance>("WebServices");
        // A second instance must not survive, nor hand its useWebSocket to the managers that
        // already run.
        var second = Cluster.Do(instance, () => instance.World.Instantiate(template));
        cluster.Run(0.1);
        Assert.That((second.IsAlive(), spawner.useWebSocket, spawner.IsServer), Is.EqualTo((false, false, true)));
    }

    /// <summary>
    /// Each message names the option or file at fault. The chat port may be 0 but the central port
    /// may not. With no start option both servers start, so a chat server on 6001 takes the
    /// map-spawn server's port. Names in the file are case-sensitive, and a syntax error is
    /// reported with its line, here the second. Null stands for a file that doesn't exist.
    /// </summary>
    [TestCase("{}", "-chatPort high", "-chatPort needs a number from 0 to 65535.")]
    [TestCase("{}", "-centralPort 70000", "-centralPort needs a number from 1 to 65535.")]
    [TestCase("{}", "-spawnMaps Reedmoor|Atlantis", "spawnMaps: there is no map \"Atlantis\".")]
    [TestCase("{}", "-chatPort 6001", "Port 6001 is taken. Choose another one with -mapSpawnPort.")]
    [TestCase("""{ "chatPort": 1.5 }""", "", "services.json: \"chatPort\" needs a number")]
    [TestCase("""{ "chatport": 1 }""", "", "services.json: there is no setting \"chatport\".")]
    [TestCase("""{ "startChatServer": true, "startDatabaseServer": true }""", "", "startDatabaseServer: this program")]
    [TestCase("{\n chatPort }", "", "services.json(2): this is no JSON object")]
    [TestCase(null, "", "services.json can't be read")]
    public void ABadSettingIsReportedWithItsName(string? config, string arguments, string message)
    {
        // Only the case of the shared port has a message with this text, but it is set for all of
        // them.
        using var cluster = new Cluster { ExpectedError = "is taken" };
        var (instance, failure) = Start(cluster, config, arguments);
        Assert.That(failure, Does.Contain(message));
        Assert.That(instance.World.HasQuit);
    }

    [Test]
    public void TheProgramTakesAMapServersCommandLineAndSaysThatItHasNone()
    {
        using var cluster = new Cluster();
        // The position has a value that begins with a minus sign. It must be read as a value, so
        // that the only complaint is about startMapServer.
        string[] options = "-batchmode -nographics -mapId Reedmoor -instancePositionX -2 -startMapServer".Split(' ');
        using var program = new ServerProcess(ServerProcess.Game, ["--folder", cluster.Folder, .. options]);
        Assert.That(program.WaitForExit(), Is.EqualTo(1));
        // Output arrives on other threads, and a wait with a time limit can return before the last
        // lines are in, so this polls for the line.
        cluster.Until(() => program.Count("startMapServer: this program has no such server") == 1);
    }

    [Test]
    public void WebSocketsAreChosenForAllManagersAtOnce()
    {
        using var cluster = new Cluster();
        var world = cluster.AddGameWorld();
        world.ReadContent(CONTENT);
        // Both entries last to the end of the method. They are disposed in reverse order, the
        // client's first, and the cluster after them.
        using var entry = world.Enter();
        var instance = world.Instantiate(world.Asset<MMOServerInstance>("WebServices"));
        TransportFactory?[] factories =
        [
            instance.ChatNetworkManager.centralTransportFactory,
            instance.MapSpawnNetworkManager.centralTransportFactory,
            instance.MapNetworkManager.centralTransportFactory,
        ];
        Assert.That(factories, Is.All.InstanceOf<WebSocketTransportFactory>());

        var clientWorld = cluster.AddGameWorld();
        clientWorld.ReadContent(CONTENT);
        using var clientEntry = clientWorld.Enter();
        var client = clientWorld.Instantiate(clientWorld.Asset<MMOClientInstance>("WebAccounts"));
        // The first client stays the singleton, and the second is dead as soon as Instantiate
        // returns, without any time passing.
        var second = clientWorld.Instantiate(clientWorld.Asset<MMOClientInstance>("AccountNetwork"));
        Assert.That((MMOClientInstance.Singleton, second.IsAlive()), Is.EqualTo((client, false)));
        Assert.That(client.CentralNetworkManager.useWebSocket && client.MapNetworkManager.useWebSocket);
    }

    [Test]
    public void AMapServerWithAWindowHasASpectator()
    {
        using var cluster = new Cluster();
        var map = cluster.StartMap(cluster.StartCentral(hasGameData: false), "Candlewharf", hasGraphics: true);
        cluster.Run(1);
        // Single also checks that there is exactly one such character. It stands within one unit
        // of the map's start position, and its camera, three to nine units away, is the one that
        // renders.
        var walker = map.World.FindAll<ServerCharacter>().Single();
        Assert.That(Vector3.Distance(walker.Transform.Position, map.CurrentMapInfo!.StartPosition), Is.LessThan(1));
        Assert.That(Cluster.Do(map, () => map.World.Rendering.MainCamera), Is.SameAs(walker.controlCamera));
        Assert.That(Vector3.Distance(walker.controlCamera!.Transform.Position, walker.Transform.Position), Is.InRange(3, 9));
    }

    [Test]
    public void ConfigReaderKeepsDefaultsAndCutsLargeNumbers()
    {
        string[] args = ["-port", "many", "-x", "-1.5", "-last"];
        // The two failures differ. "many" is there but is no number, which gives 0 and not the
        // default 5; "-last" has no value after it, which does give the default.
        Assert.That((ConfigReader.ReadArgs(args, "-port", out int port, 5), port), Is.EqualTo((false, 0)));
        Assert.That((ConfigReader.ReadArgs(args, "-last", out int last, 5), last), Is.EqualTo((false, 5)));
        Assert.That((ConfigReader.ReadArgs(args, "-x", out float x), x), Is.EqualTo((true, -1.5f)));
        Assert.That((ConfigReader.ReadArgs(null, "-x", out string text, "d"), text), Is.EqualTo((false, "d")));
        // This is 4294967303. Read as an int it keeps its low 32 bits, which are 7, and still
        // counts as found.
        var config = new Dictionary<string, object> { ["big"] = (1L << 32) + 7 };
        Assert.That((ConfigReader.ReadConfigs(config, "big", out int big), big), Is.EqualTo((true, 7)));
    }

    private static (MMOServerInstance Instance, string? Failure) Start(Cluster cluster, string? config, string arguments)
    {
        var world = cluster.AddWorld();
        world.LoadContent(GameContent.Folder);
        world.ReadContent(CONTENT);
        // The scene creates the server that reads these settings, so they must be in place before
        // LoadScene.
        var commandLine = world.Get<ServerCommandLine>();
        commandLine.Arguments = arguments.Split(' ');
        commandLine.ConfigFile = Path.Combine(cluster.Folder, "services.json");
        if (config != null)
            File.WriteAllText(commandLine.ConfigFile, config);
        using (world.Enter())
            world.LoadScene("InMemory");
        // A start that leaves out the map-spawn server and doesn't quit would never meet this
        // condition, so the arguments must include that server or cause a failure.
        cluster.Until(() => world.HasQuit || world.Singleton<MMOServerInstance>()?.MapSpawnNetworkManager.IsServer == true);
        return (world.Singleton<MMOServerInstance>()!, commandLine.Failure);
    }
}
