using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Player;

// Buying and selling while the current NPC dialog is a shop.
public abstract partial class BasePlayerCharacterEntity
{
    /// <param name="index">Of the shop's entry.</param>
    public bool CallServerBuyNpcItem(short index, short amount) =>
        !this.IsDead() && MayNameIndex() && Call(ServerBuyNpcItem, index, amount);

    public bool CallServerSellItem(short index, short amount) =>
        !this.IsDead() && HasSlot(index) && MayNameIndex() && Call(ServerSellItem, index, amount);

    /// <summary>Whole stacks.</summary>
    public bool CallServerSellItems(short[] indexes) =>
        !this.IsDead() && indexes.Length > 0 && MayNameIndex() && Call(ServerSellItems, indexes);

    /// <summary>On the server.</summary>
    public bool AccessingNpcShopDialog([NotNullWhen(true)] out NpcDialog? dialog)
    {
        dialog = this.IsDead() ? null : CurrentNpcDialog as NpcDialog;
        if (dialog is not { type: NpcDialogType.Shop })
            dialog = null;
        return dialog != null;
    }

    [ToServer]
    protected virtual void ServerBuyNpcItem(short index, short amount)
    {
        if (!AccessingNpcShopDialog(out var dialog) || index < 0 || index >= dialog.sellItems.Count || amount < 1
            || dialog.sellItems[index] is not { item: { } item } sellItem)
            return;
        if (!CurrentGameplayRule.CurrenciesEnoughToBuyItem(this, sellItem, amount))
            Notify(sellItem.sellPrices.Count > 0 ? GameMessage.Type.NotEnoughCurrencies : GameMessage.Type.NotEnoughGold);
        else if (this.IncreasingItemsWillOverwhelming(item.DataId, amount))
            Notify(GameMessage.Type.CannotCarryAnymore);
        else
        {
            CurrentGameplayRule.DecreaseCurrenciesWhenBuyItem(this, sellItem, amount);
            Give(item, amount);
            this.FillEmptySlots();
        }
    }

    [ToServer]
    protected virtual void ServerSellItem(short index, short amount)
    {
        if (!AccessingNpcShopDialog(out _) || !HasSlot(index) || amount < 1 || amount > NonEquipItems[index].amount
            || NonEquipItems[index].GetItem() is not { } item || !this.DecreaseItemsByIndex(index, amount))
            return;
        this.FillEmptySlots();
        CurrentGameplayRule.IncreaseCurrenciesWhenSellItem(this, item, amount);
    }

    [ToServer]
    protected virtual void ServerSellItems(short[] indexes)
    {
        // Highest index first: removing shifts the later slots.
        foreach (short index in indexes.Distinct().OrderDescending())
        {
            if (HasSlot(index))
                ServerSellItem(index, NonEquipItems[index].amount);
        }
    }
}
