namespace Vantrel.Game.Character;

/// <summary>What can be asked of any character and done with its things, be it a record or somebody in the world.</summary>
public static partial class CharacterDataExtension
{
    /// <summary>Adds empty weapon sets until there is one with that index. On the server only.</summary>
    public static void FillWeaponSetsIfNeeded(this ICharacterData character, byte equipWeaponSet)
    {
        while (character.SelectableWeaponSets.Count <= equipWeaponSet)
            character.SelectableWeaponSets.Add(new EquipWeapons());
    }
}
