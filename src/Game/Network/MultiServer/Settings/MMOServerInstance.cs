namespace Vantrel.MMO;

/// <summary>
/// The managers of a server process and its settings. It must come before the managers on their object: they choose their
/// transports when they are created.
/// </summary>
public partial class MMOServerInstance : Component
{
    // Which servers start when neither the configuration nor the command line names any.
    public bool startCentralOnAwake;
    public bool startMapSpawnOnAwake;
    public bool startChatOnAwake;
    public bool startDatabaseOnAwake;
    public bool startMapOnAwake;

    /// <summary>Of a map server that starts with the process.</summary>
    public BaseMapInfo? startingMap;
    public int databaseOptionIndex;

    [Authored] private CentralNetworkManager centralNetworkManager = null!;
    [Authored] private MapSpawnNetworkManager mapSpawnNetworkManager = null!;
    [Authored] private MapNetworkManager mapNetworkManager = null!;
    [Authored] private ChatNetworkManager chatNetworkManager = null!;
    [Authored] private DatabaseNetworkManager? databaseNetworkManager;

    /// <summary>For all managers, in place of reliable UDP.</summary>
    [Authored] private bool useWebSocket;

    public static MMOServerInstance? Singleton => World.Current.Singleton<MMOServerInstance>();

    public CentralNetworkManager CentralNetworkManager => centralNetworkManager;

    public MapSpawnNetworkManager MapSpawnNetworkManager => mapSpawnNetworkManager;

    public MapNetworkManager MapNetworkManager => mapNetworkManager;

    public ChatNetworkManager ChatNetworkManager => chatNetworkManager;

    public DatabaseNetworkManager? DatabaseNetworkManager => databaseNetworkManager;

    public bool UseWebSocket => useWebSocket;

    public LogGUI? CacheLogGUI => field ??= SceneObject.Get<LogGUI>();

    protected override void OnCreate()
    {
        if (!World.ClaimSingleton(this))
            return;
        World.KeepAcrossScenes(SceneObject);
        centralNetworkManager.useWebSocket = mapSpawnNetworkManager.useWebSocket = useWebSocket;
        mapNetworkManager.useWebSocket = chatNetworkManager.useWebSocket = useWebSocket;
        CacheLogGUI?.IsEnabled = false;
    }
}
