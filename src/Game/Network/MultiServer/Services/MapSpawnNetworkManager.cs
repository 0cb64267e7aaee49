using System.Collections.Concurrent;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using static Vantrel.MMO.MMOServerInstance;
using SpawnError = Vantrel.MMO.ResponseSpawnMapMessage.Error;

namespace Vantrel.MMO;

/// <summary>
/// Starts the map servers of its machine, each a process: one for every map it serves, started again when it ends, and one
/// for each instance that the central server asks for. All of them end with this service. Each is started and
/// awaited by a thread of its own, which only posts work to the main thread.
/// </summary>
public class MapSpawnNetworkManager : AppServerNetworkManager
{
    /// <summary>Milliseconds between two maps of the list, so that they don't all load at once.</summary>
    private const int SPAWN_INTERVAL = 100;

    /// <summary>The least seconds between two starts of one map, for programs that fail at once.</summary>
    private const double RESTART_INTERVAL = 1;

    /// <summary>The map server's program file; empty: this program's own.</summary>
    public string exePath = "./Build.exe";

    /// <summary>Lets the map servers open windows.</summary>
    public bool notSpawnInBatchMode;

    /// <summary>Of the first map server; the others follow. Taken ones are skipped.</summary>
    public int startPort = 8000;

    /// <summary>Empty: all maps of the game.</summary>
    public List<BaseMapInfo> spawningMaps = [];

    // Replace the settings above when the program runs with --editor.
    public bool isOverrideExePath;
    public string overrideExePath = "./Build.exe";
    public bool editorNotSpawnInBatchMode;

    /// <summary>Those that run or are being started.</summary>
    private readonly List<MapProcess> processes = [];
    private readonly ConcurrentQueue<Action> mainThreadActions = new();
    private readonly Queue<int> freePorts = new();

    /// <summary>Maps whose process has ended, with the real time from which it may start again.</summary>
    private readonly List<(string MapId, double Due)> restarts = [];
    private int portCounter = -1;
    private Routine? spawning;

    public override CentralServerPeerType PeerType => CentralServerPeerType.MapSpawnServer;

    public string ExePath => World.IsInsideEditor && isOverrideExePath ? overrideExePath : exePath;

    public bool NotSpawnInBatchMode => World.IsInsideEditor ? editorNotSpawnInBatchMode : notSpawnInBatchMode;

    /// <summary>Of the map servers that run.</summary>
    public IEnumerable<int> ProcessIds => processes.Select(static process => process.Id).Where(static id => id != 0);

    /// <summary>Starts those that don't run yet, one after the other.</summary>
    public void SpawnMaps(IReadOnlyList<BaseMapInfo> maps)
    {
        spawning?.Stop();
        spawning = World.Start(this, async () =>
        {
            foreach (string mapId in maps.Select(static map => map.Id).ToArray())
            {
                if (IsServed(mapId))
                    continue;
                SpawnMap(mapId, autoRestart: true);
                await World.Delay(SPAWN_INTERVAL, Clock.Real);
            }
        });
    }

    public void SpawnMap(RequestSpawnMapMessage message, Answer<ResponseSpawnMapMessage>? result, bool autoRestart) =>
        SpawnMap(message.mapId, autoRestart, message, result);

    /// <summary>A request is answered in a later frame, when the process has started or failed to.</summary>
    public void SpawnMap(
        string mapId, bool autoRestart,
        RequestSpawnMapMessage? request = null, Answer<ResponseSpawnMapMessage>? result = null)
    {
        if (ChoosePort() is not { } port)
        {
            NetLog.Error(this, $"No port from {startPort} on is free for a map server.");
            Respond(result, SpawnError.CannotExecute, request);
            if (autoRestart)
                restarts.Add((mapId, World.RealTime + RESTART_INTERVAL));
            return;
        }
        string file = ExePath.Length > 0 ? ExePath : ChildProcess.OwnFile;
        var arguments = MakeArguments(mapId, port, request);
        Report($"Starting process from: {file}");
        Report($"Starting process with args: {string.Join(' ', arguments.Select(ForLog))}");
        var process = new MapProcess(mapId, port, autoRestart, World.RealTime + RESTART_INTERVAL);
        process.Watch = new Thread(() => Watch(process, file, arguments, error => Respond(result, error, request)))
        {
            IsBackground = true,
        };
        try
        {
            process.Watch.Start();
            processes.Add(process);
        }
        catch (Exception fault) when (fault is OutOfMemoryException or ThreadStartException)
        {
            Respond(result, SpawnError.Unknow, request);
            Release(process);
            NetLog.Exception(this, fault);
        }
    }

    public void FreePort(int port) => freePorts.Enqueue(port);

    protected override void RegisterCentralMessages()
    {
        CentralAppServerRegister.onAppServerRegistered += OnAppServerRegistered;
        CentralAppServerRegister.HandleRequest<RequestSpawnMapMessage, ResponseSpawnMapMessage>(
            MMORequestTypes.REQUEST_SPAWN_MAP, HandleRequestSpawnMap);
    }

    protected override void OnStartServer()
    {
        portCounter = startPort;
        base.OnStartServer();
    }

    protected override void OnAfterFrame()
    {
        base.OnAfterFrame();
        if (CentralAppServerRegister.IsRegisteredToCentralServer)
            RestartDue();
        while (mainThreadActions.TryDequeue(out var action))
            action();
    }

    protected override void Clean()
    {
        base.Clean();
        spawning?.Stop();
        // Waits for starts that are under way, or their processes would outlive the service.
        foreach (var process in processes)
            process.Started.Task.Result?.Kill();
        // Then nothing of this run can be posted into the next one, and its ports are free.
        foreach (var process in processes)
            process.Watch.Join();
        mainThreadActions.Clear();
        processes.Clear();
        freePorts.Clear();
        restarts.Clear();
        portCounter = -1;
    }

    protected virtual void HandleRequestSpawnMap(
        long connectionId, RequestSpawnMapMessage request, Answer<ResponseSpawnMapMessage> result)
    {
        if (!CentralAppServerRegister.IsRegisteredToCentralServer)
            Respond(result, SpawnError.NotReady, null);
        else if (request.mapId.Length == 0)
            Respond(result, SpawnError.EmptySceneName, null);
        else if (!CanBeArgument(request.mapId) || !CanBeArgument(request.instanceId))
            Respond(result, SpawnError.CannotExecute, request);
        else
            SpawnMap(request, result, autoRestart: false);
    }

    private static void Respond(Answer<ResponseSpawnMapMessage>? result, SpawnError error, RequestSpawnMapMessage? request)
    {
        var response = new ResponseSpawnMapMessage
        {
            error = error,
            instanceId = request?.instanceId ?? "",
            requestId = request?.requestId ?? "",
        };
        result?.Invoke(error == SpawnError.None ? AckResponseCode.Success : AckResponseCode.Error, response);
    }

    /// <summary>A leading dash would read as an option, and a NUL would cut the argument short.</summary>
    private static bool CanBeArgument(string id) => !id.StartsWith('-') && !id.Contains('\0');

    private void OnAppServerRegistered(AckResponseCode responseCode)
    {
        if (responseCode != AckResponseCode.Success)
            return;
        if (spawningMaps.Count == 0)
            spawningMaps = [.. GameInstance.MapInfos.Values];
        SpawnMaps(spawningMaps);
    }

    /// <summary>First those of ended map servers, then new ones. Null when all are taken.</summary>
    private int? ChoosePort()
    {
        for (int released = freePorts.Count; released > 0 || portCounter <= IPEndPoint.MaxPort; released--)
        {
            int port = released > 0 ? freePorts.Dequeue() : portCounter++;
            if (CanListen(port))
                return port;
            FreePort(port);
        }
        return null;
    }

    /// <summary>Another program may have the port.</summary>
    private bool CanListen(int port)
    {
        using var socket = useWebSocket
            ? new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp)
            : new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        try
        {
            socket.Bind(new IPEndPoint(IPAddress.Any, port));
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    private bool IsServed(string mapId) =>
        processes.Exists(process => process.AutoRestart && process.MapId == mapId)
        || restarts.Exists(restart => restart.MapId == mapId);

    private List<string> MakeArguments(string mapId, int port, RequestSpawnMapMessage? request)
    {
        List<string> arguments = NotSpawnInBatchMode ? [] : [ARG_BATCH_MODE, ARG_NO_GRAPHICS];
        Add(CONFIG_MAP_ID, mapId);
        if (request != null)
        {
            Add(CONFIG_INSTANCE_ID, request.instanceId);
            Add(CONFIG_INSTANCE_POSITION_X, request.instanceWarpPosition.X);
            Add(CONFIG_INSTANCE_POSITION_Y, request.instanceWarpPosition.Y);
            Add(CONFIG_INSTANCE_POSITION_Z, request.instanceWarpPosition.Z);
            if (request.instanceWarpOverrideRotation)
                arguments.Add(Option(CONFIG_INSTANCE_OVERRIDE_ROTATION));
            Add(CONFIG_INSTANCE_ROTATION_X, request.instanceWarpRotation.X);
            Add(CONFIG_INSTANCE_ROTATION_Y, request.instanceWarpRotation.Y);
            Add(CONFIG_INSTANCE_ROTATION_Z, request.instanceWarpRotation.Z);
        }
        Add(CONFIG_CENTRAL_ADDRESS, centralNetworkAddress);
        Add(CONFIG_CENTRAL_PORT, centralNetworkPort);
        Add(CONFIG_MACHINE_ADDRESS, machineAddress);
        Add(CONFIG_MAP_PORT, port);
        arguments.Add(Option(CONFIG_START_MAP_SERVER));
        return arguments;

        void Add(string key, IConvertible value) =>
            arguments.AddRange(Option(key), value.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>On the process's own thread.</summary>
    private void Watch(MapProcess process, string file, List<string> arguments, Action<SpawnError> respond)
    {
        try
        {
            var child = ChildProcess.Start(file, arguments);
            process.Started.SetResult(child);
            mainThreadActions.Enqueue(() =>
            {
                process.Id = child.Id;
                Report($"Process started. Id: {process.Id}");
                respond(SpawnError.None);
            });
            child.End.Wait();
        }
        catch (Exception fault) when (!process.Started.Task.IsCompleted)
        {
            process.Started.SetResult(null);
            mainThreadActions.Enqueue(() =>
            {
                NetLog.Error(this, $"Tried to start a process at: '{file}' but it failed. Make sure that you have set "
                    + $"correct the 'exePath' in 'MapSpawnNetworkManager' component. {fault.Message}");
                respond(SpawnError.CannotExecute);
            });
        }
        mainThreadActions.Enqueue(() => Release(process));
    }

    private void Release(MapProcess process)
    {
        processes.Remove(process);
        FreePort(process.Port);
        if (process.AutoRestart)
            restarts.Add((process.MapId, process.RestartDue));
        if (process.Id != 0)
            Report($"Process spawn id: {process.Id} killed.");
    }

    private void RestartDue()
    {
        for (int i = 0; i < restarts.Count; i++)
        {
            var (mapId, due) = restarts[i];
            if (due > World.RealTime)
                continue;
            restarts.RemoveAt(i--);
            SpawnMap(mapId, autoRestart: true);
        }
    }

    private void Report(string text)
    {
        if (Logs(NetLogLevel.Info))
            NetLog.Info(this, text);
    }

    /// <summary>One start of a map server.</summary>
    private sealed record MapProcess(string MapId, int Port, bool AutoRestart, double RestartDue)
    {
        public Thread Watch { get; set; } = null!;

        /// <summary>Set by the watch thread; null when the program can't be started.</summary>
        public TaskCompletionSource<ChildProcess?> Started { get; } = new();

        /// <summary>0 until the main thread has processed the start.</summary>
        public int Id { get; set; }
    }
}
