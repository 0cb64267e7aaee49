namespace Vantrel.Game.UI;

/// <summary>A picture for the type of the weapon that the local player would attack with.</summary>
public sealed class ImageBasedOnEquippedWeaponType : ImageSwitcher<WeaponType>
{
    public List<WeaponTypeAndSprite> variesSprites = [];

    protected override IEnumerable<(WeaponType? Key, Sprite? Sprite)> Entries =>
        variesSprites.Select(static entry => (entry.weaponType, entry.sprite));

    protected override WeaponType? GetKey(BasePlayerCharacterEntity player)
    {
        // Not GetAvailableWeapon: for empty hands it makes a new record, and this runs every frame.
        var weapon = player.EquipWeapons.GetRightHandWeaponItem() ?? player.EquipWeapons.GetLeftHandWeaponItem();
        return (weapon ?? GameInstance.Singleton.DefaultWeaponItem).WeaponType;
    }

    public struct WeaponTypeAndSprite
    {
        public WeaponType? weaponType;
        public Sprite? sprite;
    }
}
