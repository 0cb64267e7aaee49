namespace Vantrel.Game.Network;

/// <summary>Names the letter to read, to empty or to throw away; which of these, the request's kind tells.</summary>
public struct RequestMailMessage : NetSerializable
{
    public string id;

    public readonly void Serialize(ByteWriter writer) => writer.Text(id);

    public void Deserialize(ByteReader reader) => id = reader.Text();
}
