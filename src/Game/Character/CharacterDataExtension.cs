namespace Vantrel.Game.Character;

/// <summary>Queries and item operations for any character, whether a record or an entity.</summary>
public static partial class CharacterDataExtension
{
    /// <summary>The character's class, or kind of monster.</summary>
    public static BaseCharacter? GetDatabase(this ICharacterData? character)
    {
        if (character == null || character.DataId == 0)
            return null;
        if (!GameInstance.Characters.TryGetValue(character.DataId, out var database)
            && World.Current.Get<UnknownClasses>().ShouldReport(character.DataId))
            NetLog.Warning(character, $"[GetDatabase] Cannot find character database with id: {character.DataId}");
        return database;
    }

    /// <summary>The entity template that the record is spawned from.</summary>
    public static BaseCharacterEntity? GetEntityTemplate(this ICharacterData character)
    {
        if (!GameInstance.CharacterEntities.TryGetValue(character.EntityId, out var template))
            NetLog.Warning(character, $"[GetEntityTemplate] Cannot find character entity with id: {character.EntityId}");
        return template;
    }

    /// <summary>The experience needed for the next level; 0 at the last level.</summary>
    public static int GetNextLevelExp(this ICharacterData character) => GetNextLevelExp(character.Level);

    public static int GetNextLevelExp(short level)
    {
        var expTree = GameInstance.Singleton.ExpTree;
        return level > 0 && level <= expTree.Count ? expTree[level - 1] : 0;
    }

    /// <summary>The weapon to attack with: the requested hand's, else the other hand's, else the default weapon.</summary>
    public static CharacterItem GetAvailableWeapon(this ICharacterData character, ref bool isLeftHand)
    {
        var weapons = character.EquipWeapons;
        bool hasRight = weapons.GetRightHandWeaponItem() != null;
        bool hasLeft = weapons.GetLeftHandWeaponItem() != null;
        isLeftHand = hasLeft && (isLeftHand || !hasRight);
        if (isLeftHand)
            return weapons.leftHand;
        return hasRight ? weapons.rightHand : CharacterItem.Create(GameInstance.Singleton.DefaultWeaponItem.DataId);
    }

    /// <summary>The attack's damage info. Monsters use their database's, always with the right hand.</summary>
    public static DamageInfo GetWeaponDamageInfo(this ICharacterData character, ref bool isLeftHand)
    {
        if (character.GetDatabase() is not MonsterCharacter monster)
            return character.GetAvailableWeapon(ref isLeftHand).GetWeaponItem()!.WeaponType.damageInfo;
        isLeftHand = false;
        return monster.damageInfo;
    }

    public static (DamageElement? Element, MinMaxFloat Amount) GetWeaponDamage(
        this ICharacterData character, ref bool isLeftHand)
    {
        if (character.GetDatabase() is not MonsterCharacter monster)
            return character.GetAvailableWeapon(ref isLeftHand).GetDamageAmount(character);
        isLeftHand = false;
        return GameDataHelpers.MakeDamage(monster.DamageAmount, character.Level, 1, 0);
    }

    /// <summary>Adds empty weapon sets until there is one with that index. On the server only.</summary>
    public static void FillWeaponSetsIfNeeded(this ICharacterData character, byte equipWeaponSet)
    {
        while (character.SelectableWeaponSets.Count <= equipWeaponSet)
            character.SelectableWeaponSets.Add(new EquipWeapons());
    }

    /// <summary>
    /// Limits the warnings to the first few ids: classes are looked up many times a frame, and a server may send any
    /// id.
    /// </summary>
    private sealed class UnknownClasses
    {
        private const int MAX_REPORTS = 20;

        private readonly HashSet<int> reported = [];

        public bool ShouldReport(int dataId) => reported.Count < MAX_REPORTS && reported.Add(dataId);
    }
}
