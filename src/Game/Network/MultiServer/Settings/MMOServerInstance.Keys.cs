namespace Vantrel.MMO;

// The settings of a server process. Each is a key of the configuration file and, behind a dash, a command-line option.
public partial class MMOServerInstance
{
    public const string CONFIG_DATABASE_OPTION_INDEX = "databaseOptionIndex";
    public const string CONFIG_CENTRAL_ADDRESS = "centralAddress";
    public const string CONFIG_CENTRAL_PORT = "centralPort";
    public const string CONFIG_CENTRAL_MAX_CONNECTIONS = "centralMaxConnections";
    public const string CONFIG_MACHINE_ADDRESS = "machineAddress";
    public const string CONFIG_MAP_SPAWN_PORT = "mapSpawnPort";
    public const string CONFIG_MAP_SPAWN_MAX_CONNECTIONS = "mapSpawnMaxConnections";
    public const string CONFIG_SPAWN_EXE_PATH = "spawnExePath";
    public const string CONFIG_NOT_SPAWN_IN_BATCH_MODE = "notSpawnInBatchMode";
    public const string CONFIG_SPAWN_START_PORT = "spawnStartPort";
    public const string CONFIG_SPAWN_MAPS = "spawnMaps";
    public const string CONFIG_MAP_PORT = "mapPort";
    public const string CONFIG_MAP_MAX_CONNECTIONS = "mapMaxConnections";
    public const string CONFIG_MAP_ID = "mapId";
    public const string CONFIG_INSTANCE_ID = "instanceId";
    public const string CONFIG_INSTANCE_POSITION_X = "instancePositionX";
    public const string CONFIG_INSTANCE_POSITION_Y = "instancePositionY";
    public const string CONFIG_INSTANCE_POSITION_Z = "instancePositionZ";
    public const string CONFIG_INSTANCE_OVERRIDE_ROTATION = "instanceOverrideRotation";
    public const string CONFIG_INSTANCE_ROTATION_X = "instanceRotationX";
    public const string CONFIG_INSTANCE_ROTATION_Y = "instanceRotationY";
    public const string CONFIG_INSTANCE_ROTATION_Z = "instanceRotationZ";
    public const string CONFIG_CHAT_PORT = "chatPort";
    public const string CONFIG_CHAT_MAX_CONNECTIONS = "chatMaxConnections";
    public const string CONFIG_DATABASE_MANAGER_ADDRESS = "databaseManagerAddress";
    public const string CONFIG_DATABASE_MANAGER_PORT = "databaseManagerPort";
    public const string CONFIG_START_CENTRAL_SERVER = "startCentralServer";
    public const string CONFIG_START_MAP_SPAWN_SERVER = "startMapSpawnServer";
    public const string CONFIG_START_MAP_SERVER = "startMapServer";
    public const string CONFIG_START_CHAT_SERVER = "startChatServer";
    public const string CONFIG_START_DATABASE_SERVER = "startDatabaseServer";

    // Either one starts the program without a window.
    public const string ARG_BATCH_MODE = "-batchmode";
    public const string ARG_NO_GRAPHICS = "-nographics";

    /// <summary>On the command line they stand alone.</summary>
    public static IReadOnlyList<string> FlagKeys { get; } =
    [
        CONFIG_NOT_SPAWN_IN_BATCH_MODE, CONFIG_INSTANCE_OVERRIDE_ROTATION, CONFIG_START_CENTRAL_SERVER,
        CONFIG_START_MAP_SPAWN_SERVER, CONFIG_START_MAP_SERVER, CONFIG_START_CHAT_SERVER, CONFIG_START_DATABASE_SERVER,
    ];

    /// <summary>On the command line a value follows them.</summary>
    public static IReadOnlyList<string> ValueKeys { get; } =
    [
        CONFIG_DATABASE_OPTION_INDEX, CONFIG_CENTRAL_ADDRESS, CONFIG_CENTRAL_PORT, CONFIG_CENTRAL_MAX_CONNECTIONS,
        CONFIG_MACHINE_ADDRESS, CONFIG_MAP_SPAWN_PORT, CONFIG_MAP_SPAWN_MAX_CONNECTIONS, CONFIG_SPAWN_EXE_PATH,
        CONFIG_SPAWN_START_PORT, CONFIG_SPAWN_MAPS, CONFIG_MAP_PORT, CONFIG_MAP_MAX_CONNECTIONS, CONFIG_MAP_ID,
        CONFIG_INSTANCE_ID, CONFIG_INSTANCE_POSITION_X, CONFIG_INSTANCE_POSITION_Y, CONFIG_INSTANCE_POSITION_Z,
        CONFIG_INSTANCE_ROTATION_X, CONFIG_INSTANCE_ROTATION_Y, CONFIG_INSTANCE_ROTATION_Z, CONFIG_CHAT_PORT,
        CONFIG_CHAT_MAX_CONNECTIONS, CONFIG_DATABASE_MANAGER_ADDRESS, CONFIG_DATABASE_MANAGER_PORT,
    ];

    public static string Option(string key) => "-" + key;
}
