/*
 * Checks how a map server applies group changes that come from elsewhere, and how a client gets
 * home when a server turns it away. Start builds a central server, one map server and a client
 * whose character Ann stands on that map; Bob exists as data only. The group tests call the map
 * server's update handlers directly, through Apply, which then runs frames so that the result
 * reaches Ann's world. They compare the server's view with what her client holds.
 */
using GuildUpdate = Vantrel.Game.Player.UpdateGuildMessage.UpdateType;
using MemberUpdate = Vantrel.Game.Player.UpdateSocialMemberMessage.UpdateType;
using PartyUpdate = Vantrel.Game.Player.UpdatePartyMessage.UpdateType;

namespace Vantrel.Servers.Tests;

/// <summary>Ann plays on a map server; Bob, who leads her groups, plays elsewhere.</summary>
public class MapServerTests
{
    /// <summary>
    /// Serves as the party's id and as the guild's.
    /// </summary>
    private const int GROUP = 7;

    private static readonly SocialCharacterData Bob = new() { id = "bob", characterName = "Bob", level = 9 };

    private Cluster cluster = null!;
    private StandInCentralServer central = null!;
    private StandInMapServer map = null!;
    private AccountClient ann = null!;

    /// <summary>
    /// Client state is static but belongs to the world that is entered, so it is read inside Ann's
    /// world, and anew on each access.
    /// </summary>
    private PartyData? AnnsParty => ann.Do(static () => BaseGameNetworkManager.ClientParty);

    private GuildData? AnnsGuild => ann.Do(static () => BaseGameNetworkManager.ClientGuild);

    [SetUp]
    public void Start()
    {
        cluster = new Cluster();
        central = cluster.StartCentral();
        // StartMap returns once the central server lists the map, which Ann needs before she can
        // enter it.
        map = cluster.StartMap(central, "Candlewharf");
        ann = new AccountClient(cluster, central.Server.Port);
        ann.SignUp("ann");
        ann.Create("Ann");
        ann.Enter("Candlewharf");
    }

    [TearDown]
    public void End() => cluster.Dispose();

    [Test]
    public void RelayedPartyChangesReachTheMembersHere()
    {
        var self = new SocialCharacterData { id = ann.Character!.Id, characterName = "Ann" };
        Apply(() => map.OnUpdatePartyMember(Member(MemberUpdate.Add, self)));
        Assert.That(AnnsParty, Is.Null, "This server doesn't hold that party yet.");
        // The same Add that was just ignored takes effect once the server holds the party. Bob is
        // in it from the start, as its leader.
        Apply(() => map.Parties.Add(new PartyData(GROUP, false, false, Bob)));
        Apply(() => map.OnUpdatePartyMember(Member(MemberUpdate.Add, self)));
        Apply(() => map.OnUpdatePartyMember(Member(MemberUpdate.Add, Bob with { id = "cid" })));
        Apply(() => map.OnUpdatePartyMember(Member(MemberUpdate.Update, Bob with { level = 10 })));
        Apply(() => map.OnUpdateParty(new() { id = GROUP, type = PartyUpdate.Setting, shareExp = true }));
        Apply(() => map.OnUpdateParty(new() { id = GROUP, type = PartyUpdate.ChangeLeader, characterId = "cid" }));
        // Create for a party that is already held must change nothing: the checks below still find
        // three members and the leader "cid", not "dot".
        Apply(() => map.OnUpdateParty(new() { id = GROUP, type = PartyUpdate.Create, characterId = "dot" }));
        cluster.Run(1);
        // The three members are Bob, Ann and "cid".
        Assert.That(
            (ann.Character.PartyId, AnnsParty!.CountMember(), AnnsParty.shareExp, AnnsParty.leaderId),
            Is.EqualTo((GROUP, 3, true, "cid")));
        Assert.That(AnnsParty.GetMember("bob").level, Is.EqualTo(10));

        // Ann leaves first, so her cleared party comes from the removal and not from Terminate,
        // which is checked on the server alone.
        Apply(() => map.OnUpdatePartyMember(Member(MemberUpdate.Remove, self)));
        Assert.That((ann.Character.PartyId, AnnsParty), Is.EqualTo((0, (PartyData?)null)));
        Apply(() => map.OnUpdateParty(new() { id = GROUP, type = PartyUpdate.Terminate }));
        Assert.That(map.TryGetParty(GROUP, out _), Is.False);
    }

    [Test]
    public void RelayedGuildChangesReachTheMembersHere()
    {
        string id = ann.Character!.Id;
        Apply(() => map.Guilds.Add(new GuildData(GROUP, "Wicks", Bob)));
        // Bob's data under Ann's id: the id alone decides which player joins.
        Apply(() => map.OnUpdateGuildMember(Member(MemberUpdate.Add, Bob with { id = id })));
        Apply(() => map.OnUpdateGuild(new() { id = GROUP, type = GuildUpdate.SetGold, gold = 50 }));
        Apply(() => map.OnUpdateGuild(
            new() { id = GROUP, type = GuildUpdate.SetGuildMemberRole, characterId = id, guildRole = 1 }));
        Assert.That((ann.Character.GuildId, AnnsGuild!.guildName, AnnsGuild.gold), Is.EqualTo((GROUP, "Wicks", 50)));
        Assert.That(map.GetPlayerCharacters().Single().GuildRole, Is.EqualTo(1));
        // The new leader's role goes from 1 to 0 without a role message of its own.
        Apply(() => map.OnUpdateGuild(new() { id = GROUP, type = GuildUpdate.ChangeLeader, characterId = id }));
        Assert.That((map.GetPlayerCharacters().Single().GuildRole, AnnsGuild.leaderId), Is.EqualTo(((byte)0, id)));

        // Unlike in the party test, Ann is still a member here, so Terminate itself has to clear
        // her guild on the server and on her client.
        Apply(() => map.OnUpdateGuild(new() { id = GROUP, type = GuildUpdate.Terminate }));
        Assert.That((ann.Character.GuildId, AnnsGuild), Is.EqualTo((0, (GuildData?)null)));
    }

    [Test]
    public void AWarpToNowhereAndAForgedIdentityBothLeadHomeWithAReason()
    {
        // No server listens on port 999, so the client gives up the warp and returns to the choice
        // of characters, still logged in.
        Apply(() => map.Server.Send(
            map.Server.ConnectionIds, BaseGameNetworkManager.MsgTypes.WARP, new MMOWarpMessage { networkPort = 999 }));
        Assert.That(ann.ReadDialog(), Is.EqualTo("Cannot connect to the server"));
        ann.WaitFor("Characters/Choice/Start");

        // The token is replaced in Ann's world only. The map server refuses it, and this time the
        // way back ends at the login, with no character left on the map.
        ann.Do(static () => MMOClientInstance.AccessToken = "forged");
        ann.Click("Characters/Choice/Start");
        Assert.That(ann.ReadDialog(), Is.EqualTo("You have been kicked from server"));
        ann.WaitFor("Login");
        Assert.That(map.GetPlayerCharacters(), Is.Empty);
    }

    private static UpdateSocialMemberMessage Member(MemberUpdate type, SocialCharacterData data) =>
        new() { id = GROUP, type = type, data = data };

    /// <summary>
    /// Makes the change in the map server's world, then runs ten frames of 0.02 seconds, enough for
    /// the result to travel to Ann's client. Without them the checks would read her old state.
    /// </summary>
    private void Apply(Action change)
    {
        Cluster.Do(map, change);
        cluster.Run(0.2);
    }
}
