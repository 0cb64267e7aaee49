namespace Vantrel.Game.Entities;

// What the character takes from the ground and what it holds and wears.
public abstract partial class BaseCharacterEntity
{
    /// <param name="equipWeaponSet">One past the last set means the first.</param>
    public bool CallServerSwitchEquipWeaponSet(byte equipWeaponSet) =>
        CanDoActions() && equipWeaponSet != EquipWeaponSet
        && Call(ServerSwitchEquipWeaponSet, equipWeaponSet < CurrentGameInstance.maxEquipWeaponSet ? equipWeaponSet : (byte)0);

    [ToServer]
    protected void ServerSwitchEquipWeaponSet(byte equipWeaponSet)
    {
        if (!CanDoActions())
            return;
        byte last = (byte)(CurrentGameInstance.maxEquipWeaponSet - 1);
        this.FillWeaponSetsIfNeeded(last);
        EquipWeaponSet = Math.Min(equipWeaponSet, last);
    }

    public bool CallServerPickupItem(uint objectId) => false; // not built yet

    /// <summary>Puts a carried item where it fits.</summary>
    public bool CallServerEquipItem(short nonEquipIndex) => false; // not built yet

    /// <param name="equipWeaponSet">Of a weapon; of armour the index counts.</param>
    public bool RequestUnEquipItem(InventoryType inventoryType, short equipItemIndex, byte equipWeaponSet) =>
        false; // not built yet
}
