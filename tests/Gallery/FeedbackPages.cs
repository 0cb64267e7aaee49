/*
 * Starts a single-player game in the plain or the painted start scene, leaves the player with
 * little health, food and water, and pictures the hit icons together with the warnings.
 */
using Vantrel.Game.Control;
using Vantrel.Game.Entities;
using Vantrel.Game.Network;

namespace Vantrel.Gallery;

/// <summary>Warnings and hit icons, in both worlds.</summary>
public class FeedbackPages : Page
{
    [Test]
    public void Hits() => ShowHits("Start");

    [Test]
    public void PaintedHits() => ShowHits("StartPainted");

    private void ShowHits(string startScene)
    {
        // The started game shows its own view and sun, so the page's camera and fixed hour are
        // switched off first.
        World.Rendering.MainCamera!.IsEnabled = false;
        Hour = null;
        new GameStarter { StartType = GameStartType.SinglePlayer }.Begin(startScene);
        // Frames must run for the map to come up; the player is read only after that.
        while (!GameStarter.IsMapUp)
            Pass(0.02);
        var player = BasePlayerCharacterController.OwningCharacter!;
        (player.CurrentHp, player.CurrentFood, player.CurrentWater) =
            (player.MaxHp / 5, player.MaxFood / 4, player.MaxWater / 10);
        player.CallAllAppendCombatAmount(CombatAmountType.BlockedDamage, 3);
        player.CallAllAppendCombatAmount(CombatAmountType.Miss, 0);
        Look("", 0.5);
    }
}
