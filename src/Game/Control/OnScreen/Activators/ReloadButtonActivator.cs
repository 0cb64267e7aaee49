namespace Vantrel.Game.Control;

/// <summary>Shows its objects while the local player holds a weapon that needs ammunition.</summary>
public class ReloadButtonActivator : ObjectActivator
{
    public bool canReload => BasePlayerCharacterController.OwningCharacter?.EquipWeapons is { } weapons
        && (IsReloadable(weapons.rightHand) || IsReloadable(weapons.leftHand));

    protected override bool? ShouldActivate => canReload;

    public static bool IsReloadable(CharacterItem? characterItem) =>
        characterItem?.GetWeaponItem()?.WeaponType?.requireAmmoType != null;
}
