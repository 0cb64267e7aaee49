namespace Vantrel.Game.Network;

/// <summary>Asks for a whole mail.</summary>
public struct RequestReadMailMessage : NetSerializable
{
    public string id;

    public readonly void Serialize(ByteWriter writer) => writer.Text(id);

    public void Deserialize(ByteReader reader) => id = reader.Text();
}
