namespace Vantrel.Game.Character;

/// <summary>
/// What a character comes to with all that it wears, knows and suffers. The tables stay the same objects: whoever keeps one
/// sees the new values after the next summing up.
/// </summary>
public sealed class CharacterDataCache
{
    private readonly CharacterSums sums = new();

    /// <summary>Something has changed: the next reading sums up anew.</summary>
    public bool IsRecaching { get; private set; } = true;

    public CharacterStats Stats => sums.stats;

    /// <summary>No more of each than it allows. What the points above that gave to the stats stays.</summary>
    public Dictionary<Attribute, float> Attributes => sums.Attributes;
    public Dictionary<BaseSkill, short> Skills => sums.Skills;
    public Dictionary<DamageElement, float> Resistances => sums.Resistances;
    public Dictionary<DamageElement, float> Armors => sums.Armors;
    public Dictionary<DamageElement, MinMaxFloat> IncreaseDamages => sums.IncreaseDamages;

    /// <summary>The worn pieces of each set, less one.</summary>
    public Dictionary<EquipmentSet, int> EquipmentSets => sums.EquipmentSets;

    public int MaxHp => (int)sums.stats.hp;
    public int MaxMp => (int)sums.stats.mp;
    public int MaxStamina => (int)sums.stats.stamina;
    public int MaxFood => (int)sums.stats.food;
    public int MaxWater => (int)sums.stats.water;
    public float AtkSpeed => sums.stats.atkSpeed;
    public float MoveSpeed => sums.stats.moveSpeed;

    /// <summary>The class's own at level 1, at which its movements look right.</summary>
    public float BaseMoveSpeed { get; private set; }

    public float TotalItemWeight { get; private set; }
    public short TotalItemSlot { get; private set; }
    public float LimitItemWeight { get; private set; }
    public short LimitItemSlot { get; private set; }

    // What some buff does to the character.
    public bool DisallowMove { get; private set; }
    public bool DisallowAttack { get; private set; }
    public bool DisallowUseSkill { get; private set; }
    public bool DisallowUseItem { get; private set; }
    public bool IsHide { get; private set; }
    public bool MuteFootstepSound { get; private set; }

    public CharacterDataCache MarkToMakeCaches()
    {
        IsRecaching = true;
        return this;
    }

    /// <summary>Sums up anew if something has changed.</summary>
    public CharacterDataCache MakeCache(ICharacterData character)
    {
        if (!IsRecaching)
            return this;
        // The first look at a new record's hands adds a weapon set, which is a change.
        _ = character.EquipWeapons;
        // Before the work: what is marked meanwhile counts for the next reading.
        IsRecaching = false;
        sums.Clear();
        sums.AddCharacter(character);
        sums.AddEquipment(character);
        sums.AddBuffs(character);
        sums.AddPassiveSkills(sums.Skills);
        sums.AddEquipmentSets(character);
        foreach (var (attribute, amount) in Attributes)
        {
            if (attribute.maxAmount > 0 && amount > attribute.maxAmount)
                Attributes[attribute] = attribute.maxAmount;
        }
        if (character.GetDatabase() is { } database)
            BaseMoveSpeed = database.Stats.baseStats.moveSpeed;
        var rule = GameInstance.Singleton.GameplayRule;
        TotalItemWeight = rule.GetTotalWeight(character, Stats);
        TotalItemSlot = rule.GetTotalSlot(character, Stats);
        LimitItemWeight = rule.GetLimitWeight(character, Stats);
        LimitItemSlot = rule.GetLimitSlot(character, Stats);
        ReadBuffs(character);
        return this;
    }

    public float GetAttribute(string name) => GetAttribute(BaseGameData.MakeDataId(name));

    public float GetAttribute(int dataId) => Find(Attributes, GameInstance.Attributes, dataId);

    public short GetSkill(string name) => GetSkill(BaseGameData.MakeDataId(name));

    public short GetSkill(int dataId) => Find(Skills, GameInstance.Skills, dataId);

    public float GetResistance(string name) => GetResistance(BaseGameData.MakeDataId(name));

    public float GetResistance(int dataId) => Find(Resistances, GameInstance.DamageElements, dataId);

    public float GetArmor(string name) => GetArmor(BaseGameData.MakeDataId(name));

    public float GetArmor(int dataId) => Find(Armors, GameInstance.DamageElements, dataId);

    public MinMaxFloat GetIncreaseDamage(string name) => GetIncreaseDamage(BaseGameData.MakeDataId(name));

    public MinMaxFloat GetIncreaseDamage(int dataId) => Find(IncreaseDamages, GameInstance.DamageElements, dataId);

    public int GetEquipmentSet(string name) => GetEquipmentSet(BaseGameData.MakeDataId(name));

    public int GetEquipmentSet(int dataId) => Find(EquipmentSets, GameInstance.EquipmentSets, dataId);

    private static TAmount? Find<TKey, TAmount>(
        Dictionary<TKey, TAmount> amounts, IReadOnlyDictionary<int, TKey> table, int dataId) where TKey : notnull =>
        table.TryGetValue(dataId, out var key) ? amounts.GetValueOrDefault(key) : default;

    private void ReadBuffs(ICharacterData character)
    {
        DisallowMove = DisallowAttack = DisallowUseSkill = DisallowUseItem = IsHide = MuteFootstepSound = false;
        var buffs = character.Buffs;
        for (int i = 0; i < buffs.Count; i++)
        {
            var buff = buffs[i].GetBuff();
            DisallowMove |= buff.disallowMove;
            DisallowAttack |= buff.disallowAttack;
            DisallowUseSkill |= buff.disallowUseSkill;
            DisallowUseItem |= buff.disallowUseItem;
            IsHide |= buff.isHide;
            MuteFootstepSound |= buff.muteFootstepSound;
        }
    }
}
