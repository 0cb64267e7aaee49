namespace Vantrel.Game.Character;

/// <summary>A skill or guild skill that is cooling down. The server counts it down.</summary>
public class CharacterSkillUsage : NetSerializable
{
    public static readonly CharacterSkillUsage Empty = new();

    public SkillUsageType type;
    public int dataId;
    public float coolDownRemainsDuration;

    private Definition<BaseSkill> skill;
    private Definition<GuildSkill> guildSkill;

    public static CharacterSkillUsage Create(SkillUsageType type, int dataId) => new() { type = type, dataId = dataId };

    public BaseSkill? GetSkill() =>
        type == SkillUsageType.Skill ? skill.Get(dataId, static () => GameInstance.Skills) : null;

    public GuildSkill? GetGuildSkill() =>
        type == SkillUsageType.GuildSkill ? guildSkill.Get(dataId, static () => GameInstance.GuildSkills) : null;

    /// <summary>Starts the cool-down and deducts the skill's costs. The caller checks that the character can pay.</summary>
    public void Use(ICharacterData character, short level)
    {
        coolDownRemainsDuration = GetGuildSkill()?.GetCoolDownDuration(level) ?? 0;
        if (GetSkill() is not { } used)
            return;
        coolDownRemainsDuration = used.GetCoolDownDuration(level);
        character.CurrentHp -= used.GetConsumeHp(level);
        character.CurrentMp -= used.GetConsumeMp(level);
        character.CurrentStamina -= used.GetConsumeStamina(level);
    }

    public void OnFrame(float deltaTime) => coolDownRemainsDuration -= deltaTime;

    public bool ShouldRemove() => coolDownRemainsDuration <= 0;

    public virtual void Serialize(ByteWriter writer)
    {
        writer.Byte((byte)type);
        writer.PackedInt(dataId);
        writer.Single(coolDownRemainsDuration);
    }

    public virtual void Deserialize(ByteReader reader)
    {
        type = (SkillUsageType)reader.Byte();
        dataId = reader.PackedInt<int>();
        coolDownRemainsDuration = reader.Single();
    }
}

public enum SkillUsageType : byte
{
    Skill = 0,
    GuildSkill = 1,
}
