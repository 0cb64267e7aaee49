namespace Vantrel.Game.Character;

/// <summary>An active buff or debuff on a character. The server counts it down.</summary>
public class CharacterBuff : NetSerializable
{
    public static readonly CharacterBuff Empty = new();

    /// <summary>The kind of source, which decides what the data id refers to.</summary>
    public BuffType type;
    public int dataId;
    public short level;
    public float buffRemainsDuration;

    private Definition<BaseSkill> skill;
    private Definition<BaseItem> item;
    private Definition<GuildSkill> guildSkill;
    private (Buff? Buff, short Level, Dictionary<DamageElement, MinMaxFloat> Amounts) damageOverTimes;

    /// <summary>Not serialized: set only in the process that applied the buff.</summary>
    public IGameEntity? BuffApplier { get; private set; }

    public static CharacterBuff Create(BuffType type, int dataId, short level) =>
        new() { type = type, dataId = dataId, level = level };

    /// <summary>Identifies the buff among a character's buffs.</summary>
    public string GetKey() => $"{type}_{dataId}";

    public void Apply(IGameEntity? buffApplier)
    {
        BuffApplier = buffApplier;
        buffRemainsDuration = GetDuration();
    }

    public void OnFrame(float deltaTime) => buffRemainsDuration -= deltaTime;

    public bool ShouldRemove() => buffRemainsDuration <= 0;

    public BaseSkill? GetSkill() => type is BuffType.SkillBuff or BuffType.SkillDebuff
        ? skill.Get(dataId, static () => GameInstance.Skills)
        : null;

    public BaseItem? GetItem() => type == BuffType.PotionBuff ? item.Get(dataId, static () => GameInstance.Items) : null;

    public GuildSkill? GetGuildSkill() =>
        type == BuffType.GuildSkillBuff ? guildSkill.Get(dataId, static () => GameInstance.GuildSkills) : null;

    /// <summary>An empty one when its source is unknown.</summary>
    public Buff GetBuff() => type switch
    {
        BuffType.SkillBuff => GetSkill()?.GetBuff(),
        BuffType.SkillDebuff => GetSkill()?.GetDebuff(),
        BuffType.PotionBuff => GetItem() is IPotionItem potion && potion.IsPotion() ? potion.Buff : null,
        BuffType.GuildSkillBuff => GetGuildSkill()?.buff,
        _ => null,
    } ?? Buff.Empty;

    public float GetDuration() => GetBuff().GetDuration(level);

    // Restored over the whole duration.
    public int GetRecoveryHp() => GetBuff().GetRecoveryHp(level);

    public int GetRecoveryMp() => GetBuff().GetRecoveryMp(level);

    public int GetRecoveryStamina() => GetBuff().GetRecoveryStamina(level);

    public int GetRecoveryFood() => GetBuff().GetRecoveryFood(level);

    public int GetRecoveryWater() => GetBuff().GetRecoveryWater(level);

    public int GetRecovery(CharacterGauge gauge) => gauge switch
    {
        CharacterGauge.Hp => GetRecoveryHp(),
        CharacterGauge.Mp => GetRecoveryMp(),
        CharacterGauge.Stamina => GetRecoveryStamina(),
        CharacterGauge.Food => GetRecoveryFood(),
        _ => GetRecoveryWater(),
    };

    public CharacterStats GetIncreaseStats() => GetBuff().GetIncreaseStats(level);

    public CharacterStats GetIncreaseStatsRate() => GetBuff().GetIncreaseStatsRate(level);

    public Dictionary<Attribute, float> GetIncreaseAttributes() => GetBuff().GetIncreaseAttributes(level);

    public Dictionary<Attribute, float> GetIncreaseAttributesRate() => GetBuff().GetIncreaseAttributesRate(level);

    public Dictionary<DamageElement, float> GetIncreaseResistances() => GetBuff().GetIncreaseResistances(level);

    public Dictionary<DamageElement, float> GetIncreaseArmors() => GetBuff().GetIncreaseArmors(level);

    public Dictionary<DamageElement, MinMaxFloat> GetIncreaseDamages() => GetBuff().GetIncreaseDamages(level);

    /// <summary>Dealt over the whole duration. Cached by level, since the server reads it twice a second.</summary>
    public Dictionary<DamageElement, MinMaxFloat> GetDamageOverTimes()
    {
        var buff = GetBuff();
        if (damageOverTimes.Buff != buff || damageOverTimes.Level != level)
            damageOverTimes = (buff, level, buff.GetDamageOverTimes(level));
        return damageOverTimes.Amounts;
    }

    public virtual void Serialize(ByteWriter writer)
    {
        writer.Byte((byte)type);
        writer.PackedInt(dataId);
        writer.PackedInt(level);
        writer.Single(buffRemainsDuration);
    }

    public virtual void Deserialize(ByteReader reader)
    {
        type = (BuffType)reader.Byte();
        dataId = reader.PackedInt<int>();
        level = reader.PackedInt<short>();
        buffRemainsDuration = reader.Single();
    }
}

/// <summary>Where a buff comes from.</summary>
public enum BuffType : byte
{
    SkillBuff = 0,
    SkillDebuff = 1,
    PotionBuff = 2,
    GuildSkillBuff = 3,
    SpawnBuff = 4,
}
