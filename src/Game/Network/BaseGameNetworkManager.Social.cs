using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Network;

// Parties, guilds and friends: the server's own, and what this client knows of them.
public abstract partial class BaseGameNetworkManager
{
    // On the server, by number.
    protected readonly OrderedDictionary<int, PartyData> parties = [];
    protected readonly OrderedDictionary<int, GuildData> guilds = [];

    public event Action<PartyData?>? onClientUpdateParty;
    public event Action<GuildData?>? onClientUpdateGuild;
    public event Action<SocialGroupData>? onClientUpdateFoundCharacters;
    public event Action<SocialGroupData>? onClientUpdateFriends;

    // What the local player belongs to and has asked for.
    public static PartyData? ClientParty => Social.Party;
    public static GuildData? ClientGuild => Social.Guild;
    public static SocialGroupData ClientFoundCharacters => Social.FoundCharacters;
    public static SocialGroupData ClientFriends => Social.Friends;

    private static ClientSocial Social => World.Current.Get<ClientSocial>();

    public bool TryGetParty(int id, [NotNullWhen(true)] out PartyData? party) => parties.TryGetValue(id, out party);

    public bool TryGetGuild(int id, [NotNullWhen(true)] out GuildData? guild) => guilds.TryGetValue(id, out guild);

    public void SendUpdateFoundCharactersToClient(long connectionId, IReadOnlyCollection<SocialCharacterData> members) =>
        SendMembers(connectionId, MsgTypes.UPDATE_FOUND_CHARACTERS, members);

    /// <param name="partyId">Chosen by the mode of play.</param>
    public virtual void CreateParty(
        BasePlayerCharacterEntity playerCharacter, bool shareExp, bool shareItem, int partyId) { } // not built yet

    /// <param name="guildId">Chosen by the mode of play.</param>
    public virtual void CreateGuild(
        BasePlayerCharacterEntity playerCharacter, string guildName, int guildId) { } // not built yet

    /// <summary>Whoever comes back hears of its party and its guild what it heard when it joined them.</summary>
    protected void SendGroupsToClient(BasePlayerCharacterEntity playerCharacter) { } // not built yet

    /// <summary>Of the guild that the player belongs to.</summary>
    public virtual void IncreaseGuildExp(BasePlayerCharacterEntity playerCharacter, int exp) { } // not built yet

    public void SendSetGuildGoldToClients(GuildData guild) { } // not built yet

    /// <summary>On the server, every second.</summary>
    protected virtual void UpdateOnlineCharacters() { } // not built yet

    protected virtual void HandleRequestOnlineCharacter(long connectionId, ByteReader reader) { } // not built yet

    protected virtual void HandleNotifyOnlineCharacterAtClient(long connectionId, ByteReader reader) { } // not built yet

    protected virtual void HandleUpdatePartyMemberAtClient(long connectionId, ByteReader reader) =>
        onClientUpdateParty?.Invoke(ClientParty); // not built yet

    protected virtual void HandleUpdatePartyAtClient(long connectionId, ByteReader reader) =>
        onClientUpdateParty?.Invoke(ClientParty); // not built yet

    protected virtual void HandleUpdateGuildMemberAtClient(long connectionId, ByteReader reader) =>
        onClientUpdateGuild?.Invoke(ClientGuild); // not built yet

    protected virtual void HandleUpdateGuildAtClient(long connectionId, ByteReader reader) =>
        onClientUpdateGuild?.Invoke(ClientGuild); // not built yet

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

    /// <summary>To those who play here, in the order of joining.</summary>
    private void SendToMembers(SocialGroupData group, ushort messageId, NetSerializable message)
    {
        var connectionIds = new List<long>();
        foreach (string memberId in group.GetMemberIds())
        {
            if (TryGetPlayerCharacterById(memberId, out var member))
                connectionIds.Add(member.ConnectionId);
        }
        Server.Send(connectionIds, messageId, message);
    }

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
        for (int count = reader.Int32(); count > 0; count--)
            group.AddMember(reader.Value<SocialCharacterData>());
    }

    private void CleanSocial()
    {
        parties.Clear();
        guilds.Clear();
        (Social.Party, Social.Guild) = (null, null);
        Social.FoundCharacters.ClearMembers();
        Social.Friends.ClearMembers();
    }

    private sealed class ClientSocial
    {
        public PartyData? Party { get; set; }
        public GuildData? Guild { get; set; }
        public SocialGroupData FoundCharacters { get; } = new(1);
        public SocialGroupData Friends { get; } = new(1);
    }
}
