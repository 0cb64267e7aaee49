using System.Globalization;

namespace Vantrel.Game.Tests.Player;

public class TradeTests
{
    private const string BEGIN = "Bob asks Cid, Cid accepts, ";
    private const string END = ", Bob locks, Cid locks, Bob confirms, Cid confirms";

    private const string CONTENT = """
        <JunkItem name="Rope"/><JunkItem name="Anvil" weight="200"/>
        <template name="Heap"><ItemDropEntity/><SphereCollider/></template>
        """;

    private static readonly Dictionary<string, Action<Actor, string[]>> Acts = new()
    {
        ["asks"] = (actor, words) => actor.Own.CallServerSendDealingRequest(actor.IdOf(words[0])),
        ["accepts"] = (actor, _) => actor.Own.CallServerAcceptDealingRequest(),
        ["declines"] = (actor, _) => actor.Own.CallServerDeclineDealingRequest(),
        ["offers"] = (actor, words) => actor.Own.CallServerSetDealingItem(Number(words[0]), Number(words[1])),
        ["pays"] = (actor, words) => actor.Own.CallServerSetDealingGold(int.Parse(words[0], CultureInfo.InvariantCulture)),
        ["locks"] = (actor, _) => actor.Own.CallServerLockDealing(),
        ["confirms"] = (actor, _) => actor.Own.CallServerConfirmDealing(),
        ["cancels"] = (actor, _) => actor.Own.CallServerCancelDealing(),
        ["drops"] = (actor, _) => actor.Own.CallServerDropItem(0, 1),
        ["joins"] = (actor, _) => actor.Own.CallServerAcceptPartyInvitation(),
        ["loses"] = (actor, _) => actor.OnServer(() => actor.Served.DecreaseItemsByIndex(0, 3)),
        ["spends"] = (actor, _) => actor.OnServer(() => actor.Served.Gold = 10),
        ["lifts"] = (actor, words) =>
            actor.OnServer(() => actor.Served.IncreaseItems(CharacterItem.Create(BaseGameData.MakeDataId(words[0])))),
        ["owes"] = (actor, _) => actor.OnServer(() => actor.Served.Gold = -100),
        ["refines"] = (actor, _) => actor.Own.CallServerRefineItem(InventoryType.NonEquipItems, 0),
        ["alters"] = (actor, _) => actor.OnServer(() => actor.Served.NonEquipItems[0].level++),
        ["walks"] = (actor, _) => actor.OnServer(() => actor.Served.Teleport(new Vector3(50, 0, 0))),
        ["quits"] = (actor, _) => actor.Peer.Manager.StopClient(),
    };

    /// <summary>Bob has 1000 gold and 5 of flax, Cid 200 gold and a rope. Server notices are in brackets.</summary>
    [TestCase(BEGIN + "Bob pays 100, Cid pays 50" + END, ExpectedResult = "Bob 950 Flax 5; Cid 250 Rope 1")]
    [TestCase(BEGIN + "Bob offers 0 3, Cid offers 0 1" + END, ExpectedResult = "Bob 1000 Flax 2 Rope 1; Cid 200 Flax 3")]
    [TestCase(BEGIN + "Bob lifts Rope, Bob offers 0 5, Bob offers 1 1" + END,
        ExpectedResult = "Bob 1000 ; Cid 200 Rope 1 Rope 1 Flax 5")]
    [TestCase(BEGIN + "Bob offers 0 3, Bob offers 0 5, Bob pays 9999" + END,
        ExpectedResult = "Bob 0 ; Cid 1200 Rope 1 Flax 5")]
    [TestCase(BEGIN + "Bob offers 0 6, Bob offers 0 -3, Bob offers -1 1, Bob offers 9 1, Bob pays -50" + END,
        ExpectedResult = "Bob 1000 Flax 5; Cid 200 Rope 1")]
    [TestCase(BEGIN + "Bob offers 0 3, Bob drops, Bob confirms, Bob locks, Bob confirms, Bob pays 5",
        ExpectedResult = "Bob 1000 Flax 5 [InvalidDealingState InvalidDealingState InvalidDealingState]; Cid 200 Rope 1")]
    [TestCase(BEGIN + "Bob offers 0 5, Cid pays 50, Cid cancels, Bob drops",
        ExpectedResult = "Bob 1000 Flax 4 [DealingCanceled]; Cid 200 Rope 1 [DealingCanceled]")]
    [TestCase(BEGIN + "Bob offers 0 5, Cid pays 50, Bob loses" + END,
        ExpectedResult = "Bob 1000 Flax 2 [DealingCanceled]; Cid 200 Rope 1 [DealingCanceled]")]
    [TestCase(BEGIN + "Bob offers 0 5, Cid pays 50, Cid spends" + END,
        ExpectedResult = "Bob 1000 Flax 5 [DealingCanceled]; Cid 10 Rope 1 [DealingCanceled]")]
    [TestCase(BEGIN + "Bob offers 0 5, Cid pays 50, Cid lifts Anvil" + END,
        ExpectedResult = "Bob 1000 Flax 5 [AnotherCharacterCannotCarryAnymore]; "
            + "Cid 200 Rope 1 Anvil 1 [CannotCarryAnymore]")]
    [TestCase(BEGIN + "Bob pays 5, Cid quits, later, Bob locks, Bob drops",
        ExpectedResult = "Bob 1000 Flax 4 [DealingCanceled InvalidDealingState]")]
    [TestCase("Bob asks Cid, Cid declines, Cid accepts",
        ExpectedResult = "Bob 1000 Flax 5 [DealingRequestDeclined]; "
            + "Cid 200 Rope 1 [DealingRequestDeclined CannotAcceptDealingRequest]")]
    [TestCase("Bob asks Cid, later, Cid accepts, Ann asks Cid, Cid accepts",
        ExpectedResult = "Bob 1000 Flax 5; Cid 200 Rope 1 [CannotAcceptDealingRequest]")]
    [TestCase("Bob asks Cid, Ann asks Cid, Bob accepts, Cid joins, Cid accepts, Ann asks Bob",
        ExpectedResult = "Ann 0  [CharacterIsInAnotherDeal CharacterIsInAnotherDeal]; "
            + "Bob 1000 Flax 5 [CannotAcceptDealingRequest]; Cid 200 Rope 1")]
    [TestCase(BEGIN + "Bob asks Ann, Bob pays 100" + END,
        ExpectedResult = "Bob 900 Flax 5 [CharacterIsInAnotherDeal]; Cid 300 Rope 1")]
    [TestCase("Bob asks Cid, Bob cancels, Cid accepts",
        ExpectedResult = "Bob 1000 Flax 5 [DealingCanceled]; Cid 200 Rope 1 [DealingCanceled CannotAcceptDealingRequest]")]
    [TestCase(BEGIN + "Cid offers 0 1, Bob pays 100, Cid refines, Cid alters" + END,
        ExpectedResult = "Bob 1000 Flax 5 [DealingCanceled]; Cid 200 Rope 1 [InvalidDealingState DealingCanceled]")]
    [TestCase("Cid owes, " + BEGIN + "Cid pays 50, Bob pays 10" + END, ExpectedResult = "Bob 990 Flax 5; Cid -90 Rope 1")]
    [TestCase("Bob asks Bob, Cid walks, Bob asks Cid",
        ExpectedResult = "Bob 1000 Flax 5 [NotFoundCharacter CharacterIsTooFar]; Cid 200 Rope 1")]
    public string ATrade(string script)
    {
        using var cast = Begin();
        cast.Play(script);
        return string.Join("; ", cast.Actors
            .Where(actor => actor.IsHere && (actor.Name != "Ann" || actor.Told.Count > 0))
            .Select(actor => $"{actor.Name} {actor.Own.Gold} {actor.Bag}{actor.Notices}"));
    }

    /// <summary>All of an offer is sent each time, and a large bag has room for thousands.</summary>
    [Test]
    public void AnOfferIsSentOnceAFrame()
    {
        using var cast = Begin();
        cast.Play("Bob asks Cid, Cid accepts");
        var (bob, seen) = (cast["Bob"], new List<string>());
        bob.Own.onUpdateDealingItems += items => seen.Add($"own {items.Single().characterItem.amount}");
        cast["Cid"].Own.onUpdateAnotherDealingItems += items => seen.Add($"other {items.Single().characterItem.amount}");
        bob.OnServer(() =>
        {
            for (short amount = 1; amount <= 5; amount++)
                bob.Served.CallServerSetDealingItem(0, amount);
            bob.Served.CallServerLockDealing();
        });
        cast.Hamlet.Game.Run(0.2);
        Assert.That(seen, Is.EqualTo(new[] { "own 5", "other 5" }));
    }

    private static Cast Begin()
    {
        var cast = new Cast(guests: 2, Acts, CONTENT, static peer =>
        {
            GameInstance.AddItems(peer.World.Assets<BaseItem>());
            GameInstance.Singleton.itemDropEntityTemplate = peer.World.Asset<ItemDropEntity>("Heap");
        });
        var (bob, cid) = (cast["Bob"], cast["Cid"]);
        cast.Hamlet.Host.Do(() =>
        {
            (bob.Served.Gold, cid.Served.Gold) = (1000, 200);
            bob.Served.IncreaseItems(CharacterItem.Create(BaseGameData.MakeDataId("Flax"), 1, 5));
            cid.Served.IncreaseItems(CharacterItem.Create(BaseGameData.MakeDataId("Rope")));
        });
        return cast;
    }

    private static short Number(string word) => short.Parse(word, CultureInfo.InvariantCulture);
}
