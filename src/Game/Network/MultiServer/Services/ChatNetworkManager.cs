using static Vantrel.MMO.MMOMessageTypes;
using UpdateType = Vantrel.MMO.UpdateUserCharacterMessage.UpdateType;

namespace Vantrel.MMO;

/// <summary>
/// Joins the map servers, each of which knows only its own players. As a server it relays chat, user lists and changes of
/// parties and guilds among them; as a client it is a map server's connection to that relay. Every peer counts as a map
/// server, so the port belongs on a private network.
/// </summary>
public class ChatNetworkManager : AppServerNetworkManager
{
    private readonly Dictionary<string, MapUser> mapUsersById = [];
    private readonly Dictionary<string, MapUser> mapUsersByName = [];

    /// <summary>On a map server: who gets what is relayed.</summary>
    private MapNetworkManager? mapNetworkManager;

    public override CentralServerPeerType PeerType => CentralServerPeerType.Chat;

    public bool StartClient(MapNetworkManager mapNetworkManager, string networkAddress, int networkPort)
    {
        // Assigned after starting: a start inside the disconnect event first finishes the stop, whose Clean clears the
        // field.
        bool isStarted = StartClient(networkAddress, networkPort);
        this.mapNetworkManager = mapNetworkManager;
        return isStarted;
    }

    public void UpdateMapUser(long connectionId, UpdateType updateType, SocialCharacterData userData) =>
        Server.Send(connectionId, UPDATE_MAP_USER, new UpdateUserCharacterMessage { type = updateType, data = userData });

    public void UpdateMapUser(UpdateType updateType, SocialCharacterData userData, long exceptConnectionId) =>
        Server.SendToAll(
            UPDATE_MAP_USER, new UpdateUserCharacterMessage { type = updateType, data = userData }, exceptConnectionId);

    protected override void RegisterServerMessages()
    {
        DevExtUtils.InvokeInstanceDevExtMethods(this, "RegisterServerMessages");
        base.RegisterServerMessages();
        Server.Handle(CHAT, HandleChatAtServer);
        Server.Handle(UPDATE_MAP_USER, HandleUpdateMapUserAtServer);
        Server.Handle(UPDATE_PARTY_MEMBER, HandleUpdatePartyMemberAtServer);
        Server.Handle(UPDATE_PARTY, HandleUpdatePartyAtServer);
        Server.Handle(UPDATE_GUILD_MEMBER, HandleUpdateGuildMemberAtServer);
        Server.Handle(UPDATE_GUILD, HandleUpdateGuildAtServer);
    }

    protected override void RegisterClientMessages()
    {
        DevExtUtils.InvokeInstanceDevExtMethods(this, "RegisterClientMessages");
        base.RegisterClientMessages();
        Client.Handle(CHAT, HandleChatAtClient);
        Client.Handle(UPDATE_MAP_USER, HandleUpdateMapUserAtClient);
        Client.Handle(UPDATE_PARTY_MEMBER, HandleUpdatePartyMemberAtClient);
        Client.Handle(UPDATE_PARTY, HandleUpdatePartyAtClient);
        Client.Handle(UPDATE_GUILD_MEMBER, HandleUpdateGuildMemberAtClient);
        Client.Handle(UPDATE_GUILD, HandleUpdateGuildAtClient);
    }

    protected override void OnClientConnected()
    {
        base.OnClientConnected();
        mapNetworkManager?.OnChatServerConnected();
    }

    protected override void OnPeerConnected(long connectionId)
    {
        base.OnPeerConnected(connectionId);
        foreach (var user in mapUsersById.Values)
            UpdateMapUser(connectionId, UpdateType.Add, user.Data);
    }

    protected override void OnPeerDisconnected(long connectionId, DisconnectInfo info)
    {
        base.OnPeerDisconnected(connectionId, info);
        foreach (var user in mapUsersById.Values.Where(user => user.ConnectionId == connectionId).ToList())
            Remove(user);
    }

    protected override void Clean()
    {
        base.Clean();
        mapNetworkManager = null;
        mapUsersById.Clear();
        mapUsersByName.Clear();
    }

    /// <summary>The sender's map server gets the line back like the others, and shows it only then.</summary>
    protected virtual void HandleChatAtServer(long connectionId, ByteReader reader)
    {
        var message = reader.Value<ChatMessage>();
        if (Logs(NetLogLevel.Info))
        {
            NetLog.Info(this, $"Handle chat: {message.channel} sender: {ForLog(message.sender)}"
                + $" receiver: {ForLog(message.receiver)} message: {ForLog(message.message)}");
        }
        if (message.channel is ChatChannel.Global or ChatChannel.Party or ChatChannel.Guild or ChatChannel.System)
        {
            Server.SendToAll(CHAT, message);
        }
        else if (message.channel == ChatChannel.Whisper)
        {
            long sender = FindMapServer(message.sender);
            long receiver = FindMapServer(message.receiver);
            Server.Send(sender, CHAT, message);
            if (receiver != sender)
                Server.Send(receiver, CHAT, message);
        }
    }

    /// <summary>
    /// When a character changes maps, the new server's Add may come before the old one's Remove. So an Add takes the
    /// character over, and a Remove counts only from the server that holds it.
    /// </summary>
    protected virtual void HandleUpdateMapUserAtServer(long connectionId, ByteReader reader)
    {
        var message = reader.Value<UpdateUserCharacterMessage>();
        var user = mapUsersById.GetValueOrDefault(message.data.id);
        switch (message.type)
        {
            case UpdateType.Add when user?.ConnectionId != connectionId:
                if (user != null)
                    Unlist(user);
                user = new MapUser(connectionId, message.data);
                mapUsersById[user.Data.id] = mapUsersByName[user.Name] = user;
                Server.SendToAll(UPDATE_MAP_USER, message, connectionId);
                Report("Add", user, connectionId);
                break;
            case UpdateType.Remove when user?.ConnectionId == connectionId:
                Remove(user);
                Report("Remove", user, connectionId);
                break;
            case UpdateType.Online when user != null:
                user.Data = message.data;
                Server.SendToAll(UPDATE_MAP_USER, message, connectionId);
                Report("Update", user, connectionId);
                break;
        }
    }

    // Each message is read before it is passed on, so a damaged one goes no further.

    protected virtual void HandleUpdatePartyMemberAtServer(long connectionId, ByteReader reader) =>
        Server.SendToAll(UPDATE_PARTY_MEMBER, reader.Value<UpdateSocialMemberMessage>(), connectionId);

    protected virtual void HandleUpdatePartyAtServer(long connectionId, ByteReader reader) =>
        Server.SendToAll(UPDATE_PARTY, reader.Value<UpdatePartyMessage>(), connectionId);

    protected virtual void HandleUpdateGuildMemberAtServer(long connectionId, ByteReader reader) =>
        Server.SendToAll(UPDATE_GUILD_MEMBER, reader.Value<UpdateSocialMemberMessage>(), connectionId);

    protected virtual void HandleUpdateGuildAtServer(long connectionId, ByteReader reader) =>
        Server.SendToAll(UPDATE_GUILD, reader.Value<UpdateGuildMessage>(), connectionId);

    protected virtual void HandleChatAtClient(long connectionId, ByteReader reader) =>
        mapNetworkManager?.OnChatMessageReceive(reader.Value<ChatMessage>());

    protected virtual void HandleUpdateMapUserAtClient(long connectionId, ByteReader reader) =>
        mapNetworkManager?.OnUpdateMapUser(reader.Value<UpdateUserCharacterMessage>());

    protected virtual void HandleUpdatePartyMemberAtClient(long connectionId, ByteReader reader) =>
        mapNetworkManager?.OnUpdatePartyMember(reader.Value<UpdateSocialMemberMessage>());

    protected virtual void HandleUpdatePartyAtClient(long connectionId, ByteReader reader) =>
        mapNetworkManager?.OnUpdateParty(reader.Value<UpdatePartyMessage>());

    protected virtual void HandleUpdateGuildMemberAtClient(long connectionId, ByteReader reader) =>
        mapNetworkManager?.OnUpdateGuildMember(reader.Value<UpdateSocialMemberMessage>());

    protected virtual void HandleUpdateGuildAtClient(long connectionId, ByteReader reader) =>
        mapNetworkManager?.OnUpdateGuild(reader.Value<UpdateGuildMessage>());

    /// <summary>−1, to which nothing is sent, for a name that isn't online.</summary>
    private long FindMapServer(string characterName) =>
        characterName.Length > 0 && mapUsersByName.TryGetValue(characterName, out var user) ? user.ConnectionId : -1;

    private void Remove(MapUser user)
    {
        Unlist(user);
        UpdateMapUser(UpdateType.Remove, user.Data, user.ConnectionId);
    }

    private void Unlist(MapUser user)
    {
        mapUsersById.Remove(user.Data.id);
        if (mapUsersByName.GetValueOrDefault(user.Name) == user)
            mapUsersByName.Remove(user.Name);
    }

    private void Report(string verb, MapUser user, long connectionId)
    {
        if (Logs(NetLogLevel.Info))
            NetLog.Info(this, $"{verb} map user: {ForLog(user.Data.userId)} by {connectionId}");
    }

    /// <summary>A character and the map server that hosts it.</summary>
    private sealed class MapUser(long connectionId, SocialCharacterData data)
    {
        public long ConnectionId => connectionId;

        /// <summary>As it was added; whispers find it by this one, whatever later updates say.</summary>
        public string Name { get; } = data.characterName;

        public SocialCharacterData Data { get; set; } = data;
    }
}
