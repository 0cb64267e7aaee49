namespace Vantrel.Game.UI;

// An entry may stand for a place to wear something, whatever is in it.
public partial class UICharacterItem
{
    public bool IsSetupAsEquipSlot { get; private set; }

    public string EquipPosition { get; private set; } = "";

    /// <summary>Of a hand: the weapon set.</summary>
    public byte EquipSlotIndex { get; private set; }

    public void SetupAsEquipSlot(string equipPosition, byte equipSlotIndex) =>
        (IsSetupAsEquipSlot, EquipPosition, EquipSlotIndex) = (true, equipPosition, equipSlotIndex);

    /// <summary>Puts on here what the player carries, if it is meant for this place.</summary>
    public void Wear(UICharacterItem carried)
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
