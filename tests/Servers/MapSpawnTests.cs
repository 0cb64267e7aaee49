/*
 * Checks when the map spawner starts programs, with which arguments and ports, and when it refuses
 * or tries again. The program is a shell script that writes its arguments to a file named after
 * its process id, so CommandLines can pair the spawner's process ids with what they were given.
 * The servers talk over the in-memory network, while the scripts are real processes; the tests
 * therefore run frames for the servers and wait in real time for the scripts. Starts counts
 * attempts from the log, including failed ones.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Runtime.Versioning;
using Error = Vantrel.MMO.ResponseSpawnMapMessage.Error;

namespace Vantrel.Servers.Tests;

/// <summary>The map servers are scripts that record their arguments and wait.</summary>
[Platform("Linux")]
[SupportedOSPlatform("linux")]
public class MapSpawnTests
{
    private const int PORT = 6000;
    /// <summary>
    /// Ends before the port, which each test appends. It repeats PORT as text, so the two change
    /// together.
    /// </summary>
    private const string TAIL = "-centralAddress 127.0.0.1 -centralPort 6000 -machineAddress 127.0.0.1 -mapPort";

    private Cluster cluster = null!;
    private StandInCentralServer central = null!;
    private MapSpawnNetworkManager spawner = null!;

    private int Starts => CountLines("Starting process from: ");

    [SetUp]
    public void Start()
    {
        cluster = new Cluster();
        string script = Path.Combine(cluster.Folder, "map");
        // The arguments go to a temporary file that is then renamed, so a file that exists is
        // complete. With exec, sleep keeps the script's process id, the one in the file's name.
        File.WriteAllText(script, "#!/bin/sh\necho \"$@\" > \"$0.new$$\"\nmv \"$0.new$$\" \"$0.$$\"\nexec sleep 600\n");
        File.SetUnixFileMode(script, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        central = cluster.StartCentral(hasGameData: false, PORT);
        spawner = cluster.StartService<MapSpawnNetworkManager>(PORT);
        // Set after StartServer but before any frame has run, so the spawner hasn't started a map
        // yet.
        spawner.exePath = script;
        spawner.spawningMaps = [new MapInfo { Name = "Town" }, new MapInfo { Name = "Moor" }];
    }

    [TearDown]
    public void End() => cluster.Dispose();

    [Test]
    public void EachMapRunsOnceThroughCrashesReconnectionsAndRestarts()
    {
        cluster.Until(() => Starts > 0);
        Assert.That(Starts, Is.EqualTo(1), "They start one after the other.");
        cluster.Run(2);
        // Ports are handed out upwards from 8000 in the order of the maps.
        string town = $"-batchmode -nographics -mapId Town {TAIL} 8000 -startMapServer";
        string moor = $"-batchmode -nographics -mapId Moor {TAIL} 8001 -startMapServer";
        Assert.That(CommandLines(), Is.EqualTo(new[] { town, moor }));

        // One exits while the central server is down: it is restarted once, after the next registration.
        cluster.End(central.World);
        // Gives the spawner a few frames without the central server before the crash.
        cluster.Run(0.1);
        Kill(spawner.ProcessIds.First());
        cluster.Run(2);
        Assert.That(CommandLines(), Is.EqualTo(new[] { moor }));
        cluster.StartCentral(hasGameData: false, PORT);
        cluster.Run(8);
        // The list is oldest first, so the restarted Town now comes last. It has port 8000 again.
        Assert.That(CommandLines(), Is.EqualTo(new[] { moor, town }));

        int[] earlier = [.. spawner.ProcessIds];
        Cluster.Do(spawner, spawner.StopServer);
        Cluster.Do(spawner, spawner.StartServer);
        // No frame has run since StopServer, so it must have ended the processes itself.
        Assert.That(earlier.Where(ServerProcess.IsRunning), Is.Empty);
        cluster.Run(3);
        Assert.That(CommandLines(), Is.EqualTo(new[] { town, moor }));
        // Two first starts, one restart after the crash and two after the service was started
        // again.
        Assert.That(Starts, Is.EqualTo(2 + 1 + 2));
    }

    [Test]
    public void AnInstanceGetsItsPlaceOnTheCommandLineAndIsNotRestarted()
    {
        // Leaves "-batchmode -nographics" off the command line that is expected below.
        spawner.notSpawnInBatchMode = true;
        cluster.Run(1);
        var (code, response) = Request(new RequestSpawnMapMessage
        {
            mapId = "Town",
            instanceId = "a; b",
            requestId = "r1",
            instanceWarpPosition = new(1.5f, 0, -2),
            instanceWarpOverrideRotation = true,
            instanceWarpRotation = new(0, 90, 0),
        });
        Assert.That((code, response.instanceId, response.requestId), Is.EqualTo((AckResponseCode.Success, "a; b", "r1")));
        // The two maps hold ports 8000 and 8001, so the instance gets 8002. Numbers are written
        // with a point, and the override is a flag without a value.
        Assert.That(CommandLines()[^1], Is.EqualTo(
            "-mapId Town -instanceId a; b -instancePositionX 1.5 -instancePositionY 0 -instancePositionZ -2 "
            + "-instanceOverrideRotation -instanceRotationX 0 -instanceRotationY 90 -instanceRotationZ 0 "
            + $"{TAIL} 8002 -startMapServer"));
        Kill(spawner.ProcessIds.Last());
        cluster.Run(3);
        Assert.That(Starts, Is.EqualTo(3));
    }

    /// <summary>
    /// A map or instance name that looks like an option is refused, since the started program would
    /// find it among its own arguments.
    /// </summary>
    [TestCase("", "raid", true, ExpectedResult = Error.EmptySceneName)]
    [TestCase("-startCentralServer", "raid", true, ExpectedResult = Error.CannotExecute)]
    [TestCase("Town", "-mapPort", true, ExpectedResult = Error.CannotExecute)]
    [TestCase("Town", "raid", false, ExpectedResult = Error.NotReady)]
    public Error ARefusedRequestStartsNothing(string mapId, string instanceId, bool isRegistered)
    {
        cluster.Run(1);
        // Changed on the spawner's side only: the central server still lists it, so the request
        // arrives and is answered.
        spawner.CentralAppServerRegister.IsRegisteredToCentralServer = isRegistered;
        var (code, response) = Request(new RequestSpawnMapMessage { mapId = mapId, instanceId = instanceId });
        Assert.That((code, Starts), Is.EqualTo((AckResponseCode.Error, 2)));
        return response.error;
    }

    [Test]
    public void PortsOfOtherProgramsAndThoseAboveTheLastAreNotHandedOut()
    {
        // Binding to port 0 makes the system pick a free port, which this socket then holds during
        // the test.
        using var other = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        other.Bind(new IPEndPoint(IPAddress.Any, 0));
        int taken = ((IPEndPoint)other.LocalEndPoint!).Port;
        // The space after the number keeps a longer port with the same first digits from matching.
        Assert.That(StartFrom(taken), Has.Length.EqualTo(2).And.None.Contains($"-mapPort {taken} "));

        cluster.ExpectedError = "No port from 65535 on is free";
        // The first map takes the last port there is; the second finds none and logs the expected
        // error.
        Assert.That(StartFrom(65535).Single(), Does.Contain("-mapPort 65535 "));

        string[] StartFrom(int port)
        {
            Cluster.Do(spawner, () =>
            {
                spawner.StopServer();
                spawner.startPort = port;
                spawner.StartServer();
            });
            cluster.Run(1);
            return CommandLines();
        }
    }

    [TestCase("./missing")]
    [TestCase("./missing.dll")]
    public void AProgramThatCannotStartIsTriedOnceASecond(string file)
    {
        (spawner.exePath, cluster.ExpectedError) = (file, $"Tried to start a process at: '{file}'");
        cluster.Until(() => Starts > 0);
        double first = spawner.World.RealTime;
        // Two maps tried twice make four starts, so the fifth is a third try. With tries at 0, 1
        // and 2 seconds it comes about 2 seconds after the first; 1.9 leaves room for the frames.
        cluster.Until(() => Starts > 2 * 2);
        Assert.That(spawner.World.RealTime - first, Is.GreaterThan(1.9), "before the third try of either map");
        Assert.That(Request(new RequestSpawnMapMessage { mapId = "Town" }).Response.error, Is.EqualTo(Error.CannotExecute));
    }

    /// <summary>
    /// Sends the request from the central server and runs frames until the answer is in. Single
    /// requires that the spawner is the one server registered there.
    /// </summary>
    private (AckResponseCode Code, ResponseSpawnMapMessage Response) Request(RequestSpawnMapMessage request)
    {
        (AckResponseCode, ResponseSpawnMapMessage)? answer = null;
        central.Server.HandleResponse<ResponseSpawnMapMessage>(
            MMORequestTypes.REQUEST_SPAWN_MAP, (code, response) => answer = (code, response!));
        central.RequestSpawnMap(central.AppServers.Single().connectionId, request);
        cluster.Until(() => answer != null);
        return answer!.Value;
    }

    private void Kill(int id)
    {
        Process.GetProcessById(id).Kill();
        // The spawner notices the exit while frames run, so its list is current when this returns.
        cluster.Until(() => !spawner.ProcessIds.Contains(id));
    }

    private int CountLines(string text) => cluster.Lines.Count(line => line.Contains(text));

    /// <summary>The command lines of the running map servers, oldest first.</summary>
    private string[] CommandLines()
    {
        // Waits until each attempt has reported a started process, so it suits only tests in which
        // the attempts succeed.
        cluster.Until(() => CountLines("Process started.") == Starts);
        string[] files = [.. spawner.ProcessIds.Select(id => Path.Combine(cluster.Folder, $"map.{id}"))];
        // Runs no frames: the scripts write their files on their own, and the spawner's list stays
        // as it was read.
        RealTime.Until(() => files.All(File.Exists), static _ => { });
        return [.. files.Select(static file => File.ReadAllText(file).Trim())];
    }
}
