namespace Vantrel.Game.Network;

/// <summary>A mail's summary in the inbox list.</summary>
public sealed class MailListEntry : NetSerializable
{
    public string Id { get; set; } = "";
    public string SenderName { get; set; } = "";
    public string Title { get; set; } = "";
    public bool IsRead { get; set; }
    public bool IsClaim { get; set; }

    /// <summary>Unix seconds.</summary>
    public int SentTimestamp { get; set; }

    public void Serialize(ByteWriter writer)
    {
        writer.Text(Id);
        writer.Text(SenderName);
        writer.Text(Title);
        writer.Bool(IsRead);
        writer.Bool(IsClaim);
        writer.Int32(SentTimestamp);
    }

    public void Deserialize(ByteReader reader)
    {
        Id = reader.Text();
        SenderName = reader.Text();
        Title = reader.Text();
        IsRead = reader.Bool();
        IsClaim = reader.Bool();
        SentTimestamp = reader.Int32();
    }
}
