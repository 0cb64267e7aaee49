using System.Security.Cryptography;
using System.Text;
using static Vantrel.MMO.MMORequestTypes;

namespace Vantrel.MMO;

/// <summary>
/// A client's connection to the central server, which holds accounts, characters and the directory of app servers. That
/// server is another program (docs/servers.md). Each request returns whether it was sent; only then its callback runs.
/// </summary>
public class CentralNetworkManager : NetManager
{
    /// <summary>Seconds that a map-spawn service has to answer; 0 waits for ever.</summary>
    public long mapSpawnDuration;

    // The rules of a central server that derives from this class.
    public int minUsernameLength = 2;
    public int maxUsernameLength = 24;
    public int minPasswordLength = 2;
    public int minCharacterNameLength = 2;
    public int maxCharacterNameLength = 16;

    public event Action? onClientConnected;

    /// <summary>Also raised when connecting fails, and after a local stop.</summary>
    public event Action<DisconnectInfo>? onClientDisconnected;

    /// <summary>The digest decoded as UTF-8, not as hexadecimal digits: that is what central servers compare.</summary>
    public static string GetAppServerRegisterHash(CentralServerPeerType peerType, int time) =>
        Encoding.UTF8.GetString(MD5.HashData(Encoding.UTF8.GetBytes(FormattableString.Invariant($"{peerType}{time}"))));

    public bool RequestUserLogin(string username, string password, ResponseHandler<ResponseUserLoginMessage>? callback) =>
        Client.SendRequest(
            REQUEST_USER_LOGIN, new RequestUserLoginMessage { username = username, password = password }, callback);

    public bool RequestUserRegister(
        string username, string password, ResponseHandler<ResponseUserRegisterMessage>? callback) =>
        Client.SendRequest(
            REQUEST_USER_REGISTER, new RequestUserRegisterMessage { username = username, password = password }, callback);

    public bool RequestUserLogout(ResponseHandler<EmptyMessage>? callback) =>
        Client.SendRequest(REQUEST_USER_LOGOUT, new EmptyMessage(), callback);

    public bool RequestValidateAccessToken(
        string userId, string accessToken, ResponseHandler<ResponseValidateAccessTokenMessage>? callback) =>
        Client.SendRequest(
            REQUEST_VALIDATE_ACCESS_TOKEN,
            new RequestValidateAccessTokenMessage { userId = userId, accessToken = accessToken },
            callback);

    public bool RequestCharacters(ResponseHandler<ResponseCharactersMessage>? callback) =>
        Client.SendRequest(REQUEST_CHARACTERS, new EmptyMessage(), callback);

    /// <summary>Only the player's choices are sent: the central server makes the record.</summary>
    public bool RequestCreateCharacter(
        PlayerCharacterData characterData, ResponseHandler<ResponseCreateCharacterMessage>? callback)
    {
        var request = new RequestCreateCharacterMessage
        {
            characterName = characterData.CharacterName,
            entityId = characterData.EntityId,
            dataId = characterData.DataId,
            factionId = characterData.FactionId,
        };
        return Client.SendRequest(
            REQUEST_CREATE_CHARACTER, request, callback,
            extra: writer => SerializeCreateCharacterExtra(characterData, writer));
    }

    public bool RequestDeleteCharacter(string characterId, ResponseHandler<ResponseDeleteCharacterMessage>? callback) =>
        Client.SendRequest(
            REQUEST_DELETE_CHARACTER, new RequestDeleteCharacterMessage { characterId = characterId }, callback);

    public bool RequestSelectCharacter(string characterId, ResponseHandler<ResponseSelectCharacterMessage>? callback) =>
        Client.SendRequest(
            REQUEST_SELECT_CHARACTER, new RequestSelectCharacterMessage { characterId = characterId }, callback);

    // Responses to the following requests go to a handler registered with HandleResponse.

    public bool RequestAppServerRegister(CentralServerPeerInfo peerInfo) =>
        Client.SendRequest<ResponseAppServerRegisterMessage>(
            REQUEST_APP_SERVER_REGISTER, new RequestAppServerRegisterMessage { peerInfo = peerInfo });

    public bool RequestAppServerAddress(CentralServerPeerType peerType, string extra) =>
        Client.SendRequest<ResponseAppServerAddressMessage>(
            REQUEST_APP_SERVER_ADDRESS, new RequestAppServerAddressMessage { peerType = peerType, extra = extra });

    /// <summary>From a central server to the map-spawn service on that connection.</summary>
    public bool RequestSpawnMap(
        long connectionId, string sceneName, string instanceId,
        Vector3 instanceWarpPosition, bool instanceWarpOverrideRotation, Vector3 instanceWarpRotation) =>
        RequestSpawnMap(connectionId, new RequestSpawnMapMessage
        {
            mapId = sceneName,
            instanceId = instanceId,
            instanceWarpPosition = instanceWarpPosition,
            instanceWarpOverrideRotation = instanceWarpOverrideRotation,
            instanceWarpRotation = instanceWarpRotation,
        });

    public bool RequestSpawnMap(long connectionId, RequestSpawnMapMessage message) =>
        Server.SendRequest<ResponseSpawnMapMessage>(
            connectionId, REQUEST_SPAWN_MAP, message, seconds: int.CreateSaturating(mapSpawnDuration));

    protected virtual void SerializeCreateCharacterExtra(PlayerCharacterData characterData, ByteWriter writer) =>
        DevExtUtils.InvokeInstanceDevExtMethods(this, "SerializeCreateCharacterExtra", characterData, writer);

    protected override void RegisterClientMessages()
    {
        DevExtUtils.InvokeInstanceDevExtMethods(this, "RegisterClientMessages");
        base.RegisterClientMessages();
        Client.EnableRequests(MMOMessageTypes.REQUEST, MMOMessageTypes.RESPONSE);
    }

    protected override void RegisterServerMessages()
    {
        base.RegisterServerMessages();
        Server.EnableRequests(MMOMessageTypes.REQUEST, MMOMessageTypes.RESPONSE);
    }

    protected override void OnStartClient(NetClient client)
    {
        DevExtUtils.InvokeInstanceDevExtMethods(this, "OnStartClient", client);
        base.OnStartClient(client);
    }

    protected override void OnStopClient()
    {
        if (!IsServer)
            Clean();
        base.OnStopClient();
    }

    protected override void OnClientConnected()
    {
        base.OnClientConnected();
        onClientConnected?.Invoke();
    }

    protected override void OnClientDisconnected(DisconnectInfo info)
    {
        base.OnClientDisconnected(info);
        onClientDisconnected?.Invoke(info);
    }

    protected virtual void Clean() => DevExtUtils.InvokeInstanceDevExtMethods(this, "Clean");
}
