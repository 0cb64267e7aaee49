namespace Vantrel.Game.UI;

// What the player can do with the item, by the layout's buttons and by dragging it somewhere. A refusal is silent here: the
// buttons of what can't be done aren't shown, and what the server refuses comes as a notice.
public partial class UICharacterItem
{
    /// <summary>
    /// The player's own equipment, where the requests to refine, repair and socket find it. They look for a hand's item in
    /// the weapon set in use, so a weapon of another set is out of their reach.
    /// </summary>
    internal bool IsServiceable => IsOwningCharacter() && EquipmentItem != null
        && new ItemPlace(InventoryType, IndexOfData).TryRead(OwningCharacter!, out var item) && item.id == RecordId;

    private bool IsCarried => IsOwningCharacter() && InventoryType == InventoryType.NonEquipItems;

    private bool IsDismantlable => IsCarried && GameInstance.Singleton.dismantleFilter.Filter(Filled);

    /// <summary>Requests name a place, and another item may have come to lie there since the entry was filled.</summary>
    private bool IsStillThere
    {
        get
        {
            if (OwningCharacter is not { } player || Filled is not { } shown)
                return false;
            var hands = player.SelectableWeaponSets.ElementAtOrDefault(shown.equipSlotIndex);
            var present = InventoryType switch
            {
                InventoryType.StorageItems => player.StorageItems.ElementAtOrDefault(IndexOfData),
                InventoryType.EquipWeaponRight => hands?.rightHand,
                InventoryType.EquipWeaponLeft => hands?.leftHand,
                _ => new ItemPlace(InventoryType, IndexOfData).TryRead(player, out var item) ? item : null,
            };
            return present.NotEmptySlot() && present.id == shown.id;
        }
    }

    public void OnClickEquip()
    {
        if (IsCarried)
            Send(static (player, index) => player.CallServerEquipItem(index));
    }

    /// <summary>The hands' records know the weapon set that they are in.</summary>
    public void OnClickUnEquip()
    {
        if (IsOwningCharacter() && InventoryType != InventoryType.NonEquipItems)
            Send((player, index) => player.RequestUnEquipItem(InventoryType, index, CharacterItem!.equipSlotIndex));
    }

    /// <summary>As from a hotkey, so what has to be aimed is aimed.</summary>
    public void OnClickUse()
    {
        if (IsOwningCharacter())
            Send((_, _) => UICharacterHotkeys.SetupAndUseOtherHotkey(HotkeyType.Item, CharacterItem!.id));
    }

    public void OnClickDrop()
    {
        if (IsCarried)
            AskAmount(UITextKeys.UI_DROP_ITEM, UITextKeys.UI_DROP_ITEM_DESCRIPTION, OnDropAmountConfirmed);
    }

    public void OnDropAmountConfirmed(int amount) =>
        Send((player, index) => player.CallServerDropItem(index, (short)amount));

    public void OnClickSell()
    {
        if (IsCarried)
            AskAmount(UITextKeys.UI_SELL_ITEM, UITextKeys.UI_SELL_ITEM_DESCRIPTION, OnSellItemAmountConfirmed);
    }

    public void OnSellItemAmountConfirmed(int amount) =>
        Send((player, index) => player.CallServerSellItem(index, (short)amount));

    public void OnClickSetDealingItem()
    {
        if (IsCarried)
            AskAmount(UITextKeys.UI_OFFER_ITEM, UITextKeys.UI_OFFER_ITEM_DESCRIPTION, OnSetDealingItemAmountConfirmed);
    }

    public void OnSetDealingItemAmountConfirmed(int amount) =>
        Send((player, index) => player.CallServerSetDealingItem(index, (short)amount));

    public void OnClickMoveToStorage()
    {
        if (IsCarried)
        {
            AskAmount(
                UITextKeys.UI_MOVE_ITEM_TO_STORAGE, UITextKeys.UI_MOVE_ITEM_TO_STORAGE_DESCRIPTION, OnClickMoveToStorage);
        }
    }

    public void OnClickMoveToStorage(int amount) =>
        Send((player, index) => player.CallServerMoveItemToStorage(index, (short)amount, -1));

    public void OnClickMoveFromStorage()
    {
        if (IsOwningCharacter() && InventoryType == InventoryType.StorageItems)
        {
            AskAmount(
                UITextKeys.UI_MOVE_ITEM_FROM_STORAGE, UITextKeys.UI_MOVE_ITEM_FROM_STORAGE_DESCRIPTION,
                OnClickMoveFromStorage);
        }
    }

    public void OnClickMoveFromStorage(int amount) =>
        Send((player, index) => player.CallServerMoveItemFromStorage(index, (short)amount, -1));

    public void OnClickSetRefineItem()
    {
        if (IsServiceable)
            OpenDialog(hud => hud.ShowRefineItemDialog(InventoryType, IndexOfData));
    }

    public void OnClickRefineItem()
    {
        if (GameInstance.Singleton.canRefineItemByPlayer && IsServiceable)
            OwningCharacter!.CallServerRefineItem(InventoryType, (short)IndexOfData);
    }

    public void OnClickSetDismantleItem()
    {
        if (IsDismantlable)
            OpenDialog(hud => hud.ShowDismantleItemDialog(InventoryType, IndexOfData));
    }

    public void OnClickDismantleItem()
    {
        if (GameInstance.Singleton.canDismantleItemByPlayer && IsDismantlable)
        {
            AskAmount(
                UITextKeys.UI_DISMANTLE_ITEM, UITextKeys.UI_DISMANTLE_ITEM_DESCRIPTION, OnDismantleItemAmountConfirmed);
        }
    }

    public void OnDismantleItemAmountConfirmed(int amount) =>
        Send((player, index) => player.CallServerDismantleItem(index, (short)amount));

    public void OnClickSetRepairItem()
    {
        if (IsServiceable)
            OpenDialog(hud => hud.ShowRepairItemDialog(InventoryType, IndexOfData));
    }

    public void OnClickRepairItem()
    {
        if (GameInstance.Singleton.canRepairItemByPlayer && IsServiceable)
            OwningCharacter!.CallServerRepairItem(InventoryType, (short)IndexOfData);
    }

    public void OnClickSetEnhanceSocketItem()
    {
        if (IsServiceable)
            OpenDialog(hud => hud.ShowEnhanceSocketItemDialog(InventoryType, IndexOfData));
    }

    /// <summary>A single item needs no question.</summary>
    private void AskAmount(UITextKeys title, UITextKeys description, Action<int> onConfirmed)
    {
        short amount = CharacterItem?.amount ?? 0;
        if (amount == 1)
        {
            onConfirmed(1);
            return;
        }
        var asked = (InventoryType, IndexOfData, RecordId);
        UISceneGlobal.Singleton?.ShowInputDialog(
            LanguageManager.GetText(title), LanguageManager.GetText(description), Confirm, 1, amount, amount);

        // A refill may give the entry another item while the question is open.
        void Confirm(int confirmed)
        {
            if (asked == (InventoryType, IndexOfData, RecordId))
                onConfirmed(confirmed);
        }
    }

    private void Send(Action<BasePlayerCharacterEntity, short> request)
    {
        if (!IsStillThere)
            return;
        DeselectInList();
        request(OwningCharacter!, (short)IndexOfData);
    }

    private void OpenDialog(Action<BaseUISceneGameplay> open)
    {
        if (Hud is { } hud)
            open(hud);
        DeselectInList();
    }

    private void DeselectInList()
    {
        if (selectionManager.IsAlive())
            selectionManager.DeselectSelectedUI();
    }
}
