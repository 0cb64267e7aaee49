namespace Vantrel.Game.Character;

/// <summary>Where an item record is kept. The list kinds also need an index.</summary>
public enum InventoryType : byte
{
    NonEquipItems = 0,
    EquipItems = 1,
    EquipWeaponRight = 2,
    EquipWeaponLeft = 3,
    StorageItems = 4,
}
