namespace Vantrel.Game.UI;

/// <summary>Takes an item apart, or some of a stack.</summary>
public class UIDismantleItem : ItemServiceDialog
{
    public UILocaleKeySetting formatKeyReturnGold = UIFormatKeys.UI_FORMAT_GOLD;
    public UILocaleKeySetting formatKeyDismantleAmount = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UIItemAmounts? uiReturnItems;
    public TextWrapper? uiTextReturnGold;
    public TextWrapper? uiTextDismantleAmount;

    private (string? Id, short Amount) shown;

    public short DismantleAmount { get; private set; }

    public void OnClickSetDismantleAmount()
    {
        if (Amount < 2)
            SetAmount(Amount);
        else
        {
            UISceneGlobal.Singleton?.ShowInputDialog(
                LanguageManager.GetText(UITextKeys.UI_DISMANTLE_ITEM),
                LanguageManager.GetText(UITextKeys.UI_DISMANTLE_ITEM_DESCRIPTION),
                (int amount) => SetAmount((short)amount), 1, Amount, Amount);
        }
    }

    public void OnClickDismantle()
    {
        if (InventoryType == InventoryType.NonEquipItems)
            Ask(player => player.CallServerDismantleItem((short)IndexOfData, DismantleAmount));
    }

    /// <summary>All of it, until the player says otherwise.</summary>
    protected override void ShowService(CharacterItem? item)
    {
        if (shown != (item?.id, item?.amount ?? 0))
            DismantleAmount = item?.amount ?? 0;
        shown = (item?.id, item?.amount ?? 0);
        uiTextDismantleAmount?.text = formatKeyDismantleAmount.Format(DismantleAmount.ToText());
        var definition = item?.GetItem();
        uiTextReturnGold?.text = formatKeyReturnGold.Format(((definition?.dismantleReturnGold ?? 0) * DismantleAmount).ToText());
        var returned = definition == null
            ? []
            : GameDataHelpers.CombineItems(ItemServices.GetDismantleReturnItems(item!, DismantleAmount), null);
        uiReturnItems?.ShowIf(returned.Count > 0, returned);
    }

    private void SetAmount(short amount)
    {
        DismantleAmount = amount;
        UpdateData();
    }
}
