/*
 * Picks the central or the map role from the command line, loads the game content into a World,
 * and starts that server inside the entered world. LoadGame has to come before StartCentral or
 * StartMap, as both work with the data it loads. Once a server has started, Main keeps stepping
 * frames and doesn't return; a missing role or a failed start ends the process with code 1.
 */
using System.Diagnostics;
using static Vantrel.MMO.MMOServerInstance;

namespace Vantrel.StandIns;

/// <summary>
/// Runs a stand-in as a process, with the options of a real server: "-startCentralServer", or the command line that the
/// map-spawn service gives a map server. Nothing is persisted.
/// </summary>
public static class Program
{
    /// <summary>A world with the game data loaded, and no scene.</summary>
    public static void LoadGame(World world)
    {
        world.LoadContent(World.FindContentFolder());
        using (world.Enter())
            world.Instantiate(world.Asset<GameInstance>("ServerGame")).DoNotLoadHomeScene = true;
        world.Frame(0);
    }

    private static int Main(string[] args)
    {
        // If both role options are given, the central one wins.
        bool isCentral = ConfigReader.IsArgsProvided(args, Option(CONFIG_START_CENTRAL_SERVER));
        if (!isCentral && !ConfigReader.IsArgsProvided(args, Option(CONFIG_START_MAP_SERVER)))
        {
            Console.Error.WriteLine("Start with -startCentralServer, or with -startMapServer -mapId MAP -mapPort PORT.");
            return 1;
        }
        Log.Written += Print;
        NetLog.Written += Print;
        using var world = new World();
        LoadGame(world);
        using (world.Enter())
        {
            if (!(isCentral ? StartCentral(args) : StartMap(args)))
                return 1;
        }
        // Each frame gets the time by which the world lags behind the stopwatch, so late wake-ups
        // don't add up: at 2.02 s elapsed and a RealTime of 2.00, it gets 0.02. The sleep is whole
        // milliseconds, such as 16 at 60 frames per second.
        for (var watch = Stopwatch.StartNew(); ; Thread.Sleep(1000 / world.FrameRate))
            world.Frame(watch.Elapsed.TotalSeconds - world.RealTime);
    }

    private static bool StartCentral(string[] args)
    {
        var central = new SceneObject("Central").Add<StandInCentralServer>();
        ConfigReader.ReadArgs(args, Option(CONFIG_CENTRAL_PORT), out central.networkPort, 6000);
        return central.StartServer();
    }

    private static bool StartMap(string[] args)
    {
        ConfigReader.ReadArgs(args, Option(CONFIG_MAP_ID), out string mapId);
        ConfigReader.ReadArgs(args, Option(CONFIG_INSTANCE_ID), out string instanceId);
        var map = new SceneObject(mapId).Add<StandInMapServer>();
        map.MapInstanceId = instanceId;
        // The field's current value is also the fallback, so an option that is left out keeps the
        // component's own default.
        ConfigReader.ReadArgs(
            args, Option(CONFIG_CENTRAL_ADDRESS), out map.centralNetworkAddress, map.centralNetworkAddress);
        ConfigReader.ReadArgs(args, Option(CONFIG_CENTRAL_PORT), out map.centralNetworkPort, map.centralNetworkPort);
        ConfigReader.ReadArgs(args, Option(CONFIG_MACHINE_ADDRESS), out map.machineAddress, map.machineAddress);
        ConfigReader.ReadArgs(args, Option(CONFIG_MAP_PORT), out map.networkPort, 6002);
        return map.StartMap(mapId);
    }

    private static void Print(LogLine line) => Console.WriteLine($"{line.Kind}: [{line.Tag}] {line.Text}");
}
