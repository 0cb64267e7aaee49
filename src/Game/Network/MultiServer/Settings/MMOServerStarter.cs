using System.Text.Json;
using static Vantrel.MMO.MMOServerInstance;

namespace Vantrel.MMO;

/// <summary>
/// Starts the chat relay and the map-spawn service of the <see cref="MMOServerInstance"/> beside it when the game data is
/// loaded. The command line wins over the configuration file, and that over the scene.
/// </summary>
public sealed class MMOServerStarter : Component
{
    private const int HIGHEST_PORT = 65535;

    private Dictionary<string, object> config = [];

    private ServerCommandLine CommandLine => World.Get<ServerCommandLine>();

    private string[] Args => CommandLine.Arguments;

    protected override void OnCreate()
    {
        GameInstance.Singleton.DoNotLoadHomeScene = true;
        GameInstance.Singleton.onGameDataLoaded += TryStart;
    }

    private static object ToValue(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.String => element.GetString()!,
        JsonValueKind.Number when element.TryGetInt64(out long number) => number,
        JsonValueKind.True or JsonValueKind.False => element.GetBoolean(),
        JsonValueKind.Array => element.EnumerateArray().Select(ToValue).ToList(),
        _ => element,
    };

    private static Dictionary<string, object> ReadFile(string file)
    {
        try
        {
            var values = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllText(file)) ?? [];
            if (values.Keys.Except(FlagKeys).Except(ValueKeys).FirstOrDefault() is { } unknown)
                throw new ArgumentException($"{file}: there is no setting \"{unknown}\".");
            return values.ToDictionary(static entry => entry.Key, static entry => ToValue(entry.Value));
        }
        catch (JsonException fault)
        {
            throw new ArgumentException($"{file}({fault.LineNumber + 1}): this is no JSON object of settings.");
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            throw new ArgumentException($"{file} can't be read: {fault.Message}");
        }
    }

    private static void Listen(AppServerNetworkManager service, string portKey)
    {
        if (!service.StartServer())
            throw new ArgumentException($"Port {service.networkPort} is taken. Choose another one with {Option(portKey)}.");
    }

    private void TryStart()
    {
        try
        {
            if (CommandLine.ConfigFile is { } file)
                config = ReadFile(file);
            Start(SceneObject.Get<MMOServerInstance>()!);
        }
        catch (ArgumentException fault)
        {
            CommandLine.Failure = fault.Message;
            World.Quit();
        }
    }

    private void Start(MMOServerInstance instance)
    {
        (string Key, bool OnAwake)[] servers =
        [
            (CONFIG_START_CENTRAL_SERVER, instance.startCentralOnAwake),
            (CONFIG_START_MAP_SERVER, instance.startMapOnAwake),
            (CONFIG_START_DATABASE_SERVER, instance.startDatabaseOnAwake),
            (CONFIG_START_CHAT_SERVER, instance.startChatOnAwake),
            (CONFIG_START_MAP_SPAWN_SERVER, instance.startMapSpawnOnAwake),
        ];
        bool isAnyNamed = servers.Any(server => ReadFlag(server.Key, false));
        var wanted = servers.Where(server => ReadFlag(server.Key, server.OnAwake && !isAnyNamed))
            .Select(static server => server.Key).ToList();
        if (wanted.Count == 0)
            throw new ArgumentException("The settings start no server.");
        if (wanted[0] is not (CONFIG_START_CHAT_SERVER or CONFIG_START_MAP_SPAWN_SERVER))
        {
            throw new ArgumentException(
                $"{wanted[0]}: this program has no such server, only the chat relay and the map-spawn service.");
        }

        Configure(instance.ChatNetworkManager, CONFIG_CHAT_PORT, CONFIG_CHAT_MAX_CONNECTIONS);
        Configure(instance.MapSpawnNetworkManager, CONFIG_MAP_SPAWN_PORT, CONFIG_MAP_SPAWN_MAX_CONNECTIONS);
        ConfigureSpawning(instance.MapSpawnNetworkManager);
        instance.CacheLogGUI?.IsEnabled = World.HasGraphics;
        if (wanted.Contains(CONFIG_START_CHAT_SERVER))
            Listen(instance.ChatNetworkManager, CONFIG_CHAT_PORT);
        if (wanted.Contains(CONFIG_START_MAP_SPAWN_SERVER))
            Listen(instance.MapSpawnNetworkManager, CONFIG_MAP_SPAWN_PORT);
    }

    private void Configure(AppServerNetworkManager service, string portKey, string maxConnectionsKey)
    {
        service.centralNetworkAddress = ReadText(CONFIG_CENTRAL_ADDRESS, service.centralNetworkAddress);
        service.centralNetworkPort = ReadNumber(CONFIG_CENTRAL_PORT, service.centralNetworkPort, 1, HIGHEST_PORT);
        service.machineAddress = ReadText(CONFIG_MACHINE_ADDRESS, service.machineAddress);
        // Port 0 takes any free one, which the central server is told.
        service.networkPort = ReadNumber(portKey, service.networkPort, 0, HIGHEST_PORT);
        service.maxConnections = ReadNumber(maxConnectionsKey, service.maxConnections, 1, int.MaxValue);
    }

    private void ConfigureSpawning(MapSpawnNetworkManager spawner)
    {
        spawner.exePath = ReadText(CONFIG_SPAWN_EXE_PATH, spawner.exePath);
        spawner.notSpawnInBatchMode = ReadFlag(CONFIG_NOT_SPAWN_IN_BATCH_MODE, spawner.notSpawnInBatchMode);
        spawner.startPort = ReadNumber(CONFIG_SPAWN_START_PORT, spawner.startPort, 1, HIGHEST_PORT);

        const string key = CONFIG_SPAWN_MAPS;
        var mapIds = spawner.spawningMaps.ConvertAll(static map => map.Id);
        CheckFile(key, ConfigReader.ReadConfigs(config, key, out mapIds, mapIds), "a list of maps");
        CheckArgs(key, ConfigReader.ReadArgs(Args, Option(key), out mapIds, mapIds), "maps, joined by \"|\"");
        spawner.spawningMaps = mapIds.ConvertAll(static mapId => GameInstance.MapInfos.GetValueOrDefault(mapId)
            ?? throw new ArgumentException(
                $"{key}: there is no map \"{mapId}\". Known: {string.Join(", ", GameInstance.GetGameMapIds())}."));
    }

    private bool ReadFlag(string key, bool value)
    {
        CheckFile(key, ConfigReader.ReadConfigs(config, key, out value, value), "true or false");
        return value || ConfigReader.IsArgsProvided(Args, Option(key));
    }

    private string ReadText(string key, string value)
    {
        CheckFile(key, ConfigReader.ReadConfigs(config, key, out value, value), "a text");
        CheckArgs(key, ConfigReader.ReadArgs(Args, Option(key), out value, value), "a value");
        return value;
    }

    private int ReadNumber(string key, int value, int least, int most)
    {
        string wanted = $"a number from {least} to {most}";
        CheckFile(key, ConfigReader.ReadConfigs(config, key, out value, value) && IsInRange(), wanted);
        CheckArgs(key, ConfigReader.ReadArgs(Args, Option(key), out value, value) && IsInRange(), wanted);
        return value;

        bool IsInRange() => value >= least && value <= most;
    }

    private void CheckFile(string key, bool isRead, string wanted)
    {
        if (!isRead && config.ContainsKey(key))
            throw new ArgumentException($"{CommandLine.ConfigFile}: \"{key}\" needs {wanted}.");
    }

    private void CheckArgs(string key, bool isRead, string wanted)
    {
        if (!isRead && ConfigReader.IsArgsProvided(Args, Option(key)))
            throw new ArgumentException($"{Option(key)} needs {wanted}.");
    }
}
