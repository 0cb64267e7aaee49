namespace Vantrel.Game.Network;

/// <summary>Asks for a mail's attachments.</summary>
public struct RequestClaimMailItemsMessage : NetSerializable
{
    public string id;

    public readonly void Serialize(ByteWriter writer) => writer.Text(id);

    public void Deserialize(ByteReader reader) => id = reader.Text();
}
