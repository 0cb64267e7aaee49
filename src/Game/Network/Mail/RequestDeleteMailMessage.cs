namespace Vantrel.Game.Network;

/// <summary>Asks to delete a mail.</summary>
public struct RequestDeleteMailMessage : NetSerializable
{
    public string id;

    public readonly void Serialize(ByteWriter writer) => writer.Text(id);

    public void Deserialize(ByteReader reader) => id = reader.Text();
}
