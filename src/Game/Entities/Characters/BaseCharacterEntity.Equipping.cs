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
        CanTakeFrom(nonEquipIndex) && Call(ServerEquipWeapon, nonEquipIndex, equipWeaponSet, isLeftHand);

    public bool CallServerEquipArmor(short nonEquipIndex, byte equipSlotIndex) =>
        CanTakeFrom(nonEquipIndex) && Call(ServerEquipArmor, nonEquipIndex, equipSlotIndex);

    public bool CallServerUnEquipWeapon(byte equipWeaponSet, bool isLeftHand) =>
        CanDoActions() && Call(ServerUnEquipWeapon, equipWeaponSet, isLeftHand);

    public bool CallServerUnEquipArmor(short equipItemIndex) => CanDoActions() && Call(ServerUnEquipArmor, equipItemIndex);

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
        bool isLeftOccupied = weapons.GetLeftHandEquipmentItem() != null;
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
        shouldUnequipRightHand = held != null && (!isLeftHand || held != WeaponItemEquipType.OneHandCanDual);
        shouldUnequipLeftHand = isLeftOccupied && (isLeftHand || equipType == WeaponItemEquipType.TwoHand
            || equipType == WeaponItemEquipType.OneHand && weapons.GetLeftHandWeaponItem() != null);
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
            CurrentGameManager.SendServerGameMessage(ConnectionId, gameMessageType);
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
            CurrentGameManager.SendServerGameMessage(ConnectionId, GameMessage.Type.CannotCarryAnymore);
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
        var gameMessageType = GameMessage.Type.CannotEquip;
        if (item.GetArmorItem() is not { } armorItem || !armorItem.CanEquip(this, out gameMessageType))
        {
            CurrentGameManager.SendServerGameMessage(ConnectionId, gameMessageType);
            return;
        }
        if (equipSlotIndex >= armorItem.ArmorType.equippableSlots)
            return;
        item.equipSlotIndex = equipSlotIndex;
        int wornIndex = this.IndexOfEquipItemByEquipPosition(armorItem.EquipPosition, equipSlotIndex);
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
        if (!CanDoActions() || equipWeaponSet >= SelectableWeaponSets.Count)
            return;
        var weapons = SelectableWeaponSets[equipWeaponSet];
        var item = isLeftHand ? weapons.leftHand : weapons.rightHand;
        if (!CanTakeOff(item))
            return;
        if (isLeftHand)
            weapons.leftHand = CharacterItem.Empty;
        else
            weapons.rightHand = CharacterItem.Empty;
        SelectableWeaponSets[equipWeaponSet] = weapons;
        PutAway(item);
    }

    [ToServer]
    protected virtual void ServerUnEquipArmor(short equipItemIndex)
    {
        if (!CanDoActions() || equipItemIndex < 0 || equipItemIndex >= EquipItems.Count)
            return;
        var item = EquipItems[equipItemIndex];
        if (!CanTakeOff(item))
            return;
        EquipItems.RemoveAt(equipItemIndex);
        PutAway(item);
    }

    [ToServer]
    protected void ServerSwitchEquipWeaponSet(byte equipWeaponSet)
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

    /// <summary>Whether there is room in the bag; the player gets a message when there isn't.</summary>
    private bool CanTakeOff(CharacterItem item)
    {
        if (item.IsEmptySlot())
            return false;
        if (!this.UnEquipItemWillOverwhelming())
            return true;
        CurrentGameManager.SendServerGameMessage(ConnectionId, GameMessage.Type.CannotCarryAnymore);
        return false;
    }

    private void PutAway(CharacterItem item)
    {
        this.AddOrSetNonEquipItems(item);
        this.FillEmptySlots(recacheStats: true);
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
