namespace Vantrel.Game.Player;

/// <summary>A party update. Only the fields that its type needs are sent.</summary>
public struct UpdatePartyMessage : NetSerializable
{
    public UpdateType type;
    public int id;
    public bool shareExp;
    public bool shareItem;

    /// <summary>Of the leader.</summary>
    public string characterId;

    public UpdatePartyMessage(UpdateType type, PartyData party)
    {
        (this.type, id, characterId) = (type, party.id, party.leaderId);
        (shareExp, shareItem) = (party.shareExp, party.shareItem);
    }

    /// <summary>The values are part of the protocol.</summary>
    public enum UpdateType : byte
    {
        Create = 0,
        ChangeLeader = 1,
        Setting = 2,
        Terminate = 3,
    }

    private readonly bool HasSetting => type is UpdateType.Create or UpdateType.Setting;

    private readonly bool HasLeader => type is UpdateType.Create or UpdateType.ChangeLeader;

    public readonly void Serialize(ByteWriter writer)
    {
        writer.Byte((byte)type);
        writer.Int32(id);
        if (HasSetting)
        {
            writer.Bool(shareExp);
            writer.Bool(shareItem);
        }
        if (HasLeader)
            writer.Text(characterId);
    }

    public void Deserialize(ByteReader reader)
    {
        type = (UpdateType)reader.Byte();
        id = reader.Int32();
        if (HasSetting)
            (shareExp, shareItem) = (reader.Bool(), reader.Bool());
        characterId = HasLeader ? reader.Text() : "";
    }
}
