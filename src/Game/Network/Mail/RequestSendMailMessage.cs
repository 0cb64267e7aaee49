namespace Vantrel.Game.Network;

public struct RequestSendMailMessage : NetSerializable
{
    public string receiverName;
    public string title;
    public string content;
    public int gold;

    public readonly void Serialize(ByteWriter writer)
    {
        writer.Text(receiverName);
        writer.Text(title);
        writer.Text(content);
        writer.Int32(gold);
    }

    public void Deserialize(ByteReader reader)
    {
        receiverName = reader.Text();
        title = reader.Text();
        content = reader.Text();
        gold = reader.Int32();
    }
}
