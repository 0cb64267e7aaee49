namespace Vantrel.Game.Player;

/// <summary>A guild update. Only the fields that its type needs are sent.</summary>
public struct UpdateGuildMessage : NetSerializable
{
    public UpdateType type;
    public int id;
    public string guildName;
    public string guildMessage;

    /// <summary>The leader's, or whose role it is.</summary>
    public string characterId;
    public byte guildRole;
    public GuildRoleData role;

    /// <summary>The guild's, or that of the skill.</summary>
    public short level;
    public int exp;
    public short skillPoint;
    public int gold;

    /// <summary>Of the skill.</summary>
    public int dataId;

    public UpdateGuildMessage(UpdateType type, GuildData guild)
    {
        (this.type, id, characterId) = (type, guild.id, guild.leaderId);
        (guildName, guildMessage) = (guild.guildName, guild.guildMessage);
        (level, exp, skillPoint, gold) = (guild.level, guild.exp, guild.skillPoint, guild.gold);
    }

    /// <summary>The values are part of the protocol.</summary>
    public enum UpdateType : byte
    {
        Create = 0,
        ChangeLeader = 1,
        SetGuildMessage = 2,
        SetGuildRole = 3,
        SetGuildMemberRole = 4,
        SetSkillLevel = 5,
        LevelExpSkillPoint = 6,
        Terminate = 7,
        SetGold = 8,

        /// <summary>Ignored by clients.</summary>
        UpdateStorage = 9,
    }

    public readonly void Serialize(ByteWriter writer)
    {
        writer.Byte((byte)type);
        writer.Int32(id);
        switch (type)
        {
            case UpdateType.Create:
                writer.Text(guildName);
                writer.Text(characterId);
                break;
            case UpdateType.ChangeLeader:
                writer.Text(characterId);
                break;
            case UpdateType.SetGuildMessage:
                writer.Text(guildMessage);
                break;
            case UpdateType.SetGuildRole:
                writer.Byte(guildRole);
                role.Serialize(writer);
                break;
            case UpdateType.SetGuildMemberRole:
                writer.Text(characterId);
                writer.Byte(guildRole);
                break;
            case UpdateType.SetSkillLevel:
                writer.Int32(dataId);
                writer.Int16(level);
                break;
            case UpdateType.LevelExpSkillPoint:
                writer.Int16(level);
                writer.Int32(exp);
                writer.Int16(skillPoint);
                break;
            case UpdateType.SetGold:
                writer.Int32(gold);
                break;
        }
    }

    public void Deserialize(ByteReader reader)
    {
        this = default;
        type = (UpdateType)reader.Byte();
        id = reader.Int32();
        switch (type)
        {
            case UpdateType.Create:
                (guildName, characterId) = (reader.Text(), reader.Text());
                break;
            case UpdateType.ChangeLeader:
                characterId = reader.Text();
                break;
            case UpdateType.SetGuildMessage:
                guildMessage = reader.Text();
                break;
            case UpdateType.SetGuildRole:
                (guildRole, role) = (reader.Byte(), reader.Value<GuildRoleData>());
                break;
            case UpdateType.SetGuildMemberRole:
                (characterId, guildRole) = (reader.Text(), reader.Byte());
                break;
            case UpdateType.SetSkillLevel:
                (dataId, level) = (reader.Int32(), reader.Int16());
                break;
            case UpdateType.LevelExpSkillPoint:
                (level, exp, skillPoint) = (reader.Int16(), reader.Int32(), reader.Int16());
                break;
            case UpdateType.SetGold:
                gold = reader.Int32();
                break;
        }
    }
}
