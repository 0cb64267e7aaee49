namespace Vantrel.Game.Network;

/// <summary>
/// Why a host refuses a player. It travels in the data of the disconnect, since a message sent just before never arrives.
/// </summary>
/// <param name="Subject">What the reason is about, such as a character's name.</param>
public readonly record struct Refusal(RefusalReason Reason, string Subject = "")
{
    /// <summary>What the client is told, in the player's language; null when the server gave no reason.</summary>
    public static string? Describe(DisconnectInfo info)
    {
        if (info.Reason != DisconnectReason.Dropped || info.Extra.IsEmpty)
            return null;
        try
        {
            var reader = new ByteReader(info.Extra.ToArray());
            UITextKeys? text = (RefusalReason)reader.Byte() switch
            {
                RefusalReason.CharacterJoined => UITextKeys.UI_ERROR_CHARACTER_JOINED,
                _ => null,
            };
            return text == null ? null : string.Format(LanguageManager.GetText(text.Value), Markup.Escape(reader.Text()));
        }
        catch (MalformedPacketException)
        {
            return null;
        }
    }

    public byte[] ToBytes()
    {
        var writer = new ByteWriter();
        writer.Byte((byte)Reason);
        writer.Text(Subject);
        return writer.Written.ToArray();
    }
}

public enum RefusalReason : byte
{
    /// <summary>The client only reads that it was kicked.</summary>
    Other,

    /// <summary>Somebody else, perhaps the host, plays this character in the same game.</summary>
    CharacterJoined,
}
