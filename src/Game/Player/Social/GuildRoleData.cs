namespace Vantrel.Game.Player;

/// <summary>What members of one rank may do.</summary>
public struct GuildRoleData : NetSerializable
{
    public string roleName;
    public bool canInvite;
    public bool canKick;

    /// <summary>Percent of a member's experience that goes to the guild.</summary>
    public byte shareExpPercentage;

    /// <summary>The name in the player's language. Only the roles of new guilds are translated, not renamed ones.</summary>
    public readonly string Title => LanguageManager.GetText($"GuildRole{roleName}", roleName);

    public readonly void Serialize(ByteWriter writer)
    {
        writer.Text(roleName);
        writer.Bool(canInvite);
        writer.Bool(canKick);
        writer.Byte(shareExpPercentage);
    }

    public void Deserialize(ByteReader reader)
    {
        roleName = reader.Text();
        canInvite = reader.Bool();
        canKick = reader.Bool();
        shareExpPercentage = reader.Byte();
    }
}
