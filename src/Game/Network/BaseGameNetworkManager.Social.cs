using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Network;

// Parties, guilds and friends: the server's own, and what this client knows of them.
public abstract partial class BaseGameNetworkManager
{
    /// <summary>Seconds of real time after which somebody who isn't heard of any more counts as gone.</summary>
    private const double LONGEST_SILENCE = 2;

    /// <summary>Between two questions about the same character.</summary>
    private const double QUESTION_DURATION = 1.5;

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

    // On the server, all that players ask of their groups.
    public PartyService Parties { get; }
    public GuildService Guilds { get; }

    /// <summary>Off where another process does, and this one only shows what comes of it.</summary>
    public virtual bool DecidesOnGroups => IsServer;

    private static ClientSocial Social => World.Current.Get<ClientSocial>();

    /// <summary>On a client as far as it has asked: <see cref="RequestOnlineCharacter"/>.</summary>
    public static bool IsCharacterOnline(string characterId) =>
        Social.OnlineTimes.TryGetValue(characterId, out double time) && World.Current.RealTime - time <= LONGEST_SILENCE;

    /// <summary>Whoever shows the character may ask in every frame.</summary>
    public static void RequestOnlineCharacter(string characterId)
    {
        double now = World.Current.RealTime;
        if (World.Current.Singleton<BaseGameNetworkManager>() is not { IsServer: false, Client.IsConnected: true } manager
            || Social.QuestionTimes.TryGetValue(characterId, out double time) && now - time < QUESTION_DURATION)
            return;
        Social.QuestionTimes[characterId] = now;
        manager.Client.Send(MsgTypes.NOTIFY_ONLINE_CHARACTER, writer => writer.Text(characterId));
    }

    public bool TryGetParty(int id, [NotNullWhen(true)] out PartyData? party) => Parties.TryGet(id, out party);

    public bool TryGetGuild(int id, [NotNullWhen(true)] out GuildData? guild) => Guilds.TryGet(id, out guild);

    public void SendUpdateFoundCharactersToClient(long connectionId, IReadOnlyCollection<SocialCharacterData> members) =>
        SendMembers(connectionId, MsgTypes.UPDATE_FOUND_CHARACTERS, members);

    public void SendUpdateFriendsToClient(long connectionId, IReadOnlyCollection<SocialCharacterData> members) =>
        SendMembers(connectionId, MsgTypes.UPDATE_FRIENDS, members);

    /// <summary>To those who play here.</summary>
    internal void SendToMembers(SocialGroupData group, ushort messageId, NetSerializable message) =>
        Server.Send(FindMembers(group).Select(static member => member.ConnectionId), messageId, message);

    /// <summary>Those who play here, in the order of joining.</summary>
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
        foreach (string characterId in playerCharactersById.Keys)
            NotifyOnlineCharacter(characterId);
        Parties.SendStates();
        Guilds.SendStates();
    }

    /// <summary>No answer: it isn't.</summary>
    protected virtual void HandleRequestOnlineCharacter(long connectionId, ByteReader reader)
    {
        string characterId = reader.Text();
        if (IsCharacterOnline(characterId))
            Server.Send(connectionId, MsgTypes.NOTIFY_ONLINE_CHARACTER, writer => writer.Text(characterId));
    }

    protected virtual void HandleNotifyOnlineCharacterAtClient(long connectionId, ByteReader reader) =>
        NotifyOnlineCharacter(reader.Text());

    // News of another group than the own one, which may come late, change nothing.

    protected virtual void HandleUpdatePartyMemberAtClient(long connectionId, ByteReader reader)
    {
        ClientParty?.Apply(reader.Value<UpdateSocialMemberMessage>());
        onClientUpdateParty?.Invoke(ClientParty);
    }

    protected virtual void HandleUpdatePartyAtClient(long connectionId, ByteReader reader)
    {
        var message = reader.Value<UpdatePartyMessage>();
        if (message.type == UpdatePartyMessage.UpdateType.Create)
        {
            var leader = new SocialCharacterData { id = message.characterId };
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
        ClientGuild?.Apply(reader.Value<UpdateSocialMemberMessage>());
        onClientUpdateGuild?.Invoke(ClientGuild);
    }

    protected virtual void HandleUpdateGuildAtClient(long connectionId, ByteReader reader)
    {
        var message = reader.Value<UpdateGuildMessage>();
        if (message.type == UpdateGuildMessage.UpdateType.Create)
        {
            Social.Guild = new GuildData(
                message.id, message.guildName, new SocialCharacterData { id = message.characterId });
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

    private static void NotifyOnlineCharacter(string characterId) =>
        Social.OnlineTimes[characterId] = World.Current.RealTime;

    private void SendMembers(long connectionId, ushort messageId, IReadOnlyCollection<SocialCharacterData> members) =>
        Server.Send(connectionId, messageId, writer =>
        {
            // The group's number, which nobody asks for.
            writer.Int32(0);
            writer.Int32(members.Count);
            foreach (var member in members)
                member.Serialize(writer);
        });

    private static void ReadMembers(ByteReader reader, SocialGroupData group)
    {
        reader.Int32();
        group.ClearMembers();
        for (int count = reader.Count(); count > 0; count--)
            group.AddMember(reader.Value<SocialCharacterData>());
    }

    private void CleanSocial()
    {
        Parties.Clear();
        Guilds.Clear();
        Social.Clear();
    }

    /// <summary>What this process knows of others. A host's client asks nobody: the server's table is its own.</summary>
    private sealed class ClientSocial
    {
        public PartyData? Party { get; set; }
        public GuildData? Guild { get; set; }
        public SocialGroupData FoundCharacters { get; } = new(1);
        public SocialGroupData Friends { get; } = new(1);

        /// <summary>When each character was last heard of.</summary>
        public Dictionary<string, double> OnlineTimes { get; } = [];

        /// <summary>When the server was last asked about each.</summary>
        public Dictionary<string, double> QuestionTimes { get; } = [];

        public void Clear()
        {
            (Party, Guild) = (null, null);
            FoundCharacters.ClearMembers();
            Friends.ClearMembers();
            OnlineTimes.Clear();
            QuestionTimes.Clear();
        }
    }
}
