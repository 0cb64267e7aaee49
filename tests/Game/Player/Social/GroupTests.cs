namespace Vantrel.Game.Tests.Player;

/// <summary>What parties and guilds have in common: the same steps lead to the same members and the same refusals.</summary>
public class GroupTests
{
    private const string PAIR = "Bob founds, Bob invites Cid, Cid joins";
    private const string TRIO = PAIR + ", Bob invites Ann, Ann joins";

    private static readonly Dictionary<string, Action<Actor, string[]>> PartyActs = new()
    {
        ["founds"] = static (actor, _) => actor.Own.CallServerCreateParty(true, false),
        ["invites"] = static (actor, words) => actor.Own.CallServerSendPartyInvitation(actor.IdOf(words[0])),
        ["joins"] = static (actor, _) => actor.Own.CallServerAcceptPartyInvitation(),
        ["declines"] = static (actor, _) => actor.Own.CallServerDeclinePartyInvitation(),
        ["promotes"] = static (actor, words) => actor.Own.CallServerChangePartyLeader($"id-{words[0]}"),
        ["kicks"] = static (actor, words) => actor.Own.CallServerKickFromParty($"id-{words[0]}"),
        ["leaves"] = static (actor, _) => actor.Own.CallServerLeaveParty(),
    };

    private static readonly Dictionary<string, Action<Actor, string[]>> GuildActs = new()
    {
        ["founds"] = static (actor, _) => actor.Own.CallServerCreateGuild("Wicks"),
        ["invites"] = static (actor, words) => actor.Own.CallServerSendGuildInvitation(actor.IdOf(words[0])),
        ["joins"] = static (actor, _) => actor.Own.CallServerAcceptGuildInvitation(),
        ["declines"] = static (actor, _) => actor.Own.CallServerDeclineGuildInvitation(),
        ["promotes"] = static (actor, words) => actor.Own.CallServerChangeGuildLeader($"id-{words[0]}"),
        ["kicks"] = static (actor, words) => actor.Own.CallServerKickFromGuild($"id-{words[0]}"),
        ["leaves"] = static (actor, _) => actor.Own.CallServerLeaveGuild(),
    };

    /// <summary>Returns each player's member list, leader first, and notices. A group holds three.</summary>
    [TestCase("Bob founds", ExpectedResult = "Bob: Bob")]
    [TestCase(PAIR, ExpectedResult = "Bob: Bob Cid; Cid: Bob Cid")]
    [TestCase(PAIR + ", Cid founds, Cid invites Ann, Bob invites Cid",
        ExpectedResult = "Bob: Bob Cid [CharacterJoinedAnother]; Cid: Bob Cid [JoinedAnother CannotSendInvitation]")]
    [TestCase(PAIR + ", Ann founds, Bob invites Ann",
        ExpectedResult = "Ann: Ann; Bob: Bob Cid [CharacterJoinedAnother]; Cid: Bob Cid")]
    [TestCase(TRIO + ", Bob invites Dot, Dot joins",
        ExpectedResult = "Ann: Bob Cid Ann; Bob: Bob Cid Ann; Cid: Bob Cid Ann; Dot: [MemberReachedLimit]")]
    [TestCase("Bob founds, Bob invites Cid, later, Cid joins", ExpectedResult = "Bob: Bob")]
    [TestCase("Bob founds, Bob invites Cid, Bob joins, Ann invites Cid, Cid declines, Cid joins",
        ExpectedResult = "Ann: [NotJoined]; Bob: Bob [InvitationDeclined]; Cid: [InvitationDeclined]")]
    [TestCase("Bob founds, Ann founds, Bob invites Cid, Ann invites Cid, Bob leaves, Cid joins",
        ExpectedResult = "Ann: Ann [CharacterIsInAnotherDeal]; Cid: [CharacterNotJoined]")]
    [TestCase(TRIO + ", Ann kicks Cid, Ann kicks Bob, Bob kicks Bob, Bob kicks Dot, Dot kicks Bob, Bob kicks Cid",
        ExpectedResult = "Ann: Bob Ann [CannotKickMember CannotKickLeader]; "
            + "Bob: Bob Ann [CannotKickLeader CharacterNotJoined]; Dot: [NotJoined]")]
    [TestCase(TRIO + ", Ann promotes Ann, Bob promotes Dot, Bob promotes Cid, Cid kicks Bob",
        ExpectedResult = "Ann: Cid Ann [NotLeader]; Bob: [CharacterNotJoined]; Cid: Cid Ann")]
    [TestCase(TRIO + ", Cid leaves, Cid leaves", ExpectedResult = "Ann: Bob Ann; Bob: Bob Ann; Cid: [NotJoined]")]
    [TestCase(TRIO + ", Bob leaves, Cid kicks Ann, Cid founds", ExpectedResult = "Cid: Cid [NotJoined]")]
    [TestCase("Bob founds, Bob invites Cid, Bob invites Ann, Cid joins, Ann joins",
        ExpectedResult = "Ann: Bob Cid Ann; Bob: Bob Cid Ann; Cid: Bob Cid Ann")]
    [TestCase(PAIR + ", Cid quits, later, Cid returns, later", ExpectedResult = "Bob: Bob Cid; Cid: Bob Cid")]
    public string AGroup(string script)
    {
        string party = Play(script, PartyActs, static () => BaseGameNetworkManager.ClientParty);
        string guild = Play(script, GuildActs, static () => BaseGameNetworkManager.ClientGuild);
        Assert.That(guild, Is.EqualTo(party));
        return party;
    }

    [TestCase(true, false, ExpectedResult = "Ann: Bob Cid Ann; Bob: Bob Cid Ann; Cid: Bob Cid Ann [CannotKickMember]")]
    [TestCase(true, true, ExpectedResult = "Bob: Bob Cid; Cid: Bob Cid")]
    public string TheSettingsLetPartyMembersInviteAndKick(bool canInvite, bool canKick) => Play(
        PAIR + ", Cid invites Ann, Ann joins, Cid kicks Ann", PartyActs, static () => BaseGameNetworkManager.ClientParty,
        setting => (setting.partyMemberCanInvite, setting.partyMemberCanKick) = (canInvite, canKick));

    private static string Play(
        string script, Dictionary<string, Action<Actor, string[]>> acts, Func<SocialGroupData?> getGroup,
        Action<SocialSystemSetting>? change = null)
    {
        acts = new(acts)
        {
            ["quits"] = static (actor, _) => actor.Peer.Manager.StopClient(),
            ["returns"] = static (actor, _) => actor.Peer.Manager.StartClient(),
        };
        using var cast = new Cast(guests: 3, acts, prepare: _ =>
        {
            var setting = GameInstance.Singleton.SocialSystemSetting;
            (setting.maxPartyMember, setting.maxGuildMember, setting.createGuildRequiredGold) = (3, 3, 0);
            change?.Invoke(setting);
        });
        cast.Play(script);
        var seen = cast.Actors.Select(actor =>
        {
            var members = actor.Peer.Do(() => getGroup()?.GetSortedMembers() ?? []);
            string names = string.Join(' ', members.Select(static member => member.characterName));
            return $"{actor.Name}: {names}{actor.Notices}".Replace(":  ", ": ");
        });
        return string.Join("; ", seen.Where(static line => !line.EndsWith(": "))).Replace("Party", "").Replace("Guild", "");
    }
}
