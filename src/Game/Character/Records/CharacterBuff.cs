namespace Vantrel.Game.Character;

/// <summary>A buff or debuff that works on a character. The server counts it down.</summary>
public sealed class CharacterBuff : NetSerializable
{
    public static readonly CharacterBuff Empty = new();

    /// <summary>Where it comes from, and so what the data id names.</summary>
    public BuffType type;
    public int dataId;
    public short level;
    public float buffRemainsDuration;

    /// <summary>Known to the process that applied it.</summary>
    public IGameEntity? BuffApplier { get; private set; }

    public static CharacterBuff Create(BuffType type, int dataId, short level) =>
        new() { type = type, dataId = dataId, level = level };

    /// <summary>Names the buff among those shown on a character.</summary>
    public string GetKey() => $"{type}_{dataId}";

    public void OnFrame(float deltaTime) => buffRemainsDuration -= deltaTime;

    public bool ShouldRemove() => buffRemainsDuration <= 0;

    public void Serialize(ByteWriter writer)
    {
        writer.Byte((byte)type);
        writer.PackedInt(dataId);
        writer.PackedInt(level);
        writer.Single(buffRemainsDuration);
    }

    public void Deserialize(ByteReader reader)
    {
        type = (BuffType)reader.Byte();
        dataId = reader.PackedInt<int>();
        level = reader.PackedInt<short>();
        buffRemainsDuration = reader.Single();
    }
}

public enum BuffType : byte
{
    SkillBuff = 0,
    SkillDebuff = 1,
    PotionBuff = 2,
    GuildSkillBuff = 3,
    SpawnBuff = 4,
}
