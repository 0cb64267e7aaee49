namespace Vantrel.MMO;

/// <summary>Between map servers and the chat relay: a character has come, has gone or has changed.</summary>
public struct UpdateUserCharacterMessage : NetSerializable
{
    public UpdateType type;

    /// <summary>Only what the kind of update needs is sent; the rest reads as empty or 0.</summary>
    public SocialCharacterData data;

    public enum UpdateType : byte
    {
        Add = 0,
        Remove = 1,
        Online = 2,
    }

    public readonly void Serialize(ByteWriter writer)
    {
        writer.Byte((byte)type);
        writer.Text(data.id);
        writer.Text(data.userId);
        if (type is not (UpdateType.Add or UpdateType.Online))
            return;
        writer.Text(data.characterName);
        writer.Int32(data.dataId);
        writer.Int16(data.level);
        writer.Int32(data.partyId);
        writer.Int32(data.guildId);
        if (type == UpdateType.Online)
            data.SerializeGauges(writer);
    }

    public void Deserialize(ByteReader reader)
    {
        type = (UpdateType)reader.Byte();
        data = new SocialCharacterData { id = reader.Text(), userId = reader.Text(), characterName = "" };
        if (type is not (UpdateType.Add or UpdateType.Online))
            return;
        data.characterName = reader.Text();
        data.dataId = reader.Int32();
        data.level = reader.Int16();
        data.partyId = reader.Int32();
        data.guildId = reader.Int32();
        if (type == UpdateType.Online)
            data.DeserializeGauges(reader);
    }
}
