namespace Vantrel.Game.UI;

/// <summary>
/// A character's equipment: a slot, placed by the layout, for each hand of each weapon set and each piece of armour,
/// with details of the selected item.
/// </summary>
public class UIEquipItems : OwningCharacterList<UICharacterItem>
{
    private const string RIGHT_HAND = "<RIGHT_HAND>";
    private const string LEFT_HAND = "<LEFT_HAND>";

    public UICharacterItem? uiItemDialog;

    // For a layout with a single weapon set.
    public UICharacterItem? rightHandSlot;
    public UICharacterItem? leftHandSlot;
    public List<UIEquipWeaponsPair> equipWeaponSlots = [];
    public List<UIEquipItemPair> otherEquipSlots = [];

    public UICharacterItemSelectionManager CacheItemSelectionManager =>
        UISelectionManager.Of<UICharacterItemSelectionManager>(this, UISelectionMode.SelectSingle);

    private Dictionary<(string EquipPosition, int Index), UICharacterItem> Slots => field ??= FindSlots();

    private protected override DetailList<UICharacterItem> List => field ??=
        new DetailList<UICharacterItem>(CacheItemSelectionManager)
        {
            Dialog = uiItemDialog,
            FillDialog = entry => uiItemDialog!.SetupAsDetailsOf(entry),
            Key = static entry => entry.RecordId,
            CanSelect = static entry => entry.CharacterItem.NotEmptySlot(),
        };

    private protected override PlayerParts WatchedParts => PlayerParts.Weapons | PlayerParts.EquipItems;

    protected override void Refill() => List.Refresh(Slots.Values, FillSlots);

    private void FillSlots()
    {
        foreach (var slot in Slots.Values)
            Empty(slot, slot.InventoryType);
        if (character == null)
            return;
        for (int i = 0; i < character.EquipItems.Count; i++)
        {
            var item = character.EquipItems[i];
            if (item.GetArmorItem() is { } armor)
                Fill((armor.EquipPosition, item.equipSlotIndex), item, InventoryType.EquipItems, i);
        }
        for (byte set = 0; set < character.SelectableWeaponSets.Count; set++)
        {
            var weapons = character.SelectableWeaponSets[set];
            FillHand((RIGHT_HAND, set), weapons.rightHand, InventoryType.EquipWeaponRight);
            FillHand((LEFT_HAND, set), weapons.leftHand, InventoryType.EquipWeaponLeft);
        }
    }

    private void FillHand((string EquipPosition, byte Set) place, CharacterItem item, InventoryType inventoryType)
    {
        if (item.GetEquipmentItem() == null)
            return;
        // Unequipping reads the weapon set from the record.
        item.equipSlotIndex = place.Set;
        Fill(place, item, inventoryType, 0);
    }

    private void Fill((string EquipPosition, int Index) place, CharacterItem item, InventoryType inventoryType, int index)
    {
        if (Slots.TryGetValue(place, out var slot))
            slot.Setup(new UICharacterItemData(item, inventoryType), character, index);
    }

    private void Empty(UICharacterItem slot, InventoryType inventoryType) =>
        slot.Setup(new UICharacterItemData(CharacterItem.Empty, 1, inventoryType), character, -1);

    private Dictionary<(string EquipPosition, int Index), UICharacterItem> FindSlots()
    {
        var slots = new Dictionary<(string EquipPosition, int Index), UICharacterItem>();
        CacheItemSelectionManager.Clear();
        if (equipWeaponSlots.Count == 0)
            equipWeaponSlots.Add(new UIEquipWeaponsPair { rightHandSlot = rightHandSlot, leftHandSlot = leftHandSlot });
        foreach (var hands in equipWeaponSlots)
        {
            Add(hands.rightHandSlot, InventoryType.EquipWeaponRight, RIGHT_HAND, hands.equipWeaponSetIndex);
            Add(hands.leftHandSlot, InventoryType.EquipWeaponLeft, LEFT_HAND, hands.equipWeaponSetIndex);
        }
        foreach (var pair in otherEquipSlots)
        {
            if (pair.armorType != null)
                Add(pair.ui, InventoryType.EquipItems, pair.armorType.Id, pair.equipSlotIndex);
        }
        return slots;

        // Of two slots for the same position the first one wins.
        void Add(UICharacterItem? slot, InventoryType inventoryType, string equipPosition, byte index)
        {
            if (slot == null || !slots.TryAdd((equipPosition, index), slot))
                return;
            Empty(slot, inventoryType);
            slot.SetupAsEquipSlot(equipPosition, index);
            slot.SceneObject.GetInChildren<UICharacterItemDragHandler>()?.SetupForEquipItems(slot);
            CacheItemSelectionManager.Add(slot);
        }
    }
}

public sealed class UIEquipWeaponsPair
{
    public byte equipWeaponSetIndex;
    public UICharacterItem? rightHandSlot;
    public UICharacterItem? leftHandSlot;
}

public sealed class UIEquipItemPair
{
    public ArmorType? armorType;

    /// <summary>For armour types with several slots, such as rings.</summary>
    public byte equipSlotIndex;
    public UICharacterItem? ui;
}
