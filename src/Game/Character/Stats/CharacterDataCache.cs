namespace Vantrel.Game.Character;

/// <summary>
/// A character's total stats, including equipment, skills and buffs. The tables are reused: a kept reference sees the
/// new values after the next recompute.
/// </summary>
public sealed class CharacterDataCache
{
    private readonly CharacterSums sums = new();

    /// <summary>True while the cache is stale: the next read recomputes it.</summary>
    public bool IsRecaching { get; private set; } = true;

    public CharacterStats Stats => sums.stats;

    /// <summary>Capped at each attribute's maximum. Points above the cap still add to the stats.</summary>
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

    /// <summary>The class's move speed at level 1, at which its animations play at normal speed.</summary>
    public float BaseMoveSpeed { get; private set; }

    public float TotalItemWeight { get; private set; }
    public short TotalItemSlot { get; private set; }
    public float LimitItemWeight { get; private set; }
    public short LimitItemSlot { get; private set; }

    // These flags are true if any active buff sets them.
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

    /// <summary>Recomputes the cache if it is stale.</summary>
    public CharacterDataCache MakeCache(ICharacterData character)
    {
        if (!IsRecaching)
            return this;
        // The first read of a new record's weapons adds a weapon set, which marks the cache stale.
        _ = character.EquipWeapons;
        // Cleared first, so that a change during the recompute marks the cache stale again.
        IsRecaching = false;
        sums.GetAllStats(character);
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

    public float GetAttribute(int dataId) => Find(Attributes, dataId);

    public short GetSkill(string name) => GetSkill(BaseGameData.MakeDataId(name));

    public short GetSkill(int dataId) => Find(Skills, dataId);

    public float GetResistance(string name) => GetResistance(BaseGameData.MakeDataId(name));

    public float GetResistance(int dataId) => Find(Resistances, dataId);

    public float GetArmor(string name) => GetArmor(BaseGameData.MakeDataId(name));

    public float GetArmor(int dataId) => Find(Armors, dataId);

    public MinMaxFloat GetIncreaseDamage(string name) => GetIncreaseDamage(BaseGameData.MakeDataId(name));

    public MinMaxFloat GetIncreaseDamage(int dataId) => Find(IncreaseDamages, dataId);

    public int GetEquipmentSet(string name) => GetEquipmentSet(BaseGameData.MakeDataId(name));

    public int GetEquipmentSet(int dataId) => Find(EquipmentSets, dataId);

    /// <summary>Searches the sums: the game's table of damage elements holds only those that equipment deals.</summary>
    private static TAmount? Find<TKey, TAmount>(Dictionary<TKey, TAmount> amounts, int dataId) where TKey : BaseGameData =>
        amounts.FirstOrDefault(entry => entry.Key.DataId == dataId).Value;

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
