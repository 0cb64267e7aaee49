namespace Vantrel.Game.Player;

/// <summary>An update of one party or guild member.</summary>
public struct UpdateSocialMemberMessage : NetSerializable
{
    public UpdateType type;

    /// <summary>Of the group.</summary>
    public int id;
    public bool isOnline;

    /// <summary>
    /// Of it only what changes in play is sent, and the gauges only of those who are online: the rest reads as 0.
    /// </summary>
    public SocialCharacterData data;

    /// <summary>The values are part of the protocol.</summary>
    public enum UpdateType : byte
    {
        Add = 0,
        Update = 1,
        Remove = 2,

        /// <summary>Of all members.</summary>
        Clear = 3,
    }

    public readonly void Serialize(ByteWriter writer)
    {
        writer.Byte((byte)type);
        writer.Int32(id);
        if (type == UpdateType.Clear)
            return;
        writer.Text(data.id);
        if (type is not (UpdateType.Add or UpdateType.Update))
            return;
        writer.Text(data.characterName);
        writer.Int32(data.dataId);
        writer.Int16(data.level);
        writer.Bool(isOnline);
        if (isOnline)
            data.SerializeGauges(writer);
    }

    public void Deserialize(ByteReader reader)
    {
        this = default;
        type = (UpdateType)reader.Byte();
        id = reader.Int32();
        if (type == UpdateType.Clear)
            return;
        data = SocialCharacterData.OfId(reader.Text());
        if (type is not (UpdateType.Add or UpdateType.Update))
            return;
        data.characterName = reader.Text();
        data.dataId = reader.Int32();
        data.level = reader.Int16();
        isOnline = reader.Bool();
        if (isOnline)
            data.DeserializeGauges(reader);
    }
}
