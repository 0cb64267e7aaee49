using System.Globalization;

namespace Vantrel.Game.Network;

/// <summary>A mail with its attachments. Times are Unix seconds.</summary>
public sealed class Mail : NetSerializable
{
    public string Id { get; set; } = "";
    public string EventId { get; set; } = "";
    public string SenderId { get; set; } = "";
    public string SenderName { get; set; } = "";
    public string ReceiverId { get; set; } = "";
    public string Title { get; set; } = "";
    public string Content { get; set; } = "";
    public int Gold { get; set; }

    /// <summary>Amounts by data id, as for the items.</summary>
    public Dictionary<int, int> Currencies { get; } = [];
    public Dictionary<int, short> Items { get; } = [];
    public bool IsRead { get; set; }
    public int ReadTimestamp { get; set; }

    /// <summary>The attachments have been claimed.</summary>
    public bool IsClaim { get; set; }
    public int ClaimTimestamp { get; set; }
    public bool IsDelete { get; set; }
    public int DeleteTimestamp { get; set; }
    public int SentTimestamp { get; set; }

    // Attachments as strings, for servers that store mail in a database: "dataId:amount;" for every entry.

    public string WriteCurrencies() => Write(Currencies);

    public Dictionary<int, int> ReadCurrencies(string text) => Read(text, Currencies);

    public string WriteItems() => Write(Items);

    public Dictionary<int, short> ReadItems(string text) => Read(text, Items);

    public void Serialize(ByteWriter writer)
    {
        writer.Text(Id);
        writer.Text(EventId);
        writer.Text(SenderId);
        writer.Text(SenderName);
        writer.Text(ReceiverId);
        writer.Text(Title);
        writer.Text(Content);
        writer.Int32(Gold);
        writer.Text(WriteCurrencies());
        writer.Text(WriteItems());
        writer.Bool(IsRead);
        writer.Int32(ReadTimestamp);
        writer.Bool(IsClaim);
        writer.Int32(ClaimTimestamp);
        writer.Bool(IsDelete);
        writer.Int32(DeleteTimestamp);
        writer.Int32(SentTimestamp);
    }

    public void Deserialize(ByteReader reader)
    {
        Id = reader.Text();
        EventId = reader.Text();
        SenderId = reader.Text();
        SenderName = reader.Text();
        ReceiverId = reader.Text();
        Title = reader.Text();
        Content = reader.Text();
        Gold = reader.Int32();
        ReadCurrencies(reader.Text());
        ReadItems(reader.Text());
        IsRead = reader.Bool();
        ReadTimestamp = reader.Int32();
        IsClaim = reader.Bool();
        ClaimTimestamp = reader.Int32();
        IsDelete = reader.Bool();
        DeleteTimestamp = reader.Int32();
        SentTimestamp = reader.Int32();
    }

    private static string Write<T>(Dictionary<int, T> amounts) where T : IBinaryInteger<T> =>
        string.Concat(amounts.Select(
            static entry => string.Create(CultureInfo.InvariantCulture, $"{entry.Key}:{entry.Value};")));

    /// <summary>Skips malformed entries: the text is untrusted.</summary>
    private static Dictionary<int, T> Read<T>(string text, Dictionary<int, T> amounts) where T : IBinaryInteger<T>
    {
        amounts.Clear();
        foreach (string entry in text.Split(';'))
        {
            if (entry.Split(':') is [var dataId, var amount]
                && int.TryParse(dataId, CultureInfo.InvariantCulture, out int key)
                && T.TryParse(amount, CultureInfo.InvariantCulture, out var value))
                amounts[key] = value;
        }
        return amounts;
    }
}
