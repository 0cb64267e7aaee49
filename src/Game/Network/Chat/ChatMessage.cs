namespace Vantrel.Game.Network;

/// <summary>A chat message, from a client to the server or from the server to its recipients.</summary>
public struct ChatMessage : NetSerializable
{
    /// <summary>In characters, of the line and of the receiver's name. The server drops longer ones from players.</summary>
    public const int MAX_LENGTH = 400;

    public ChatChannel channel;
    public string message;

    /// <summary>A character's name. The server overwrites it with the connection's character.</summary>
    public string sender;

    /// <summary>Of a whisper.</summary>
    public string receiver;

    /// <summary>The party or guild id.</summary>
    public int channelId;

    public readonly bool IsTooLong => message.Length > MAX_LENGTH || receiver.Length > MAX_LENGTH;

    private readonly bool HasChannelId => channel is ChatChannel.Party or ChatChannel.Guild;

    public readonly void Serialize(ByteWriter writer)
    {
        writer.Byte((byte)channel);
        writer.Text(message);
        writer.Text(sender);
        writer.Text(receiver);
        if (HasChannelId)
            writer.Int32(channelId);
    }

    public void Deserialize(ByteReader reader)
    {
        channel = (ChatChannel)reader.Byte();
        message = reader.Text();
        sender = reader.Text();
        receiver = reader.Text();
        channelId = HasChannelId ? reader.Int32() : 0;
    }
}

public enum ChatChannel : byte
{
    /// <summary>For those who are near.</summary>
    Local = 0,
    Global = 1,
    Whisper = 2,
    Party = 3,
    Guild = 4,
    System = 5,
}
