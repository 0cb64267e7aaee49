namespace Vantrel.Game.UI;

/// <summary>Repairs one item for gold.</summary>
public class UIRepairItem : ItemServiceDialog
{
    public UILocaleKeySetting formatKeyRequireGold = UIFormatKeys.UI_FORMAT_REQUIRE_GOLD;
    public UILocaleKeySetting formatKeyRequireGoldNotEnough = UIFormatKeys.UI_FORMAT_REQUIRE_GOLD_NOT_ENOUGH;
    public UILocaleKeySetting formatKeyDurability = UIFormatKeys.UI_FORMAT_ITEM_DURABILITY;
    public TextWrapper? uiTextRequireGold;
    public TextWrapper? uiTextDurability;
    public bool inactiveRequireGoldIfZero;

    public bool CanRepair { get; private set; }

    public void OnClickRepair() => Ask(player => player.CallServerRepairItem(InventoryType, (short)IndexOfData));

    protected override void ShowService(CharacterItem? item)
    {
        float maxDurability = 0;
        ItemRepairPrice price = default;
        CanRepair = item?.GetEquipmentItem() != null && OwningCharacter is { } player
            && item.GetItem()!.CanRepair(player, item.durability, out maxDurability, out price);
        var (gold, durability) = maxDurability > 0 ? (OwningCharacter!.Gold, item!.durability) : default;
        uiTextRequireGold.ShowPrice(gold, price.requireGold, formatKeyRequireGold, formatKeyRequireGoldNotEnough);
        uiTextRequireGold?.SetSceneObjectActive(!inactiveRequireGoldIfZero || price.requireGold != 0);
        uiTextDurability?.text = formatKeyDurability.Format(durability.ToText(), maxDurability.ToText());
    }
}
