namespace Vantrel.Game.Character;

/// <summary>
/// Sums a character's stats. Add the character first: its class and attribute points are the base, and rates apply to
/// the base only, never to each other. Then add the wanted sources: passive skills after the equipment that may raise
/// them, sets last. Active buffs trigger this twice a second per character, so it allocates nothing and loops over
/// lists by index.
/// </summary>
public sealed class CharacterSums
{
    public CharacterStats stats;

    private readonly Dictionary<Attribute, float> baseAttributes = [];
    private CharacterStats baseStats;

    // Scratch tables for the source that is being added.
    private readonly Dictionary<Attribute, float> attributes = [];
    private readonly Dictionary<Attribute, float> attributesRate = [];

    /// <summary>Skips the stats and the other tables, which are then incomplete.</summary>
    public bool AttributesOnly { get; init; }

    public Dictionary<Attribute, float> Attributes { get; init; } = [];
    public Dictionary<BaseSkill, short> Skills { get; init; } = [];
    public Dictionary<DamageElement, float> Resistances { get; init; } = [];
    public Dictionary<DamageElement, float> Armors { get; init; } = [];
    public Dictionary<DamageElement, MinMaxFloat> IncreaseDamages { get; init; } = [];

    /// <summary>The worn pieces of each set, less one: a single piece gives nothing.</summary>
    public Dictionary<EquipmentSet, int> EquipmentSets { get; init; } = [];

    public void Clear()
    {
        stats = default;
        Attributes.Clear();
        Skills.Clear();
        Resistances.Clear();
        Armors.Clear();
        IncreaseDamages.Clear();
        EquipmentSets.Clear();
    }

    /// <summary>
    /// Sums all that the character is, wears and carries as a buff. The attributes are capped at their maximum, but points
    /// above it still count for the stats.
    /// </summary>
    public void GetAllStats(ICharacterData character)
    {
        Clear();
        AddCharacter(character);
        AddEquipment(character);
        AddBuffs(character);
        AddPassiveSkills(Skills);
        AddEquipmentSets(character);
        foreach (var (attribute, amount) in Attributes)
        {
            if (attribute.maxAmount > 0 && amount > attribute.maxAmount)
                Attributes[attribute] = attribute.maxAmount;
        }
        // Debuffs, cursed gear and attributes that cost health may take more than there was. The dead couldn't take the gear
        // off, and without any accuracy nobody misses.
        stats.hp = MathF.Max(stats.hp, 1);
        stats.accuracy = MathF.Max(stats.accuracy, MathF.Min(1, baseStats.accuracy));
        stats.evasion = MathF.Max(stats.evasion, 0);
        stats.criDmgRate = MathF.Max(stats.criDmgRate, 0);
        stats.moveSpeed = MathF.Max(stats.moveSpeed, 0);
    }

    /// <summary>Computes the base values that all rates apply to.</summary>
    public void SetBase(ICharacterData character)
    {
        baseAttributes.Clear();
        baseStats = default;
        if (character.GetDatabase() is { } database)
        {
            GameDataHelpers.CombineAttributes(database.Attributes, baseAttributes, character.Level, 1);
            baseStats = database.GetCharacterStats(character.Level);
        }
        var spent = character.Attributes;
        for (int i = 0; i < spent.Count; i++)
            GameDataHelpers.CombineAttributes(baseAttributes, spent[i].GetAttribute(), spent[i].amount);
        baseStats += GameDataHelpers.GetStatsFromAttributes(baseAttributes);
    }

    /// <summary>Adds the base, the class's resistances and armour, and the class's and learned skills.</summary>
    public void AddCharacter(ICharacterData character)
    {
        SetBase(character);
        stats += baseStats;
        GameDataHelpers.CombineAttributes(Attributes, baseAttributes);
        if (AttributesOnly || character.GetDatabase() is not { } database)
            return;
        GameDataHelpers.CombineResistances(database.Resistances, Resistances, character.Level, 1);
        GameDataHelpers.CombineArmors(database.Armors, Armors, character.Level, 1);
        GameDataHelpers.CombineSkills(Skills, database.CacheSkillLevels);
        var learned = character.Skills;
        for (int i = 0; i < learned.Count; i++)
            GameDataHelpers.CombineSkills(Skills, learned[i].GetSkill(), learned[i].level);
    }

    /// <summary>Adds the equipped armour and the active weapon set.</summary>
    public void AddEquipment(ICharacterData character)
    {
        var worn = character.EquipItems;
        for (int i = 0; i < worn.Count; i++)
            Add(worn[i], worn[i].GetDefendItem() != null);
        var weapons = character.EquipWeapons;
        Add(weapons.rightHand, true);
        Add(weapons.leftHand, true);
    }

    public void AddBuffs(ICharacterData character)
    {
        var buffs = character.Buffs;
        for (int i = 0; i < buffs.Count; i++)
            Add(buffs[i].GetBuff(), buffs[i].level);
    }

    public void AddPassiveSkills(Dictionary<BaseSkill, short> skills)
    {
        foreach (var (skill, level) in skills)
        {
            if (skill.IsPassive && level > 0)
                Add(skill.GetBuff(), level);
        }
    }

    /// <summary>Adds the equipped pieces to the counts in <see cref="EquipmentSets"/>, then adds the set effects.</summary>
    public void AddEquipmentSets(ICharacterData character)
    {
        var worn = character.EquipItems;
        for (int i = 0; i < worn.Count; i++)
            CountPiece(worn[i]);
        var weapons = character.EquipWeapons;
        if (weapons.NotEmptyRightHandSlot())
            CountPiece(weapons.rightHand);
        if (weapons.NotEmptyLeftHandSlot())
            CountPiece(weapons.leftHand);
        foreach (var (set, count) in EquipmentSets)
        {
            for (int i = 0; i < set.effects.Count && i < count; i++)
                Add(set.effects[i], true);
        }
    }

    private void CountPiece(CharacterItem item)
    {
        if (item.GetEquipmentItem()?.EquipmentSet is { } set)
            EquipmentSets[set] = EquipmentSets.TryGetValue(set, out int count) ? count + 1 : 0;
    }

    private void Add(CharacterItem item, bool countsArmor)
    {
        if (item.IsEmptySlot() || item.GetEquipmentItem() is not { } equipment)
            return;
        short level = item.level;
        GameDataHelpers.CombineAttributes(equipment.IncreaseAttributes, attributes, level, 1);
        GameDataHelpers.CombineAttributes(equipment.IncreaseAttributesRate, attributesRate, level, 1);
        if (AttributesOnly)
        {
            AddAttributes();
        }
        else
        {
            if (countsArmor)
            {
                var (element, amount) = item.GetArmorAmount();
                GameDataHelpers.CombineArmors(Armors, element, amount);
                GameDataHelpers.CombineArmors(equipment.IncreaseArmors, Armors, level, 1);
            }
            GameDataHelpers.CombineResistances(equipment.IncreaseResistances, Resistances, level, 1);
            GameDataHelpers.CombineDamages(equipment.IncreaseDamages, IncreaseDamages, level, 1);
            GameDataHelpers.CombineSkills(equipment.IncreaseSkillLevels, Skills);
            AddStats(equipment.IncreaseStats.GetCharacterStats(level), equipment.IncreaseStatsRate.GetCharacterStats(level));
        }
        foreach (int enhancer in item.Sockets)
        {
            if (CharacterItem.FindSocketEffect(enhancer) is { } effect)
                Add(effect, countsArmor);
        }
    }

    private void Add(EquipmentBonus effect, bool countsArmor)
    {
        GameDataHelpers.CombineAttributes(effect.attributes, attributes, 1);
        GameDataHelpers.CombineAttributes(effect.attributesRate, attributesRate, 1);
        if (AttributesOnly)
        {
            AddAttributes();
            return;
        }
        if (countsArmor)
            GameDataHelpers.CombineArmors(effect.armors, Armors, 1);
        GameDataHelpers.CombineResistances(effect.resistances, Resistances, 1);
        GameDataHelpers.CombineDamages(effect.damages, IncreaseDamages, 1);
        GameDataHelpers.CombineSkills(effect.skills, Skills);
        AddStats(effect.stats, effect.statsRate);
    }

    private void Add(Buff buff, short level)
    {
        GameDataHelpers.CombineAttributes(buff.increaseAttributes, attributes, level, 1);
        GameDataHelpers.CombineAttributes(buff.increaseAttributesRate, attributesRate, level, 1);
        if (AttributesOnly)
        {
            AddAttributes();
            return;
        }
        GameDataHelpers.CombineArmors(buff.increaseArmors, Armors, level, 1);
        GameDataHelpers.CombineResistances(buff.increaseResistances, Resistances, level, 1);
        GameDataHelpers.CombineDamages(buff.increaseDamages, IncreaseDamages, level, 1);
        AddStats(buff.GetIncreaseStats(level), buff.GetIncreaseStatsRate(level));
    }

    /// <summary>Also adds the same source's attributes, which give stats of their own.</summary>
    private void AddStats(in CharacterStats increase, in CharacterStats rate)
    {
        // Most sources leave one of the two empty, and the stat arithmetic takes most of the time.
        if (!increase.IsEmpty())
            stats += increase;
        if (!rate.IsEmpty())
            stats += baseStats * rate;
        AddAttributes();
    }

    /// <summary>Adds and clears the scratch tables of the current source.</summary>
    private void AddAttributes()
    {
        GameDataHelpers.CombineAttributes(attributes, GameDataHelpers.MultiplyAttributes(attributesRate, baseAttributes));
        if (attributes.Count > 0 && !AttributesOnly)
            stats += GameDataHelpers.GetStatsFromAttributes(attributes);
        GameDataHelpers.CombineAttributes(Attributes, attributes);
        attributes.Clear();
        attributesRate.Clear();
    }
}
