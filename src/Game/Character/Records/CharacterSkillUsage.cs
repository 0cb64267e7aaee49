namespace Vantrel.Game.Character;

/// <summary>A skill or guild skill that is cooling down. The server counts.</summary>
public sealed class CharacterSkillUsage : NetSerializable
{
    public static readonly CharacterSkillUsage Empty = new();

    public SkillUsageType type;
    public int dataId;
    public float coolDownRemainsDuration;

    public static CharacterSkillUsage Create(SkillUsageType type, int dataId) => new() { type = type, dataId = dataId };

    public void OnFrame(float deltaTime) => coolDownRemainsDuration -= deltaTime;

    public bool ShouldRemove() => coolDownRemainsDuration <= 0;

    public void Serialize(ByteWriter writer)
    {
        writer.Byte((byte)type);
        writer.PackedInt(dataId);
        writer.Single(coolDownRemainsDuration);
    }

    public void Deserialize(ByteReader reader)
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
