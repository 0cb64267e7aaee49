namespace Vantrel.Game.Core;

/// <summary>
/// Where one of a character's items is. Items that change are written back to it, or nobody learns of the change.
/// </summary>
/// <param name="Index">Of a list; hands have none.</param>
public readonly record struct ItemPlace(InventoryType InventoryType, int Index = 0)
{
    /// <summary>False for a place that the character doesn't have. What is there may be an empty slot.</summary>
    public bool TryRead(ICharacterData character, out CharacterItem characterItem)
    {
        characterItem = new CharacterItem();
        return false; // not built yet
    }

    public void Write(ICharacterData character, CharacterItem characterItem) { } // not built yet

    /// <summary>Leaves an empty slot, or closes the gap where lists have none.</summary>
    public void Clear(ICharacterData character) { } // not built yet
}
