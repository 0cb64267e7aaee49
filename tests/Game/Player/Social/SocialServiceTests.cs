namespace Vantrel.Game.Tests.Player;

/// <summary>What reaches the members of groups, and what stays of a group when they travel or leave.</summary>
public class SocialServiceTests
{
    private const string GROUPS = "Bob founds, Bob invites Cid, Cid joins, Bob swears Cid, Cid enlists";

    private static readonly Dictionary<string, Action<Actor, string[]>> Acts = new()
    {
        ["founds"] = static (actor, _) =>
        {
            actor.Own.CallServerCreateParty(true, false);
            actor.Own.CallServerCreateGuild("Wicks");
        },
        ["invites"] = static (actor, words) => actor.Own.CallServerSendPartyInvitation(actor.IdOf(words[0])),
        ["joins"] = static (actor, _) => actor.Own.CallServerAcceptPartyInvitation(),
        ["swears"] = static (actor, words) => actor.Own.CallServerSendGuildInvitation(actor.IdOf(words[0])),
        ["enlists"] = static (actor, _) => actor.Own.CallServerAcceptGuildInvitation(),
        ["shares"] = static (actor, _) => actor.Own.CallServerPartySetting(false, true),
        ["seeks"] = static (actor, words) => actor.Own.CallServerFindCharacters(words[0]),
        ["befriends"] = static (actor, words) => actor.Own.CallServerAddFriend($"id-{words[0]}"),
        ["quits"] = static (actor, _) => actor.Peer.Manager.StopClient(),
    };

    private Cast cast = null!;

    [SetUp]
    public void Gather()
    {
        cast = new Cast(guests: 2, Acts, prepare: static _ =>
            GameInstance.Singleton.SocialSystemSetting.createGuildRequiredGold = 0);
        foreach (var actor in cast.Actors)
        {
            actor.Peer.Manager.onClientUpdateParty += static party =>
                Assert.That(party?.GetMembers().Select(static member => member.characterName) ?? [], Has.None.Null);
        }
        cast.Play(GROUPS);
    }

    [TearDown]
    public void Leave() => cast.Dispose();

    [TestCase(ChatChannel.Party, 5, ExpectedResult = "Bob Cid")]
    [TestCase(ChatChannel.Guild, ChatMessage.MAX_LENGTH, ExpectedResult = "Bob Cid")]
    [TestCase(ChatChannel.Global, ChatMessage.MAX_LENGTH + 1, ExpectedResult = "")]
    public string ChatReachesTheMembers(ChatChannel channel, int length)
    {
        var heard = new List<string>();
        foreach (var actor in cast.Actors)
            actor.Peer.Manager.onClientReceiveChat += _ => heard.Add(actor.Name);
        var speaker = cast["Cid"].Peer;
        speaker.Do(() => speaker.Manager.EnterChat(channel, new string('a', length), "Cid", ""));
        cast.Hamlet.Game.Run(0.3);
        return string.Join(' ', heard);
    }

    [Test]
    public void OnlyTheLeaderChangesThePartySettings()
    {
        bool SharesItems() => cast["Cid"].Peer.Do(static () => BaseGameNetworkManager.ClientParty!.shareItem);
        cast.Play("Cid shares");
        Assert.That((SharesItems(), cast["Cid"].Notices), Is.EqualTo((false, " [NotPartyLeader]")));
        cast.Play("Bob shares");
        Assert.That(SharesItems());
    }

    [Test]
    public void TheGuildStorageIsSharedByMembersOnly()
    {
        var (bob, cid) = (cast["Bob"], cast["Cid"]);
        bob.OnServer(() =>
        {
            bob.Served.IncreaseItems(CharacterItem.Create(BaseGameData.MakeDataId("Flax"), 1, 5));
            foreach (var actor in cast.Actors)
                actor.Served.OpenStorage(StorageType.Guild, null);
        });
        cast.Hamlet.Game.Run(0.3);
        Assert.That(cast["Ann"].Notices, Is.EqualTo(" [NotJoinedGuild]"));
        bob.Peer.Do(() => bob.Own.CallServerMoveItemToStorage(0, 5, -1));
        cast.Hamlet.Game.Run(0.3);
        foreach (var taker in (Actor[])[cast["Ann"], cid])
            taker.Peer.Do(() => taker.Own.CallServerMoveItemFromStorage(0, 2, -1));
        cast.Hamlet.Game.Run(0.3);
        Assert.That((cast["Ann"].Bag, cid.Bag, bob.Own.StorageItems[0].amount), Is.EqualTo(("", "Flax 2", 3)));
        cid.Peer.Do(() => cid.Own.CallServerLeaveGuild());
        cast.Play("Cid founds");
        cid.Peer.Do(() => cid.Own.CallServerMoveItemFromStorage(0, 2, -1));
        cast.Hamlet.Game.Run(0.3);
        Assert.That(cid.Bag, Is.EqualTo("Flax 2"), "it is another guild's now");
    }

    [Test]
    public void ACharacterIsFoundByNameAndIsOnlineUntilItQuits()
    {
        var bob = cast["Bob"];
        bool IsCidOnline()
        {
            bob.Peer.Do(static () => BaseGameNetworkManager.RequestOnlineCharacter("id-Cid"));
            cast.Hamlet.Game.Run(0.3);
            return bob.Peer.Do(static () => BaseGameNetworkManager.IsCharacterOnline("id-Cid"));
        }
        cast.Play("Bob seeks Cid, Bob befriends Cid");
        var found = bob.Peer.Do(static () => BaseGameNetworkManager.ClientFoundCharacters.GetMemberIds());
        Assert.That((found.Single(), bob.Notices, IsCidOnline()), Is.EqualTo(("id-Cid", " [ServiceNotAvailable]", true)));
        cast.Play("Cid quits, later");
        Assert.That(IsCidOnline(), Is.False);
    }

    /// <summary>A member who is still loading when the groups end gets no message, but must not keep them.</summary>
    [Test]
    public void GroupsLastAcrossAMapChangeUnlessTheyEndMeanwhile([Values] bool areEnded)
    {
        var (host, cid) = (cast.Hamlet.Host, cast["Cid"]);
        host.Do(() =>
        {
            host.Manager.WarpCharacter(cast["Ann"].Served, "Fen", Vector3.Zero, false, Vector3.Zero);
            if (areEnded && host.Manager.TryGetParty(1, out var party) && host.Manager.TryGetGuild(1, out var guild))
            {
                host.Manager.Parties.Terminate(party);
                host.Manager.Guilds.Terminate(guild);
            }
        });
        cast.Hamlet.WaitFor(players: 3);
        var members = cid.Peer.Do(static () =>
            (BaseGameNetworkManager.ClientParty?.CountMember(), BaseGameNetworkManager.ClientGuild?.CountMember()));
        Assert.That(members, Is.EqualTo(areEnded ? (null, null) : ((int?)2, (int?)2)));
        Assert.That(cid.Own.GuildName, Is.EqualTo(areEnded ? "" : "Wicks"));
    }
}
