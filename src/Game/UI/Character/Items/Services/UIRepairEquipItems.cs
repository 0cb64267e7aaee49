namespace Vantrel.Game.UI;

/// <summary>Repairs the weapons in hand and all worn armour at once, and shows what that costs.</summary>
public class UIRepairEquipItems : UIBase
{
    // {0}: the player's gold, {1}: the sum of the prices.
    public UILocaleKeySetting formatKeyRequireGold = UIFormatKeys.UI_FORMAT_REQUIRE_GOLD;
    public UILocaleKeySetting formatKeyRequireGoldNotEnough = UIFormatKeys.UI_FORMAT_REQUIRE_GOLD_NOT_ENOUGH;
    public TextWrapper? uiTextRequireGold;

    private ShownValue<(int Gold, long Price)> shownPrice;

    public static BasePlayerCharacterEntity? OwningCharacter => BasePlayerCharacterController.OwningCharacter;

    public void OnClickRepairEquipItems() => OwningCharacter?.CallServerRepairEquipItems();

    protected override void OnAfterFrame()
    {
        if (OwningCharacter is not { } player)
            return;
        long price = GetPrice(player.EquipWeapons.rightHand) + GetPrice(player.EquipWeapons.leftHand);
        for (int i = 0; i < player.EquipItems.Count; i++)
            price += GetPrice(player.EquipItems[i]);
        if (shownPrice.Change((player.Gold, price)))
            uiTextRequireGold.ShowPrice(player.Gold, price, formatKeyRequireGold, formatKeyRequireGoldNotEnough);
    }

    private static long GetPrice(CharacterItem item) =>
        item.IsEmptySlot() ? 0 : item.GetItem()!.GetRepairPrice(item.durability).requireGold;
}
