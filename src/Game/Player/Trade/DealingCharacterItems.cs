namespace Vantrel.Game.Player;

/// <summary>All slots that one side offers in a trade, each at most once.</summary>
public sealed class DealingCharacterItems : List<DealingCharacterItem>, NetSerializable
{
    public void Serialize(ByteWriter writer)
    {
        writer.Int32(Count);
        foreach (var item in this)
            item.Serialize(writer);
    }

    public void Deserialize(ByteReader reader)
    {
        Clear();
        for (int count = reader.Count(); count > 0; count--)
            Add(reader.Value<DealingCharacterItem>());
    }
}
