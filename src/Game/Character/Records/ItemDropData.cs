namespace Vantrel.Game.Character;

/// <summary>What clients need to show an item that lies on the ground.</summary>
public record struct ItemDropData : NetSerializable
{
    /// <summary>Whether clients show the item's own model on the drop.</summary>
    public bool putOnPlaceholder;
    public int dataId;
    public short level;
    public short amount;

    public readonly void Serialize(ByteWriter writer)
    {
        writer.Bool(putOnPlaceholder);
        writer.PackedInt(dataId);
        writer.PackedInt(level);
        writer.PackedInt(amount);
    }

    public void Deserialize(ByteReader reader)
    {
        putOnPlaceholder = reader.Bool();
        dataId = reader.PackedInt<int>();
        level = reader.PackedInt<short>();
        amount = reader.PackedInt<short>();
    }
}
