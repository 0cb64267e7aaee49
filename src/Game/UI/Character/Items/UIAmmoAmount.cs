namespace Vantrel.Game.UI;

/// <summary>Shows each hand's loaded ammunition and the matching ammunition in the inventory.</summary>
public class UIAmmoAmount : OwningCharacterPanel
{
    public SceneObject? uiRightHandAmmoRoot;
    public TextWrapper? uiTextRightHandCurrentAmmo;
    public TextWrapper? uiTextRightHandReserveAmmo;
    public SceneObject? uiLeftHandAmmoRoot;
    public TextWrapper? uiTextLeftHandCurrentAmmo;
    public TextWrapper? uiTextLeftHandReserveAmmo;

    private protected override PlayerParts WatchedParts =>
        PlayerParts.Weapons | PlayerParts.EquipItems | PlayerParts.NonEquipItems;

    protected override void Refill()
    {
        var hands = character?.EquipWeapons;
        UpdateUI(uiRightHandAmmoRoot, uiTextRightHandCurrentAmmo, uiTextRightHandReserveAmmo, hands?.rightHand);
        UpdateUI(uiLeftHandAmmoRoot, uiTextLeftHandCurrentAmmo, uiTextLeftHandReserveAmmo, hands?.leftHand);
    }

    /// <summary>Draws one hand. A weapon without a magazine shows only the reserve.</summary>
    protected void UpdateUI(
        SceneObject? root, TextWrapper? textCurrentAmmo, TextWrapper? textReserveAmmo, CharacterItem? characterItem)
    {
        var weapon = characterItem?.GetWeaponItem();
        var ammoType = weapon?.WeaponType?.requireAmmoType;
        root?.SetActive(ammoType != null);
        textCurrentAmmo?.ShowIf(ammoType != null && weapon!.AmmoCapacity > 0, (characterItem?.ammo ?? 0).ToText());
        textReserveAmmo?.ShowIf(ammoType != null, character.CountAmmos(ammoType).ToText());
    }
}
