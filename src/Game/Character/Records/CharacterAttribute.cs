namespace Vantrel.Game.Character;

/// <summary>Points that a character has put into one attribute.</summary>
public class CharacterAttribute : NetSerializable
{
    /// <summary>
    /// The shared "no record" instance. Never modify it or deserialize into it; the same holds for other records.
    /// </summary>
    public static readonly CharacterAttribute Empty = new();

    public int dataId;
    public short amount;

    private Definition<Attribute> definition;

    public static CharacterAttribute Create(Attribute attribute, short amount) => Create(attribute.DataId, amount);

    public static CharacterAttribute Create(int dataId, short amount) => new() { dataId = dataId, amount = amount };

    public Attribute? GetAttribute() => definition.Get(dataId, static () => GameInstance.Attributes);

    public virtual void Serialize(ByteWriter writer)
    {
        writer.PackedInt(dataId);
        writer.PackedInt(amount);
    }

    public virtual void Deserialize(ByteReader reader)
    {
        dataId = reader.PackedInt<int>();
        amount = reader.PackedInt<short>();
    }
}
