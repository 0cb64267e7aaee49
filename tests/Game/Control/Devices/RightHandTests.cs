using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Control;

/// <summary>The keys around the arrows, for players with the mouse in their left hand.</summary>
public class RightHandTests
{
    [Test]
    public void TheKeysRoundTheArrowsDoWhatTheLeftHandsDo()
    {
        using var session = new Session();
        var seat = session.Host;
        var person = seat.Do(seat.World.FindAll<NpcEntity>).First(static npc => npc.SceneObject.Name.StartsWith("Marda"));
        seat.Do(() => person.Transform.Position = seat.Player.Transform.Position - Vector3.UnitZ * 1.8f);
        session.Run(0.2);
        seat.Tap(KeyCode.Delete);
        Assert.That(seat.Shows("Talk"));
        seat.Tap(KeyCode.Escape);
        byte weapons = seat.Player.EquipWeaponSet;
        seat.Tap(KeyCode.PageUp);
        Assert.That(seat.Player.EquipWeaponSet, Is.Not.EqualTo(weapons), "other weapons");
        seat.Tap(KeyCode.RightShift);
        Assert.That(seat.Player.ExtraMovementState, Is.EqualTo(ExtraMovementState.IsSprinting));
        seat.Hand.MoveTo(seat["Menu/Sheet"]);
        seat.Tap(KeyCode.RightControl);
        Assert.That(seat.Player.IsAttackingOrUsingSkill, "strikes");
        seat.Tap(KeyCode.Home);
        seat.Tap(KeyCode.Insert);
        Assert.That((seat.Shows("Sheet"), seat.Shows("Quests")), Is.EqualTo((true, true)));
    }
}
