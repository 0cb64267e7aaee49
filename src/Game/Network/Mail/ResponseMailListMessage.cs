namespace Vantrel.Game.Network;

public sealed class ResponseMailListMessage : NetSerializable
{
    public bool onlyNewMails;
    public List<MailListEntry> mails = [];

    public void Serialize(ByteWriter writer)
    {
        writer.Bool(onlyNewMails);
        writer.Value(mails);
    }

    public void Deserialize(ByteReader reader)
    {
        onlyNewMails = reader.Bool();
        mails = reader.Value<List<MailListEntry>>();
    }
}
