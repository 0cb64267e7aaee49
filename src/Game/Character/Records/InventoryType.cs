namespace Vantrel.Game.Character;

/// <summary>Where an item record lies; with an index in the lists among them.</summary>
public enum InventoryType : byte
{
    NonEquipItems = 0,
    EquipItems = 1,
    EquipWeaponRight = 2,
    EquipWeaponLeft = 3,
    StorageItems = 4,
}
