namespace Vantrel.Game.UI;

/// <summary>Dismantles an item, or some of a stack.</summary>
public class UIDismantleItem : ItemServiceDialog
{
    public UILocaleKeySetting formatKeyReturnGold = UIFormatKeys.UI_FORMAT_GOLD;
    public UILocaleKeySetting formatKeyDismantleAmount = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UIItemAmounts? uiReturnItems;
    public TextWrapper? uiTextReturnGold;
    public TextWrapper? uiTextDismantleAmount;

    /// <summary>Kept, because an item's details bind this panel anew at each change of the bag.</summary>
    private (string? ItemId, short Amount) chosen;

    /// <summary>Defaults to the whole stack. A partial dismantle doesn't change it.</summary>
    public short DismantleAmount
    {
        get;
        set
        {
            field = value;
            uiTextDismantleAmount?.text = formatKeyDismantleAmount.Format(value.ToText());
        }
    }

    public override void Hide()
    {
        chosen = default;
        base.Hide();
    }

    public void OnClickSetDismantleAmount()
    {
        if (Amount < 2 || CharacterItem?.GetItem() is not { } item)
        {
            OnDismantleItemAmountConfirmed(Amount);
            return;
        }
        string id = CharacterItem.id;
        UISceneGlobal.Singleton?.AskItemAmount(
            UITextKeys.UI_DISMANTLE_ITEM, UITextKeys.UI_DISMANTLE_ITEM_DESCRIPTION, item, OnDismantleItemAmountConfirmed,
            Amount, Amount, () => this.IsAlive() && SceneObject.ActiveInHierarchy && CharacterItem?.id == id);
    }

    public void OnDismantleItemAmountConfirmed(int amount)
    {
        DismantleAmount = (short)amount;
        chosen = (CharacterItem?.id, DismantleAmount);
        OnUpdateCharacterItems();
    }

    public void OnClickDismantle()
    {
        if (InventoryType == InventoryType.NonEquipItems)
            Ask(player => player.CallServerDismantleItem((short)IndexOfData, DismantleAmount));
    }

    protected override void UpdateData()
    {
        DismantleAmount = CharacterItem?.id == chosen.ItemId ? Math.Min(chosen.Amount, Amount) : Amount;
        base.UpdateData();
    }

    protected override void ShowService(CharacterItem? item)
    {
        long gold = (long)(item?.GetItem()?.DismantleReturnGold ?? 0) * DismantleAmount;
        uiTextReturnGold?.ShowIf(gold != 0, formatKeyReturnGold.Format(gold.ToText()));
        var returned = item == null
            ? []
            : GameDataHelpers.CombineItems(ItemServices.GetDismantleReturnItems(item, DismantleAmount), null);
        uiReturnItems?.showAsRequirement = false;
        uiReturnItems?.ShowIf(returned.Count > 0, returned);
    }
}
