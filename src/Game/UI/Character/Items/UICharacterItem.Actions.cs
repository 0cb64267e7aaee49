namespace Vantrel.Game.UI;

// What the player can do with the item, by the layout's buttons and by dragging it somewhere. A refusal is silent here: the
// buttons of what can't be done aren't shown, and what the server refuses comes as a notice.
public partial class UICharacterItem
{
    private bool IsCarried => IsOwningCharacter() && InventoryType == InventoryType.NonEquipItems;

    private bool IsOwnEquipment => IsOwningCharacter() && EquipmentItem != null;

    public void OnClickEquip()
    {
        if (IsCarried)
            Send(1, static (player, item, _) => player.CallServerEquipItem((short)item.IndexOfData));
    }

    /// <summary>The hands' records know the weapon set that they are in.</summary>
    public void OnClickUnEquip()
    {
        if (IsOwningCharacter() && InventoryType != InventoryType.NonEquipItems)
            Send(1, static (player, item, _) => player.RequestUnEquipItem(
                item.InventoryType, (short)item.IndexOfData, item.CharacterItem!.equipSlotIndex));
    }

    /// <summary>As from a hotkey, so what has to be aimed is aimed.</summary>
    public void OnClickUse()
    {
        if (IsOwningCharacter())
            Send(1, static (_, item, _) => UICharacterHotkeys.SetupAndUseOtherHotkey(HotkeyType.Item, item.CharacterItem!.id));
    }

    public void OnClickDrop()
    {
        if (IsCarried)
            AskAmount(UITextKeys.UI_DROP_ITEM, UITextKeys.UI_DROP_ITEM_DESCRIPTION,
                static (player, item, amount) => player.CallServerDropItem((short)item.IndexOfData, amount));
    }

    public void OnClickSell()
    {
        if (IsCarried)
            AskAmount(UITextKeys.UI_SELL_ITEM, UITextKeys.UI_SELL_ITEM_DESCRIPTION,
                static (player, item, amount) => player.CallServerSellItem((short)item.IndexOfData, amount));
    }

    public void OnClickSetDealingItem()
    {
        if (IsCarried)
            AskAmount(UITextKeys.UI_OFFER_ITEM, UITextKeys.UI_OFFER_ITEM_DESCRIPTION,
                static (player, item, amount) => player.CallServerSetDealingItem((short)item.IndexOfData, amount));
    }

    public void OnClickMoveToStorage()
    {
        if (IsCarried)
            AskAmount(UITextKeys.UI_MOVE_ITEM_TO_STORAGE, UITextKeys.UI_MOVE_ITEM_TO_STORAGE_DESCRIPTION,
                static (player, item, amount) => player.CallServerMoveItemToStorage((short)item.IndexOfData, amount, -1));
    }

    public void OnClickMoveFromStorage()
    {
        if (IsOwningCharacter() && InventoryType == InventoryType.StorageItems)
            AskAmount(UITextKeys.UI_MOVE_ITEM_FROM_STORAGE, UITextKeys.UI_MOVE_ITEM_FROM_STORAGE_DESCRIPTION,
                static (player, item, amount) => player.CallServerMoveItemFromStorage((short)item.IndexOfData, amount, -1));
    }

    public void OnClickSetRefineItem()
    {
        if (IsOwnEquipment)
            OpenDialog(static (screen, item) => screen.ShowRefineItemDialog(item.InventoryType, item.IndexOfData));
    }

    public void OnClickRefineItem()
    {
        if (GameInstance.Singleton.canRefineItemByPlayer && IsOwnEquipment && new Shown(this).IsStillThere(OwningCharacter!))
            OwningCharacter!.CallServerRefineItem(InventoryType, (short)IndexOfData);
    }

    public void OnClickSetDismantleItem()
    {
        if (IsCarried && GameInstance.Singleton.dismantleFilter.Filter(Filled))
            OpenDialog(static (screen, item) => screen.ShowDismantleItemDialog(item.InventoryType, item.IndexOfData));
    }

    public void OnClickDismantleItem()
    {
        if (GameInstance.Singleton.canDismantleItemByPlayer && IsCarried && GameInstance.Singleton.dismantleFilter.Filter(Filled))
            AskAmount(UITextKeys.UI_DISMANTLE_ITEM, UITextKeys.UI_DISMANTLE_ITEM_DESCRIPTION,
                static (player, item, amount) => player.CallServerDismantleItem((short)item.IndexOfData, amount));
    }

    public void OnClickSetRepairItem()
    {
        if (IsOwnEquipment)
            OpenDialog(static (screen, item) => screen.ShowRepairItemDialog(item.InventoryType, item.IndexOfData));
    }

    public void OnClickRepairItem()
    {
        if (GameInstance.Singleton.canRepairItemByPlayer && IsOwnEquipment && new Shown(this).IsStillThere(OwningCharacter!))
            OwningCharacter!.CallServerRepairItem(InventoryType, (short)IndexOfData);
    }

    public void OnClickSetEnhanceSocketItem()
    {
        if (IsOwnEquipment)
            OpenDialog(static (screen, item) => screen.ShowEnhanceSocketItemDialog(item.InventoryType, item.IndexOfData));
    }

    /// <summary>A single thing needs no question.</summary>
    private void AskAmount(UITextKeys title, UITextKeys description, Action<BasePlayerCharacterEntity, Shown, short> send)
    {
        short amount = CharacterItem?.amount ?? 0;
        if (amount == 1)
        {
            Send(1, send);
            return;
        }
        var shown = new Shown(this);
        UISceneGlobal.Singleton?.ShowInputDialog(
            LanguageManager.GetText(title), LanguageManager.GetText(description),
            (int confirmed) => Send(shown, (short)confirmed, send), 1, amount, amount);
    }

    private void Send(short amount, Action<BasePlayerCharacterEntity, Shown, short> send) => Send(new Shown(this), amount, send);

    /// <summary>
    /// Requests name a place, and meanwhile something else may have come to lie there: then nothing is sent. Rows get new data
    /// under the player's hand, hence the copy.
    /// </summary>
    private void Send(Shown shown, short amount, Action<BasePlayerCharacterEntity, Shown, short> send)
    {
        if (OwningCharacter is not { } player || !shown.IsStillThere(player))
            return;
        Deselect(selectionManager);
        send(player, shown, amount);
    }

    private void OpenDialog(Action<BaseUISceneGameplay, UICharacterItem> open)
    {
        if (BaseUISceneGameplay.Singleton is { } screen)
            open(screen, this);
        Deselect(selectionManager);
    }

    private static void Deselect(UISelectionManager? selectionManager)
    {
        if (selectionManager.IsAlive())
            selectionManager.DeselectSelectedUI();
    }

    /// <summary>What the player saw when it clicked.</summary>
    private readonly record struct Shown(InventoryType InventoryType, int IndexOfData, CharacterItem? CharacterItem, string Id)
    {
        public Shown(UICharacterItem entry)
            : this(entry.InventoryType, entry.IndexOfData, entry.CharacterItem, entry.CharacterItem?.id ?? "") { }

        public bool IsStillThere(BasePlayerCharacterEntity player)
        {
            var sets = player.SelectableWeaponSets;
            byte set = CharacterItem?.equipSlotIndex ?? 0;
            var present = InventoryType switch
            {
                InventoryType.StorageItems => player.StorageItems.ElementAtOrDefault(IndexOfData),
                InventoryType.EquipWeaponRight => set < sets.Count ? sets[set].rightHand : null,
                InventoryType.EquipWeaponLeft => set < sets.Count ? sets[set].leftHand : null,
                _ => new ItemPlace(InventoryType, IndexOfData).TryRead(player, out var item) ? item : null,
            };
            return present.NotEmptySlot() && present.id == Id;
        }
    }
}
