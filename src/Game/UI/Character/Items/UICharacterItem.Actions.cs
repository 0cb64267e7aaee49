namespace Vantrel.Game.UI;

// The item's actions, triggered by buttons and by drag and drop. Refusals are silent here: buttons of unavailable
// actions are hidden, and the server reports its own refusals as game messages.
public partial class UICharacterItem
{
    /// <summary>
    /// True for the player's own equipment that refine, repair and socket requests can address. They look up a hand's
    /// item in the active weapon set, so weapons of other sets are excluded.
    /// </summary>
    internal bool IsServiceable => IsOwningCharacter() && EquipmentItem != null
        && new ItemPlace(InventoryType, IndexOfData).TryRead(OwningCharacter!, out var item) && item.id == RecordId;

    /// <summary>False for what is only listed like the bag's things, such as drops and a socket's enhancers.</summary>
    private bool IsCarried => IsOwningCharacter() && InventoryType == InventoryType.NonEquipItems && IsStillThere;

    private bool IsDismantlable => IsCarried && GameInstance.Singleton.dismantleFilter.Filter(Filled);

    /// <summary>Requests address a slot, which may hold another item by now than when the entry was filled.</summary>
    internal bool IsStillThere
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

    /// <summary>Where items can go from the bag.</summary>
    private (bool? Shop, bool? Storage) OpenPlaces => (Hud?.IsShopDialogVisible(), Hud?.IsStorageDialogVisible());

    public void OnClickEquip()
    {
        if (IsCarried)
            Send(static (player, index) => player.CallServerEquipItem(index));
    }

    /// <summary>For an item in a hand, equipSlotIndex is its weapon set.</summary>
    public void OnClickUnEquip()
    {
        if (IsOwningCharacter() && InventoryType != InventoryType.NonEquipItems)
            Send((player, index) => player.RequestUnEquipItem(InventoryType, index, CharacterItem!.equipSlotIndex));
    }

    /// <summary>
    /// Goes through a hotkey, so that items with aim controls are aimed first. The bag closes for that: it lies over the
    /// world, and an open window keeps the crosshair still.
    /// </summary>
    public void OnClickUse()
    {
        if (!IsOwningCharacter())
            return;
        Send((_, _) => UICharacterHotkeys.SetupAndUseOtherHotkey(HotkeyType.Item, CharacterItem!.id));
        if (UICharacterHotkeys.UsingHotkey != null)
            SceneObject.GetInParents<UINonEquipItems>()?.Hide();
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
        {
            AskAmount(
                UITextKeys.UI_SELL_ITEM, UITextKeys.UI_SELL_ITEM_DESCRIPTION, OnSellItemAmountConfirmed,
                PaidSum.Describe("SellSum", "You get {0}", CharacterItem?.GetItem()?.SellPrice ?? 0));
        }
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

    /// <summary>Skips the dialog for a stack of one.</summary>
    private void AskAmount(
        UITextKeys title, UITextKeys description, Action<int> onConfirmed, Func<int, string>? describeSum = null)
    {
        short amount = CharacterItem?.amount ?? 0;
        if (CharacterItem?.GetItem() is not { } item)
            return;
        if (amount == 1)
        {
            onConfirmed(1);
            return;
        }
        var asked = (InventoryType, RecordId, OpenPlaces);
        // While the dialog is open, a refill may give the entry another item, or fewer of the same: a fire burns its fuel.
        UISceneGlobal.Singleton?.AskItemAmount(
            title, description, item, chosen => onConfirmed(Math.Min(chosen, CharacterItem!.amount)), amount, amount,
            () => this.IsAlive() && SceneObject.ActiveInHierarchy && asked == (InventoryType, RecordId, OpenPlaces),
            describeSum);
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
