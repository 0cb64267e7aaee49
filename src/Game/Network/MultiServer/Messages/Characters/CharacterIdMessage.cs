namespace Vantrel.MMO;

/// <summary>Names one of the user's characters.</summary>
public abstract class CharacterIdMessage : NetSerializable
{
    public string characterId = "";

    public void Serialize(ByteWriter writer) => writer.Text(characterId);

    public void Deserialize(ByteReader reader) => characterId = reader.Text();
}
