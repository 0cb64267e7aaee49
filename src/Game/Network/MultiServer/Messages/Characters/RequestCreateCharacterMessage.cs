namespace Vantrel.MMO;

/// <summary>What the player chose for a new character. Extensions may append bytes of their own.</summary>
public sealed class RequestCreateCharacterMessage : NetSerializable
{
    public string characterName = "";
    public int entityId;
    public int dataId;
    public int factionId;

    public void Serialize(ByteWriter writer)
    {
        writer.Text(characterName);
        writer.Int32(entityId);
        writer.Int32(dataId);
        writer.Int32(factionId);
    }

    public void Deserialize(ByteReader reader)
    {
        characterName = reader.Text();
        entityId = reader.Int32();
        dataId = reader.Int32();
        factionId = reader.Int32();
    }
}
