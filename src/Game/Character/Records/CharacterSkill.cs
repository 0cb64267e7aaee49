namespace Vantrel.Game.Character;

/// <summary>A skill that a character has learned, or could learn when the level is 0.</summary>
public class CharacterSkill : NetSerializable
{
    public static readonly CharacterSkill Empty = new();

    public int dataId;
    public short level;

    private Definition<BaseSkill> definition;

    public static CharacterSkill Create(BaseSkill skill, short level) => Create(skill.DataId, level);

    public static CharacterSkill Create(int dataId, short level) => new() { dataId = dataId, level = level };

    public BaseSkill? GetSkill() => definition.Get(dataId, static () => GameInstance.Skills);

    public virtual void Serialize(ByteWriter writer)
    {
        writer.PackedInt(dataId);
        writer.PackedInt(level);
    }

    public virtual void Deserialize(ByteReader reader)
    {
        dataId = reader.PackedInt<int>();
        level = reader.PackedInt<short>();
    }
}
