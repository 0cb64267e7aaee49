using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Network;

// Parties, guilds and friends: the server's tables and the client's copies.
public abstract partial class BaseGameNetworkManager
{
    /// <summary>Real seconds after the last online notification until a character counts as offline.</summary>
    private const double ONLINE_TIMEOUT = 2;

    /// <summary>Seconds between two online queries for the same character.</summary>
    private const double ONLINE_QUERY_INTERVAL = 1.5;

    protected BaseGameNetworkManager() =>
        (Parties, Guilds, GuildWar) = (new PartyService(this), new GuildService(this), new GuildWar(this));

    public event Action<PartyData?>? onClientUpdateParty;
    public event Action<GuildData?>? onClientUpdateGuild;
    public event Action<SocialGroupData>? onClientUpdateFoundCharacters;
    public event Action<SocialGroupData>? onClientUpdateFriends;

    // What the local player belongs to and has asked for.
    public static PartyData? ClientParty => Social.Party;
    public static GuildData? ClientGuild => Social.Guild;
    public static SocialGroupData ClientFoundCharacters => Social.FoundCharacters;
    public static SocialGroupData ClientFriends => Social.Friends;

    // The server's tables.
    public PartyService Parties { get; }
    public GuildService Guilds { get; }

    private static ClientSocial Social => World.Current.Get<ClientSocial>();

    /// <summary>On a client, known only for characters passed to <see cref="RequestOnlineCharacter"/>.</summary>
    public static bool IsCharacterOnline(string characterId) =>
        Social.OnlineTimes.TryGetValue(characterId, out double time) && World.Current.RealTime - time <= ONLINE_TIMEOUT;

    /// <summary>On the server: counts a character as online for the next two seconds, also one on another map.</summary>
    public static void NotifyOnlineCharacter(string characterId) =>
        Social.OnlineTimes[characterId] = World.Current.RealTime;

    /// <summary>Rate-limited, so it may be called every frame.</summary>
    public static void RequestOnlineCharacter(string characterId)
    {
        double now = World.Current.RealTime;
        if (characterId == BasePlayerCharacterController.OwningCharacter?.Id)
        {
            // Needs no question, and another answer about the own character would be taken for the one that ends a wait.
            NotifyOnlineCharacter(characterId);
            return;
        }
        if (World.Current.Singleton<BaseGameNetworkManager>() is not { IsServer: false, Client.IsConnected: true } manager
            || Social.QueryTimes.TryGetValue(characterId, out double time) && now - time < ONLINE_QUERY_INTERVAL)
            return;
        Social.QueryTimes[characterId] = now;
        manager.SendOnlineQuery(characterId);
    }

    public bool TryGetParty(int id, [NotNullWhen(true)] out PartyData? party) => Parties.TryGet(id, out party);

    public bool TryGetGuild(int id, [NotNullWhen(true)] out GuildData? guild) => Guilds.TryGet(id, out guild);

    public void SendUpdateFoundCharactersToClient(long connectionId, IReadOnlyCollection<SocialCharacterData> members) =>
        Server.Send(
            connectionId, MsgTypes.UPDATE_FOUND_CHARACTERS, new UpdateSocialMembersMessage { members = [.. members] });

    public void SendUpdateFriendsToClient(long connectionId, IReadOnlyCollection<SocialCharacterData> members) =>
        Server.Send(connectionId, MsgTypes.UPDATE_FRIENDS, new UpdateSocialMembersMessage { members = [.. members] });

    /// <summary>False when there is no group, or the message is about another one.</summary>
    public static bool UpdateSocialGroupMember(SocialGroupData? group, UpdateSocialMemberMessage message)
    {
        if (message.id != group?.id)
            return false;
        switch (message.type)
        {
            case UpdateSocialMemberMessage.UpdateType.Add:
                group.AddMember(message.data);
                break;
            case UpdateSocialMemberMessage.UpdateType.Update:
                group.UpdateMember(message.data);
                break;
            case UpdateSocialMemberMessage.UpdateType.Remove:
                group.RemoveMember(message.data.id);
                break;
            case UpdateSocialMemberMessage.UpdateType.Clear:
                group.ClearMembers();
                break;
        }
        return true;
    }

    /// <summary>Drops groups that the character no longer has: a client misses those updates while loading a map.</summary>
    internal void ForgetLostGroups(BasePlayerCharacterEntity owningCharacter)
    {
        if (ClientParty != null && owningCharacter.PartyId == 0)
        {
            Social.Party = null;
            onClientUpdateParty?.Invoke(null);
        }
        if (ClientGuild != null && owningCharacter.GuildId == 0)
        {
            Social.Guild = null;
            onClientUpdateGuild?.Invoke(null);
        }
    }

    /// <summary>One step of a check on the server: sends the refusal unless the condition holds.</summary>
    internal bool Require(BasePlayerCharacterEntity player, bool condition, GameMessage.Type refusal)
    {
        if (IsServer && !condition)
            player.Notify(refusal);
        return IsServer && condition;
    }

    /// <summary>To the members on this server.</summary>
    internal void SendToMembers(SocialGroupData group, ushort messageId, NetSerializable message) =>
        Server.Send(FindMembers(group).Select(static member => member.ConnectionId), messageId, message);

    /// <summary>The members on this server, in the order of joining.</summary>
    internal List<BasePlayerCharacterEntity> FindMembers(SocialGroupData group)
    {
        var found = new List<BasePlayerCharacterEntity>();
        foreach (string memberId in group.GetMemberIds())
        {
            if (TryGetPlayerCharacterById(memberId, out var member))
                found.Add(member);
        }
        return found;
    }

    /// <summary>On the server, every second.</summary>
    protected virtual void UpdateOnlineCharacters()
    {
        foreach (var player in playerCharactersById.Values)
            UpdateOnlineCharacter(player);
        Parties.SendStates();
        Guilds.SendStates();
    }

    protected virtual void UpdateOnlineCharacter(BasePlayerCharacterEntity player) => NotifyOnlineCharacter(player.Id);

    /// <summary>A character that is offline gets no answer.</summary>
    protected virtual void HandleRequestOnlineCharacter(long connectionId, ByteReader reader)
    {
        string characterId = reader.Text();
        // Who asks about itself wants to know what its last request has changed.
        if (TryGetPlayerCharacter(connectionId, out var asker) && asker.Id == characterId)
            asker.Identity.SendNow();
        if (IsCharacterOnline(characterId) || playerCharactersById.ContainsKey(characterId))
            Server.Send(connectionId, MsgTypes.NOTIFY_ONLINE_CHARACTER, writer => writer.Text(characterId));
    }

    protected virtual void HandleNotifyOnlineCharacterAtClient(long connectionId, ByteReader reader)
    {
        string characterId = reader.Text();
        NotifyOnlineCharacter(characterId);
        HearThatDone(characterId);
    }

    // Updates of another group than the client's, which may arrive late, change nothing.

    protected virtual void HandleUpdatePartyMemberAtClient(long connectionId, ByteReader reader)
    {
        UpdateSocialGroupMember(ClientParty, reader.Value<UpdateSocialMemberMessage>());
        onClientUpdateParty?.Invoke(ClientParty);
    }

    protected virtual void HandleUpdatePartyAtClient(long connectionId, ByteReader reader)
    {
        var message = reader.Value<UpdatePartyMessage>();
        if (message.type == UpdatePartyMessage.UpdateType.Create)
        {
            var leader = SocialCharacterData.OfId(message.characterId);
            Social.Party = new PartyData(message.id, message.shareExp, message.shareItem, leader);
        }
        else if (message.id == ClientParty?.id)
        {
            ClientParty.Apply(message);
            if (message.type == UpdatePartyMessage.UpdateType.Terminate)
                Social.Party = null;
        }
        onClientUpdateParty?.Invoke(ClientParty);
    }

    protected virtual void HandleUpdateGuildMemberAtClient(long connectionId, ByteReader reader)
    {
        UpdateSocialGroupMember(ClientGuild, reader.Value<UpdateSocialMemberMessage>());
        onClientUpdateGuild?.Invoke(ClientGuild);
    }

    protected virtual void HandleUpdateGuildAtClient(long connectionId, ByteReader reader)
    {
        var message = reader.Value<UpdateGuildMessage>();
        if (message.type == UpdateGuildMessage.UpdateType.Create)
        {
            Social.Guild = new GuildData(message.id, message.guildName, SocialCharacterData.OfId(message.characterId));
        }
        else if (message.id == ClientGuild?.id)
        {
            ClientGuild.Apply(message);
            if (message.type == UpdateGuildMessage.UpdateType.Terminate)
                Social.Guild = null;
            if (message.type is UpdateGuildMessage.UpdateType.Terminate or UpdateGuildMessage.UpdateType.SetSkillLevel)
                BasePlayerCharacterController.OwningCharacter?.ForceMakeCaches();
        }
        onClientUpdateGuild?.Invoke(ClientGuild);
    }

    protected virtual void HandleUpdateFoundCharactersAtClient(long connectionId, ByteReader reader)
    {
        ReadMembers(reader, ClientFoundCharacters);
        onClientUpdateFoundCharacters?.Invoke(ClientFoundCharacters);
    }

    protected virtual void HandleUpdateFriendsAtClient(long connectionId, ByteReader reader)
    {
        ReadMembers(reader, ClientFriends);
        onClientUpdateFriends?.Invoke(ClientFriends);
    }

    private void SendOnlineQuery(string characterId) =>
        Client.Send(MsgTypes.NOTIFY_ONLINE_CHARACTER, writer => writer.Text(characterId));

    private static void ReadMembers(ByteReader reader, SocialGroupData group)
    {
        var message = reader.Value<UpdateSocialMembersMessage>();
        group.ClearMembers();
        foreach (var member in message.members)
            group.AddMember(member);
    }

    private void CleanSocial()
    {
        Parties.Clear();
        Guilds.Clear();
        Social.Clear();
    }

    /// <summary>The client's social state. On a host the server fills the online times directly.</summary>
    private sealed class ClientSocial
    {
        public PartyData? Party { get; set; }
        public GuildData? Guild { get; set; }
        public SocialGroupData FoundCharacters { get; } = new(1);
        public SocialGroupData Friends { get; } = new(1);

        /// <summary>When each character was last reported online.</summary>
        public Dictionary<string, double> OnlineTimes { get; } = [];

        /// <summary>When the server was last asked about each.</summary>
        public Dictionary<string, double> QueryTimes { get; } = [];

        public void Clear()
        {
            (Party, Guild) = (null, null);
            FoundCharacters.ClearMembers();
            Friends.ClearMembers();
            OnlineTimes.Clear();
            QueryTimes.Clear();
        }
    }
}
