namespace Vantrel.Game.Character;

// Creating player characters, and repairing saved ones after the game data has changed.
public static partial class PlayerCharacterDataExtension
{
    /// <summary>
    /// Initializes a new character: class, start equipment, full gauges, gold and position. The caller sets its id and
    /// faction. An unknown class changes nothing.
    /// </summary>
    public static T SetNewPlayerCharacterData<T>(this T character, string characterName, int dataId, int entityId)
        where T : IPlayerCharacterData
    {
        if (!GameInstance.PlayerCharacters.TryGetValue(dataId, out var database))
            return character;
        character.DataId = dataId;
        character.EntityId = entityId;
        character.CharacterName = characterName;
        character.Level = 1;
        foreach (int attribute in GameInstance.Attributes.Keys)
            character.Attributes.Add(CharacterAttribute.Create(attribute, 0));
        foreach (var skill in database.CacheSkillLevels.Keys)
            character.Skills.Add(CharacterSkill.Create(skill, 0));
        var weapons = new EquipWeapons();
        if (database.rightHandEquipItem != null)
            weapons.rightHand = CharacterItem.Create(database.rightHandEquipItem);
        if (database.leftHandEquipItem != null)
            weapons.leftHand = CharacterItem.Create(database.leftHandEquipItem);
        character.EquipWeapons = weapons;
        foreach (var armor in database.armorItems)
        {
            if (armor != null)
                character.EquipItems.Add(CharacterItem.Create(armor));
        }
        var game = GameInstance.Singleton;
        foreach (var start in (game.newCharacterSetting?.startItems ?? game.startItems).Concat(database.startItems))
            AddStartItem(character, start);
        var stats = character.GetCaches().Stats;
        character.CurrentHp = (int)stats.hp;
        character.CurrentMp = (int)stats.mp;
        character.CurrentStamina = (int)stats.stamina;
        character.CurrentFood = (int)stats.food;
        character.CurrentWater = (int)stats.water;
        character.Gold = game.newCharacterSetting?.startGold ?? game.startGold;
        character.CurrentMapName = character.RespawnMapName = database.StartMap?.Id ?? "";
        character.CurrentPosition = character.RespawnPosition = database.StartPosition;
        DevExtUtils.InvokeStaticDevExtMethods(
            ClassType, "SetNewCharacterData", character, characterName, dataId, entityId);
        return character;
    }

    /// <summary>
    /// Fits a record to the current game data: one record for each attribute and class skill, the points of removed
    /// ones refunded, and items that are no longer equipment unequipped.
    /// </summary>
    public static T ValidateCharacterData<T>(this T character) where T : IPlayerCharacterData
    {
        if (!GameInstance.PlayerCharacters.TryGetValue(character.DataId, out var database))
            return character;
        var classSkills = database.CacheSkillLevels;
        character.StatPoint = AddPoints(character.StatPoint, KeepKnown(
            character.Attributes,
            record => record.GetAttribute() != null,
            record => record.dataId,
            record => record.amount));
        foreach (int attribute in GameInstance.Attributes.Keys)
        {
            if (character.IndexOfAttribute(attribute) < 0)
                character.Attributes.Add(CharacterAttribute.Create(attribute, 0));
        }
        character.SkillPoint = AddPoints(character.SkillPoint, KeepKnown(
            character.Skills,
            record => record.GetSkill() is { } skill && classSkills.ContainsKey(skill),
            record => record.dataId,
            record => record.level));
        foreach (var skill in classSkills.Keys)
        {
            if (character.IndexOfSkill(skill.DataId) < 0)
                character.Skills.Add(CharacterSkill.Create(skill, 0));
        }
        foreach (var item in UnequipNonEquipment(character))
            character.AddOrSetNonEquipItems(item);
        character.FillEmptySlots();
        DevExtUtils.InvokeStaticDevExtMethods(ClassType, "ValidateCharacterData", character);
        return character;
    }

    /// <summary>Adds separate stacks, as many as fit.</summary>
    private static void AddStartItem(IPlayerCharacterData character, ItemAmount start)
    {
        if (start.item == null)
            return;
        for (int left = start.amount; left > 0; left -= start.item.MaxStack)
        {
            short amount = (short)Math.Min(left, start.item.MaxStack);
            if (!character.IncreasingItemsWillOverwhelming(start.item.DataId, amount))
                character.AddOrSetNonEquipItems(CharacterItem.Create(start.item, 1, amount));
        }
    }

    /// <summary>Removes unknown records and duplicates; of records with the same id the last one stays.</summary>
    /// <returns>The points of those that were removed.</returns>
    private static int KeepKnown<T>(IList<T> records, Predicate<T> isKnown, Func<T, int> id, Func<T, short> points)
    {
        var kept = new HashSet<int>();
        int removed = 0;
        for (int i = records.Count - 1; i >= 0; i--)
        {
            if (isKnown(records[i]) && kept.Add(id(records[i])))
                continue;
            removed += points(records[i]);
            records.RemoveAt(i);
        }
        return removed;
    }

    /// <returns>The removed items, to be added to the inventory; empty records are dropped.</returns>
    private static List<CharacterItem> UnequipNonEquipment(IPlayerCharacterData character)
    {
        var taken = new List<CharacterItem>();
        var weapons = character.EquipWeapons;
        if (weapons.rightHand.GetEquipmentItem() == null)
        {
            taken.Add(weapons.rightHand);
            weapons.rightHand = CharacterItem.Empty;
        }
        if (weapons.leftHand.GetEquipmentItem() == null)
        {
            taken.Add(weapons.leftHand);
            weapons.leftHand = CharacterItem.Empty;
        }
        character.EquipWeapons = weapons;
        for (int i = character.EquipItems.Count - 1; i >= 0; i--)
        {
            if (character.EquipItems[i].GetEquipmentItem() != null)
                continue;
            taken.Add(character.EquipItems[i]);
            character.EquipItems.RemoveAt(i);
        }
        taken.RemoveAll(static item => !item.HoldsAnything());
        return taken;
    }
}
