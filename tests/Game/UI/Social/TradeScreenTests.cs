/*
 * Drives trades between two guests through their windows and checks the outcome on the screens and
 * on the server. Before each test bob asks cid for a trade, so a request is already waiting on
 * cid's screen when the test begins. Clicks and keys go through the seats, while deaths and
 * teleports are made on the server, and the session has to run on before their effects reach the
 * windows.
 */
namespace Vantrel.Game.Tests.UI;

/// <summary>Two guests trade through the real windows.</summary>
public class TradeScreenTests
{
    private Session session = null!;
    private Seat bob = null!;
    private Seat cid = null!;

    [SetUp]
    public void Join()
    {
        session = new Session(guests: 2);
        (bob, cid) = (session.Seats[1], session.Seats[2]);
        bob.Ask(cid, "Trade");
    }

    [TearDown]
    public void Leave() => session.Dispose();

    [Test]
    public void ItemsAndGoldChangeHandsAfterBothLockAndConfirm()
    {
        bob.Give("AshBow");
        cid.Click("TradeRequest/Buttons/Accept");
        bob.Drag(bob["Inventory/Body/Slots/View/Slots"].Children[bob.IndexInBag("AshBow")], bob["Trade/Body/Offers/Own"]);
        cid.Click(cid["Inventory/Body/Slots/View/Slots"].Children[cid.IndexInBag("WillowTea")]);
        cid.Click("Inventory/Details/Ways/Offer");
        // The amount is confirmed as the dialog proposes it, which puts all 5 teas in the offer
        // and leaves none in cid's bag.
        cid.ConfirmInput();
        cid.Click("Trade/Body/Buttons/Gold");
        // More than cid can offer: the amount is cut to 300, and bob's 600 at the end are his own
        // 300 and these.
        cid.Hand.Type("9999");
        cid.ConfirmInput();
        bob.ChooseLanguage("German");
        Assert.That(bob.TextOf("Trade/Body/Offers/Other/Gold/Text"), Is.EqualTo("300"), "in any language");
        Assert.That(bob.RowTexts("Trade/Body/Offers/Other/Slots/View/Slots", "Amount"), Is.EqualTo(new[] { "5" }));
        cid.Click(cid.Rows("Trade/Body/Offers/Other/Slots/View/Slots").Single());
        Assert.That(cid.Shows("Trade/Details") && cid.TextOf("Trade/Details/Head/Words/Title").Contains("Ash Bow"));

        bob.Click("Trade/Body/Buttons/Lock");
        // One lock isn't enough: bob gets no Confirm button until cid has locked too, but cid
        // already sees bob's gold as locked.
        Assert.That((bob.Shows("Trade/Body/Buttons/Confirm"), cid.Shows("Trade/Body/Offers/Other/Gold/Locked")),
            Is.EqualTo((false, true)));
        cid.Click("Trade/Body/Buttons/Lock");
        bob.Click("Trade/Body/Buttons/Confirm");
        cid.Click("Trade/Body/Buttons/Confirm");
        Assert.That((bob.Player.Gold, cid.IndexInBag("AshBow") >= 0, cid.IndexInBag("WillowTea")),
            Is.EqualTo((600, true, -1)));

        // A second trade between the same two shows whether offers or locks of the first linger in
        // the windows.
        bob.Ask(cid, "Trade");
        cid.Click("TradeRequest/Buttons/Accept");
        Assert.That(bob.Rows("Trade/Body/Offers/Other/Slots/View/Slots"), Is.Empty, "the next trade starts empty");
        Assert.That(bob.Shows("Trade/Body/Buttons/Lock"));
    }

    [Test]
    public void NoTradeOrWindowIsLeft([Values("declines", "closes", "dies", "leaves", "is out of sight")] string partner)
    {
        cid.Click($"TradeRequest/Buttons/{(partner == "declines" ? "Decline" : "Accept")}");
        // Bob leaves the gold dialog open, so the end of the trade has to close a second window as
        // well.
        if (partner != "declines")
            bob.Click("Trade/Body/Buttons/Gold");
        switch (partner)
        {
            case "closes":
                cid.Click("Trade/Close");
                break;
            case "dies":
                cid.OnServer(static player =>
                {
                    player.CurrentHp = 0;
                    player.ValidateRecovery();
                });
                break;
            case "leaves":
                cid.Disconnect();
                break;
            case "is out of sight":
                cid.OnServer(static player => player.Teleport(new Vector3(0, 900, 300)));
                break;
        }
        session.Run(3);
        Assert.That(bob.Shows("Trade"), Is.False);
        Assert.That(bob.Do(static () => UISceneGlobal.Singleton!.uiInputDialog!.IsVisible()), Is.False);
        // Closed windows don't prove that the server has ended the trade, so its own state is
        // read.
        bob.OnServer(static player => Assert.That(player.DealingState, Is.EqualTo(DealingState.None)));
    }

    [Test]
    public void TheDeadBeginNoTrade([Values] bool isAskerDead, [Values] bool isAskedBefore)
    {
        // The waiting request is declined while both are alive, so that only the new one below
        // meets the dead.
        if (!isAskedBefore)
            cid.Click("TradeRequest/Buttons/Decline");
        (isAskerDead ? bob : cid).OnServer(static player =>
        {
            player.CurrentHp = 0;
            player.ValidateRecovery();
        });
        // The calls bypass the windows, so no hidden or disabled button can stand in for the
        // refusal.
        if (isAskedBefore)
            cid.Do(cid.Player.CallServerAcceptDealingRequest);
        else
            bob.Do(() => bob.Player.CallServerSendDealingRequest(cid.Player.ObjectId));
        session.Run(0.3);
        // With an earlier request cid's window may still be open, so it is left out of the check.
        Assert.That((bob.Shows("Trade"), !isAskedBefore && cid.Shows("TradeRequest")), Is.EqualTo((false, false)));
        // The one who acted reads the refusal: cid who accepted, or bob who asked.
        Assert.That((isAskedBefore ? cid : bob).Said(), Does.Contain("Cannot accept the trade request"));
    }

    [Test]
    public void AClickWithinOneFrameDoesNotReachTheGroundBehindTheButton()
    {
        var before = cid.Player.Transform.Position;
        // The release is queued for the same frame as the press that follows.
        cid.World.Input.Next.WentUp.Add(KeyCode.Mouse0);
        cid.Hand.Press(cid["TradeRequest/Buttons/Decline"]);
        session.Run(1);
        Assert.That(cid.Shows("TradeRequest"), Is.False);
        Assert.That(Vector3.Distance(cid.Player.Transform.Position, before), Is.LessThan(0.3));
    }

    [Test]
    public void TheRequestClosesWhenItLapses()
    {
        session.Peers.FrameSeconds = 0.1;
        session.Run(17);
        Assert.That(cid.TextOf("TradeRequest/Time"), Is.EqualTo("Time left to answer: 2 s"));
        cid.ChooseLanguage("German");
        session.Run(2);
        Assert.That(cid.Shows("TradeRequest"), Is.False);
    }

    [Test]
    public void TheRequestClosesWhenItsSenderLeaves()
    {
        Assert.That(cid.TextOf("TradeRequest/Title"), Is.EqualTo("Bob"));
        bob.Disconnect();
        session.Run(1);
        Assert.That(cid.Shows("TradeRequest"), Is.False);
    }
}
