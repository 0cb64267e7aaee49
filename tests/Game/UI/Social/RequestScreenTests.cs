/*
 * Sends a trade request from one player to another and checks on the receiver's own screen that it
 * appears without halting the character, and that it can be accepted once the bag is open.
 */
namespace Vantrel.Game.Tests.UI;

/// <summary>How another player's request affects its receiver.</summary>
public class RequestScreenTests
{
    [Test]
    public void AShooterPlaysOnAndAnswersWithTheBagOpen()
    {
        using var session = new Session(guests: 1, className: "Fowler", body: "ReedMarksman");
        var (ann, bob) = (session.Seats[0], session.Seats[1]);
        bool IsHalted() => bob.Do(static () =>
            ((ShooterPlayerCharacterController)BasePlayerCharacterController.Singleton!).IsBlockController);
        uint asked = bob.Player.ObjectId;
        // A direct call needs no menu and no walk over to bob.
        ann.Do(() => ann.Player.CallServerSendDealingRequest(asked));
        session.Run(0.2);
        Assert.That((bob.Shows("TradeRequest/Keys/Text"), IsHalted()), Is.EqualTo((true, false)));
        bob.Tap(KeyCode.I);
        bob.Click("TradeRequest/Buttons/Accept");
        Assert.That(bob.Shows("Trade"));
    }
}
