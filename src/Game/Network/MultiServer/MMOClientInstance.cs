namespace Vantrel.MMO;

/// <summary>
/// The client's hub of the multi-server mode. It talks to the central server until a character is selected, then to that
/// character's map server, and keeps the identity that it shows there. A request returns whether it was sent. Its callback
/// runs before the answer changes the identity.
/// </summary>
public class MMOClientInstance : Component
{
    [Authored] private CentralNetworkManager centralNetworkManager = null!;
    [Authored] private MapNetworkManager mapNetworkManager = null!;

    /// <summary>For both connections, in place of reliable UDP.</summary>
    [Authored] private bool useWebSocket;

    /// <summary>The central servers that the server list offers.</summary>
    [Authored] private List<MmoNetworkSetting> networkSettings = [];

    public event Action? onCentralClientConnected;
    public event Action<DisconnectInfo>? onCentralClientDisconnected;
    public event Action? onMapClientConnected;
    public event Action<DisconnectInfo>? onMapClientDisconnected;

    /// <summary>Null in a game without accounts.</summary>
    public static MMOClientInstance? Singleton => World.Current.Singleton<MMOClientInstance>();

    public static string SelectedCentralAddress { get => Data.CentralAddress; set => Data.CentralAddress = value; }

    public static int SelectedCentralPort { get => Data.CentralPort; set => Data.CentralPort = value; }

    public static string UserId { get => Data.UserId; set => Data.UserId = value; }

    public static string AccessToken { get => Data.AccessToken; set => Data.AccessToken = value; }

    public static string SelectCharacterId { get => Data.CharacterId; set => Data.CharacterId = value; }

    public CentralNetworkManager CentralNetworkManager => centralNetworkManager;

    public MapNetworkManager MapNetworkManager => mapNetworkManager;

    public bool UseWebSocket => useWebSocket;

    public IReadOnlyList<MmoNetworkSetting> NetworkSettings => networkSettings;

    private static ClientData Data => World.Current.Get<ClientData>();

    public void StartCentralClient() => centralNetworkManager.StartClient();

    public void StartCentralClient(string address, int port)
    {
        // The identity outlasts a lost connection, and another server must not be shown its token.
        if (SelectedCentralAddress.Length > 0 && (SelectedCentralAddress, SelectedCentralPort) != (address, port))
            ClearClientData();
        (SelectedCentralAddress, SelectedCentralPort) = (address, port);
        (centralNetworkManager.networkAddress, centralNetworkManager.networkPort) = (address, port);
        StartCentralClient();
    }

    public void StopCentralClient() => centralNetworkManager.StopClient();

    public bool IsConnectedToCentralServer() => centralNetworkManager.Client.IsConnected;

    public void StartMapClient(string sceneName, string address, int port)
    {
        mapNetworkManager.onlineScene = sceneName;
        mapNetworkManager.StartClient(address, port);
    }

    public void StopMapClient() => mapNetworkManager.StopClient();

    public void ClearClientData()
    {
        (SelectedCentralAddress, SelectedCentralPort) = ("", 0);
        UserId = AccessToken = SelectCharacterId = "";
    }

    public bool RequestUserLogin(string username, string password, ResponseHandler<ResponseUserLoginMessage>? callback) =>
        centralNetworkManager.RequestUserLogin(username, password, (code, response) =>
        {
            callback?.Invoke(code, response);
            (UserId, AccessToken) = code == AckResponseCode.Success ? (response!.userId, response.accessToken) : ("", "");
            SelectCharacterId = "";
        });

    public bool RequestUserRegister(
        string username, string password, ResponseHandler<ResponseUserRegisterMessage>? callback) =>
        centralNetworkManager.RequestUserRegister(username, password, callback);

    public bool RequestUserLogout(ResponseHandler<EmptyMessage>? callback) =>
        centralNetworkManager.RequestUserLogout((code, response) =>
        {
            callback?.Invoke(code, response);
            UserId = AccessToken = SelectCharacterId = "";
        });

    public bool RequestValidateAccessToken(
        string userId, string accessToken, ResponseHandler<ResponseValidateAccessTokenMessage>? callback) =>
        centralNetworkManager.RequestValidateAccessToken(userId, accessToken, (code, response) =>
        {
            callback?.Invoke(code, response);
            (UserId, AccessToken) = code == AckResponseCode.Success ? (response!.userId, response.accessToken) : ("", "");
        });

    public bool RequestCharacters(ResponseHandler<ResponseCharactersMessage>? callback) =>
        centralNetworkManager.RequestCharacters(callback);

    public bool RequestCreateCharacter(
        PlayerCharacterData characterData, ResponseHandler<ResponseCreateCharacterMessage>? callback) =>
        centralNetworkManager.RequestCreateCharacter(characterData, callback);

    public bool RequestDeleteCharacter(string characterId, ResponseHandler<ResponseDeleteCharacterMessage>? callback) =>
        centralNetworkManager.RequestDeleteCharacter(characterId, callback);

    /// <summary>A map client that the callback starts needs the id only when its scene has loaded.</summary>
    public bool RequestSelectCharacter(string characterId, ResponseHandler<ResponseSelectCharacterMessage>? callback) =>
        centralNetworkManager.RequestSelectCharacter(characterId, (code, response) =>
        {
            callback?.Invoke(code, response);
            SelectCharacterId = code == AckResponseCode.Success ? characterId : "";
        });

    protected override void OnCreate()
    {
        if (!World.ClaimSingleton(this))
            return;
        World.KeepAcrossScenes(SceneObject);
        centralNetworkManager.useWebSocket = mapNetworkManager.useWebSocket = useWebSocket;
    }

    protected override void OnActivated()
    {
        centralNetworkManager.onClientConnected += OnCentralConnected;
        centralNetworkManager.onClientDisconnected += OnCentralDisconnected;
        mapNetworkManager.onClientConnected += OnMapConnected;
        mapNetworkManager.onClientDisconnected += OnMapDisconnected;
    }

    protected override void OnDeactivated()
    {
        centralNetworkManager.onClientConnected -= OnCentralConnected;
        centralNetworkManager.onClientDisconnected -= OnCentralDisconnected;
        mapNetworkManager.onClientConnected -= OnMapConnected;
        mapNetworkManager.onClientDisconnected -= OnMapDisconnected;
    }

    private void OnCentralConnected() => onCentralClientConnected?.Invoke();

    private void OnCentralDisconnected(DisconnectInfo info) => onCentralClientDisconnected?.Invoke(info);

    private void OnMapConnected()
    {
        onMapClientConnected?.Invoke();
        StopCentralClient();
    }

    private void OnMapDisconnected(DisconnectInfo info) => onMapClientDisconnected?.Invoke(info);

    /// <summary>What the static properties hold, once for each world.</summary>
    private sealed class ClientData
    {
        public string CentralAddress { get; set; } = "";
        public int CentralPort { get; set; }
        public string UserId { get; set; } = "";
        public string AccessToken { get; set; } = "";
        public string CharacterId { get; set; } = "";
    }
}
