namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player holds a weapon that needs ammunition.</summary>
public class ReloadButtonActivator : ObjectActivator
{
    protected override bool ShouldActivate => BasePlayerCharacterController.OwningCharacter?.EquipWeapons is { } weapons
        && (IsReloadable(weapons.rightHand) || IsReloadable(weapons.leftHand));

    public static bool IsReloadable(CharacterItem? characterItem) =>
        characterItem?.GetWeaponItem()?.WeaponType?.requireAmmoType != null;
}
