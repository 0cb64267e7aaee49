namespace Vantrel.Game.Entities;

// Equipping and unequipping. The equipped item and the one it replaces swap slots; the records are moved, not copied,
// so nothing can be duplicated.
public abstract partial class BaseCharacterEntity
{
    /// <summary>Puts a carried item where it fits.</summary>
    public bool CallServerEquipItem(short nonEquipIndex)
    {
        if (!CanTakeFrom(nonEquipIndex))
            return false;
        var item = NonEquipItems[nonEquipIndex];
        if (item.GetArmorItem() is { ArmorType: var armorType })
            return armorType.equippableSlots > 0 && CallServerEquipArmor(nonEquipIndex, GetFreeSlot(armorType));
        bool isForDualHands = item.GetWeaponItem()?.EquipType == WeaponItemEquipType.OneHandCanDual
            && EquipWeapons.GetRightHandWeaponItem()?.EquipType == WeaponItemEquipType.OneHandCanDual;
        return item.GetEquipmentItem() != null
            && CallServerEquipWeapon(nonEquipIndex, EquipWeaponSet, isForDualHands || item.GetShieldItem() != null);
    }

    /// <param name="equipSlotIndex">Of armour for several places; of a weapon the set.</param>
    public bool CallServerEquipItem(short nonEquipIndex, InventoryType inventoryType, byte equipSlotIndex) =>
        inventoryType switch
        {
            InventoryType.EquipItems => CallServerEquipArmor(nonEquipIndex, equipSlotIndex),
            InventoryType.EquipWeaponRight => CallServerEquipWeapon(nonEquipIndex, equipSlotIndex, isLeftHand: false),
            InventoryType.EquipWeaponLeft => CallServerEquipWeapon(nonEquipIndex, equipSlotIndex, isLeftHand: true),
            _ => false,
        };

    /// <param name="equipItemIndex">Of armour.</param>
    /// <param name="equipWeaponSet">Of a weapon.</param>
    public bool RequestUnEquipItem(InventoryType inventoryType, short equipItemIndex, byte equipWeaponSet) =>
        inventoryType switch
        {
            InventoryType.EquipItems => CallServerUnEquipArmor(equipItemIndex),
            InventoryType.EquipWeaponRight => CallServerUnEquipWeapon(equipWeaponSet, isLeftHand: false),
            InventoryType.EquipWeaponLeft => CallServerUnEquipWeapon(equipWeaponSet, isLeftHand: true),
            _ => false,
        };

    public bool CallServerEquipWeapon(short nonEquipIndex, byte equipWeaponSet, bool isLeftHand) =>
        CanTakeFrom(nonEquipIndex) && MayNameIndex()
            && Call(ServerEquipWeapon, nonEquipIndex, equipWeaponSet, isLeftHand);

    public bool CallServerEquipArmor(short nonEquipIndex, byte equipSlotIndex) =>
        CanTakeFrom(nonEquipIndex) && MayNameIndex() && Call(ServerEquipArmor, nonEquipIndex, equipSlotIndex);

    public bool CallServerUnEquipWeapon(byte equipWeaponSet, bool isLeftHand) =>
        CanDoActions() && MayNameIndex() && Call(ServerUnEquipWeapon, equipWeaponSet, isLeftHand);

    public bool CallServerUnEquipArmor(short equipItemIndex) =>
        CanDoActions() && MayNameIndex() && Call(ServerUnEquipArmor, equipItemIndex);

    /// <param name="equipWeaponSet">One past the last set means the first.</param>
    public bool CallServerSwitchEquipWeaponSet(byte equipWeaponSet) =>
        CanDoActions() && equipWeaponSet != EquipWeaponSet
        && Call(
            ServerSwitchEquipWeaponSet, equipWeaponSet < CurrentGameInstance.maxEquipWeaponSet ? equipWeaponSet : (byte)0);

    /// <summary>Whether the hand can take the item, and which hands must let go of what they hold.</summary>
    public bool CanEquipWeapon(
        CharacterItem item, byte equipWeaponSet, bool isLeftHand, out GameMessage.Type gameMessageType,
        out bool shouldUnequipRightHand, out bool shouldUnequipLeftHand)
    {
        (shouldUnequipRightHand, shouldUnequipLeftHand) = (false, false);
        gameMessageType = GameMessage.Type.CannotEquip;
        bool isShield = item.GetShieldItem() != null;
        if (!isShield && item.GetWeaponItem() == null || !item.GetEquipmentItem().CanEquip(this, out gameMessageType))
            return false;
        var weapons = SelectableWeaponSets[equipWeaponSet];
        var held = weapons.GetRightHandWeaponItem()?.EquipType;
        // Also by what the game data has lost: it would be overwritten.
        bool isLeftOccupied = weapons.leftHand.HoldsAnything();
        if (isShield)
        {
            gameMessageType = isLeftHand ? GameMessage.Type.None : GameMessage.Type.InvalidEquipPositionLeftHand;
            (shouldUnequipRightHand, shouldUnequipLeftHand) = (held == WeaponItemEquipType.TwoHand, isLeftOccupied);
            return isLeftHand;
        }
        var equipType = item.GetWeaponItem()!.EquipType;
        if (isLeftHand && equipType != WeaponItemEquipType.OneHandCanDual)
        {
            gameMessageType = GameMessage.Type.InvalidEquipPositionRightHand;
            return false;
        }
        // Only a dual-wield weapon may stay in the right hand beside a weapon in the left.
        shouldUnequipRightHand =
            weapons.rightHand.HoldsAnything() && (!isLeftHand || held != WeaponItemEquipType.OneHandCanDual);
        shouldUnequipLeftHand = isLeftOccupied && (isLeftHand || equipType == WeaponItemEquipType.TwoHand
            || equipType == WeaponItemEquipType.OneHand && weapons.GetLeftHandWeaponItem() != null);
        return true;
    }

    /// <param name="unEquippingIndex">The worn armour that is in the way, or -1.</param>
    public bool CanEquipItem(
        CharacterItem item, byte equipSlotIndex, out GameMessage.Type gameMessageType, out int unEquippingIndex)
    {
        (gameMessageType, unEquippingIndex) = (GameMessage.Type.CannotEquip, -1);
        if (item.GetArmorItem() is not { } armorItem || !armorItem.CanEquip(this, out gameMessageType))
            return false;
        unEquippingIndex = this.IndexOfEquipItemByEquipPosition(armorItem.EquipPosition, equipSlotIndex);
        return true;
    }

    /// <summary>A place for one piece of armour, such as the second of two rings.</summary>
    public static string GetEquipPosition(string equipPositionId, byte equipSlotIndex) =>
        $"{equipPositionId}:{equipSlotIndex}";

    /// <param name="doNotValidate">Skips the check for room in the bag.</param>
    /// <param name="unEquippedIndex">Where the item is in the bag; -1 when the hand was empty.</param>
    protected bool UnEquipWeapon(
        byte equipWeaponSet, bool isLeftHand, bool doNotValidate, out GameMessage.Type gameMessageType,
        out int unEquippedIndex)
    {
        (gameMessageType, unEquippedIndex) = (GameMessage.Type.None, -1);
        if (!CanDoActions() || equipWeaponSet >= SelectableWeaponSets.Count)
            return false;
        var weapons = SelectableWeaponSets[equipWeaponSet];
        var item = isLeftHand ? weapons.leftHand : weapons.rightHand;
        if (item.IsEmptySlot())
            return true;
        if (!doNotValidate && !HasRoomToUnEquip(out gameMessageType))
            return false;
        if (isLeftHand)
            weapons.leftHand = CharacterItem.Empty;
        else
            weapons.rightHand = CharacterItem.Empty;
        SelectableWeaponSets[equipWeaponSet] = weapons;
        unEquippedIndex = PutAway(item);
        return true;
    }

    /// <param name="doNotValidate">Skips the check for room in the bag.</param>
    /// <param name="unEquippedIndex">Where the item is in the bag; -1 when the slot was empty.</param>
    protected bool UnEquipArmor(int index, bool doNotValidate, out GameMessage.Type gameMessageType, out int unEquippedIndex)
    {
        (gameMessageType, unEquippedIndex) = (GameMessage.Type.None, -1);
        if (!CanDoActions() || index < 0 || index >= EquipItems.Count)
            return false;
        var item = EquipItems[index];
        if (item.IsEmptySlot())
            return true;
        if (!doNotValidate && !HasRoomToUnEquip(out gameMessageType))
            return false;
        EquipItems.RemoveAt(index);
        unEquippedIndex = PutAway(item);
        return true;
    }

    [ToServer]
    protected virtual void ServerEquipWeapon(short nonEquipIndex, byte equipWeaponSet, bool isLeftHand)
    {
        if (!CanTakeFrom(nonEquipIndex) || equipWeaponSet >= CurrentGameInstance.maxEquipWeaponSet)
            return;
        this.FillWeaponSetsIfNeeded(equipWeaponSet);
        var item = NonEquipItems[nonEquipIndex];
        if (!CanEquipWeapon(
            item, equipWeaponSet, isLeftHand, out var gameMessageType, out bool freesRight, out bool freesLeft))
        {
            Notify(gameMessageType);
            return;
        }
        var weapons = SelectableWeaponSets[equipWeaponSet];
        var takenOff = new List<CharacterItem>();
        if (freesRight)
            takenOff.Add(weapons.rightHand);
        if (freesLeft)
            takenOff.Add(weapons.leftHand);
        // The equipped item frees one inventory slot.
        if (this.UnEquipItemWillOverwhelming(takenOff.Count - 1))
        {
            Notify(GameMessage.Type.CannotCarryAnymore);
            return;
        }
        item.equipSlotIndex = equipWeaponSet;
        weapons.rightHand = !isLeftHand ? item : freesRight ? CharacterItem.Empty : weapons.rightHand;
        weapons.leftHand = isLeftHand ? item : freesLeft ? CharacterItem.Empty : weapons.leftHand;
        SelectableWeaponSets[equipWeaponSet] = weapons;
        PutInPlaceOf(nonEquipIndex, takenOff);
    }

    [ToServer]
    protected virtual void ServerEquipArmor(short nonEquipIndex, byte equipSlotIndex)
    {
        if (!CanTakeFrom(nonEquipIndex))
            return;
        var item = NonEquipItems[nonEquipIndex];
        if (!CanEquipItem(item, equipSlotIndex, out var gameMessageType, out int wornIndex))
        {
            Notify(gameMessageType);
            return;
        }
        if (equipSlotIndex >= item.GetArmorItem()!.ArmorType.equippableSlots)
            return;
        item.equipSlotIndex = equipSlotIndex;
        if (wornIndex < 0)
        {
            EquipItems.Add(item);
            PutInPlaceOf(nonEquipIndex, []);
            return;
        }
        var worn = EquipItems[wornIndex];
        EquipItems[wornIndex] = item;
        PutInPlaceOf(nonEquipIndex, [worn]);
    }

    [ToServer]
    protected virtual void ServerUnEquipWeapon(byte equipWeaponSet, bool isLeftHand)
    {
        if (!UnEquipWeapon(equipWeaponSet, isLeftHand, doNotValidate: false, out var refusal, out _)
            && refusal != GameMessage.Type.None)
            Notify(refusal);
    }

    [ToServer]
    protected virtual void ServerUnEquipArmor(short equipItemIndex)
    {
        if (!UnEquipArmor(equipItemIndex, doNotValidate: false, out var refusal, out _) && refusal != GameMessage.Type.None)
            Notify(refusal);
    }

    [ToServer]
    protected virtual void ServerSwitchEquipWeaponSet(byte equipWeaponSet)
    {
        if (!CanDoActions())
            return;
        byte last = (byte)(CurrentGameInstance.maxEquipWeaponSet - 1);
        this.FillWeaponSetsIfNeeded(last);
        EquipWeaponSet = Math.Min(equipWeaponSet, last);
    }

    private bool CanTakeFrom(short nonEquipIndex) =>
        CanDoActions() && nonEquipIndex >= 0 && nonEquipIndex < NonEquipItems.Count;

    /// <summary>The first empty equip slot, else the last.</summary>
    private byte GetFreeSlot(ArmorType armorType)
    {
        byte slot = 0;
        while (slot < armorType.equippableSlots - 1
            && EquipItems.Any(worn => worn.GetArmorItem()?.ArmorType == armorType && worn.equipSlotIndex == slot))
            slot++;
        return slot;
    }

    private bool HasRoomToUnEquip(out GameMessage.Type gameMessageType)
    {
        gameMessageType = this.UnEquipItemWillOverwhelming() ? GameMessage.Type.CannotCarryAnymore : GameMessage.Type.None;
        return gameMessageType == GameMessage.Type.None;
    }

    /// <returns>The item's index in the bag.</returns>
    private int PutAway(CharacterItem item)
    {
        this.AddOrSetNonEquipItems(item, out int index);
        this.FillEmptySlots(recacheStats: true);
        return index;
    }

    /// <summary>Fills the place in the bag from which something has been taken.</summary>
    private void PutInPlaceOf(short nonEquipIndex, List<CharacterItem> items)
    {
        var place = new ItemPlace(InventoryType.NonEquipItems, nonEquipIndex);
        if (items.Count == 0)
            place.Clear(this);
        else
            place.Write(this, items[0]);
        foreach (var item in items.Skip(1))
            this.AddOrSetNonEquipItems(item);
        this.FillEmptySlots(recacheStats: true);
    }
}
