namespace Vantrel.Game.Core;

/// <summary>
/// The location of one of a character's items. A changed item must be written back, or the change isn't synchronised.
/// </summary>
/// <param name="Index">The list index; unused for the hands.</param>
public readonly record struct ItemPlace(InventoryType InventoryType, int Index = 0)
{
    /// <summary>False for a place that the character doesn't have. What is there may be an empty slot.</summary>
    public bool TryRead(ICharacterData character, out CharacterItem characterItem)
    {
        characterItem = CharacterItem.Empty;
        if (InventoryType == InventoryType.EquipWeaponRight)
            characterItem = character.EquipWeapons.rightHand;
        else if (InventoryType == InventoryType.EquipWeaponLeft)
            characterItem = character.EquipWeapons.leftHand;
        else if (GetList(character) is { } list && Index >= 0 && Index < list.Count)
            characterItem = list[Index];
        else
            return false;
        return true;
    }

    public void Write(ICharacterData character, CharacterItem characterItem)
    {
        if (GetList(character) is { } list)
        {
            list[Index] = characterItem;
            return;
        }
        var weapons = character.EquipWeapons;
        if (InventoryType == InventoryType.EquipWeaponRight)
            weapons.rightHand = characterItem;
        else
            weapons.leftHand = characterItem;
        character.EquipWeapons = weapons;
    }

    /// <summary>Leaves an empty slot, or removes the list entry when slots aren't limited.</summary>
    public void Clear(ICharacterData character)
    {
        if (GetList(character) is { } list && !GameInstance.Singleton.IsLimitInventorySlot)
            list.RemoveAt(Index);
        else
            Write(character, CharacterItem.Empty);
    }

    private IList<CharacterItem>? GetList(ICharacterData character) => InventoryType switch
    {
        InventoryType.NonEquipItems => character.NonEquipItems,
        InventoryType.EquipItems => character.EquipItems,
        _ => null,
    };
}
