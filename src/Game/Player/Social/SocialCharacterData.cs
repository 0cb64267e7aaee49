namespace Vantrel.Game.Player;

/// <summary>A character as others know it: a member, a friend, somebody found by name.</summary>
public struct SocialCharacterData : NetSerializable
{
    public string id;

    /// <summary>The account id; empty in LAN games.</summary>
    public string userId;
    public string characterName;
    public int dataId;
    public short level;
    public int factionId;
    public int partyId;
    public int guildId;
    public byte guildRole;
    public int currentHp;
    public int maxHp;
    public int currentMp;
    public int maxMp;

    /// <summary>For a member of whom nothing else is known yet.</summary>
    public static SocialCharacterData OfId(string id) => new() { id = id, userId = "", characterName = "" };

    public static SocialCharacterData Create(IPlayerCharacterData character)
    {
        var caches = character.GetCaches();
        return new SocialCharacterData
        {
            id = character.Id,
            userId = "",
            characterName = character.CharacterName,
            dataId = character.DataId,
            level = character.Level,
            factionId = character.FactionId,
            partyId = character.PartyId,
            guildId = character.GuildId,
            guildRole = character.GuildRole,
            currentHp = character.CurrentHp,
            maxHp = caches.MaxHp,
            currentMp = character.CurrentMp,
            maxMp = caches.MaxMp,
        };
    }

    public readonly void Serialize(ByteWriter writer)
    {
        writer.Text(id);
        writer.Text(userId);
        writer.Text(characterName);
        writer.Int32(dataId);
        writer.Int16(level);
        writer.Int32(factionId);
        writer.Int32(partyId);
        writer.Int32(guildId);
        writer.Byte(guildRole);
        SerializeGauges(writer);
    }

    public readonly void SerializeGauges(ByteWriter writer)
    {
        writer.Int32(currentHp);
        writer.Int32(maxHp);
        writer.Int32(currentMp);
        writer.Int32(maxMp);
    }

    public void Deserialize(ByteReader reader)
    {
        id = reader.Text();
        userId = reader.Text();
        characterName = reader.Text();
        dataId = reader.Int32();
        level = reader.Int16();
        factionId = reader.Int32();
        partyId = reader.Int32();
        guildId = reader.Int32();
        guildRole = reader.Byte();
        DeserializeGauges(reader);
    }

    public void DeserializeGauges(ByteReader reader)
    {
        currentHp = reader.Int32();
        maxHp = reader.Int32();
        currentMp = reader.Int32();
        maxMp = reader.Int32();
    }
}
