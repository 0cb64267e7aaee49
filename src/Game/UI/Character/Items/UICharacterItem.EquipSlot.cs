namespace Vantrel.Game.UI;

// An entry can represent an equipment slot, filled or empty.
public partial class UICharacterItem
{
    public bool IsSetupAsEquipSlot { get; private set; }

    public string EquipPosition { get; private set; } = "";

    /// <summary>For a hand slot, the weapon set.</summary>
    public byte EquipSlotIndex { get; private set; }

    public void SetupAsEquipSlot(string equipPosition, byte equipSlotIndex) =>
        (IsSetupAsEquipSlot, EquipPosition, EquipSlotIndex) = (true, equipPosition, equipSlotIndex);

    /// <summary>Equips an inventory item in this slot if it fits the slot.</summary>
    public void EquipItem(UICharacterItem carried)
    {
        if (!IsSetupAsEquipSlot || OwningCharacter is not { } player || carried.CharacterItem is not { } item)
            return;
        bool isFitting = InventoryType == InventoryType.EquipItems
            ? item.GetArmorItem()?.EquipPosition == EquipPosition
            : item.GetWeaponItem() != null || item.GetShieldItem() != null;
        if (isFitting)
            player.CallServerEquipItem((short)carried.IndexOfData, InventoryType, EquipSlotIndex);
        else
            player.QueueGameMessage(GameMessage.Type.CannotEquip);
    }
}
