namespace Vantrel.Game.UI;

/// <summary>One item of an NPC's shop.</summary>
public class UINpcSellItem : UISelectionEntry<NpcSellItem>
{
    public UILocaleKeySetting formatKeySellPrice = UIFormatKeys.UI_FORMAT_SELL_PRICE;

    /// <summary>While the player has less gold than that.</summary>
    public UILocaleKeySetting formatKeySellPriceNotEnough = UIFormatKeys.UI_FORMAT_SELL_PRICE;
    public UICharacterItem? uiCharacterItem;
    public TextWrapper? uiTextSellPrice;
    public UICurrencyAmounts? uiSellPrices;
    public bool inactiveSellPriceIfZero;

    private ShownValue<int> gold;

    /// <summary>The index in the shop, which the buy request sends.</summary>
    public int IndexOfData { get; private set; }

    public override object? Subject => Data;

    private PlayerWatch Watch => field ??= new PlayerWatch(this, PlayerParts.Currencies, () => uiSellPrices?.ForceUpdate());

    public void Setup(NpcSellItem data, int indexOfData)
    {
        IndexOfData = indexOfData;
        Data = data;
    }

    public void OnClickBuy()
    {
        if (Data.item is not { } item)
        {
            Log.Warning(this, "Cannot buy item, the item data is empty");
            return;
        }
        int index = IndexOfData;
        if (item.MaxStack == 1)
        {
            World.Ui.RefuseSecondPress();
            Buy(index, 1);
        }
        else
        {
            UISceneGlobal.Singleton?.AskItemAmount(
                UITextKeys.UI_BUY_ITEM, UITextKeys.UI_BUY_ITEM_DESCRIPTION, item, amount => Buy(index, amount),
                item.MaxStack, 1, () => this.IsAlive() && SceneObject.ActiveInHierarchy && IndexOfData == index,
                PaidSum.Describe("BuySum", "You pay {0}", Data.sellPrice, Data.sellPrices));
        }
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        Watch.Begin();
        uiSellPrices?.ForceUpdate();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Watch.End();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (gold.Change(BasePlayerCharacterController.OwningCharacter?.Gold ?? 0))
            ShowPrice();
    }

    protected override void UpdateData()
    {
        var item = Data.item;
        if (item == null)
            uiCharacterItem?.Hide();
        else
        {
            uiCharacterItem?.Setup(
                new UICharacterItemData(item, 1, InventoryType.NonEquipItems),
                BasePlayerCharacterController.OwningCharacter, -1);
            uiCharacterItem?.Show();
        }
        ShowPrice();
        uiSellPrices?.Data = GameDataHelpers.CombineCurrencies(Data.sellPrices, null);
    }

    private void ShowPrice()
    {
        bool isEnough = BasePlayerCharacterController.OwningCharacter?.Gold >= Data.sellPrice;
        uiTextSellPrice?.ShowIf(
            !inactiveSellPriceIfZero || Data.sellPrice != 0,
            (isEnough ? formatKeySellPrice : formatKeySellPriceNotEnough).Format(Data.sellPrice.ToText()));
    }

    private static void Buy(int index, int amount) =>
        BasePlayerCharacterController.OwningCharacter?.CallServerBuyNpcItem((short)index, (short)amount);
}

public sealed class NpcSellItemEvent : ContentEvent<NpcSellItem>;

public sealed class UINpcSellItemEvent : ContentEvent<UINpcSellItem>;

public sealed class UINpcSellItemSelectionManager
    : UISelectionManager<NpcSellItem, UINpcSellItem, NpcSellItemEvent, UINpcSellItemEvent>;
