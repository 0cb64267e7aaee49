namespace Vantrel.Game.Network;

public struct RequestMailListMessage : NetSerializable
{
    public bool onlyNewMails;

    public readonly void Serialize(ByteWriter writer) => writer.Bool(onlyNewMails);

    public void Deserialize(ByteReader reader) => onlyNewMails = reader.Bool();
}
