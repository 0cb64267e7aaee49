namespace Vantrel.Game.Tests.Player;

/// <summary>A body that uses the extension point for dropping a weapon set.</summary>
public sealed class WeaponDropper : PlayerCharacterEntity
{
    public void Drop(EquipWeapons weapons, BaseGameEntity looter) =>
        DropSelectableWeaponsOnDeath(weapons, looter.ObjectId, setIndex: 0);
}
