namespace Vantrel.Game.UI;

/// <summary>The drop target of an inventory, storage or equipment slot.</summary>
public class UICharacterItemDropHandler : ItemSlotDropHandler
{
    protected override bool Take(UIDragHandler drag, UICharacterItem slot)
    {
        if (drag is not UICharacterItemDragHandler { uiCharacterItem: { } dragged } item || dragged == slot
            || slot.RecordId != null && !slot.IsStillThere)
            return false;
        switch (item.sourceLocation)
        {
            case UICharacterItemDragHandler.SourceLocation.NonEquipItems:
                OnDropNonEquipItem(dragged, slot);
                return true;
            case UICharacterItemDragHandler.SourceLocation.StorageItems:
                OnDropStorageItem(dragged, slot);
                return true;
            default:
                return false;
        }
    }

    protected virtual void OnDropNonEquipItem(UICharacterItem dragged, UICharacterItem slot)
    {
        var (from, to) = ((short)dragged.IndexOfData, (short)slot.IndexOfData);
        if (slot.InventoryType == InventoryType.NonEquipItems)
            UICharacterItem.OwningCharacter?.CallServerSwapOrMergeItem(from, to);
        else if (slot.InventoryType == InventoryType.StorageItems)
            UICharacterItem.OwningCharacter?.CallServerMoveItemToStorage(from, dragged.CharacterItem!.amount, to);
        else
            slot.EquipItem(dragged);
    }

    private static void OnDropStorageItem(UICharacterItem dragged, UICharacterItem slot)
    {
        var (from, to) = ((short)dragged.IndexOfData, (short)slot.IndexOfData);
        if (slot.InventoryType == InventoryType.StorageItems)
            UICharacterItem.OwningCharacter?.CallServerSwapOrMergeStorageItem(from, to);
        else if (slot.InventoryType == InventoryType.NonEquipItems)
            UICharacterItem.OwningCharacter?.CallServerMoveItemFromStorage(from, dragged.CharacterItem!.amount, to);
    }
}
