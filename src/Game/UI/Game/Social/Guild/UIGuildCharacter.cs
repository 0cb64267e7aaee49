namespace Vantrel.Game.UI;

/// <summary>A guild member's entry, with the name of its role.</summary>
public class UIGuildCharacter : UISocialCharacter
{
    public UILocaleKeySetting formatKeyGuildRole = UIFormatKeys.UI_FORMAT_SIMPLE;
    public TextWrapper? uiGuildRole;

    /// <summary>The role's index in the guild.</summary>
    public byte GuildRole { get; private set; }

    public void Setup(UISocialCharacterData data, byte guildRole, GuildRoleData guildRoleData)
    {
        Data = data;
        GuildRole = guildRole;
        uiGuildRole?.text = formatKeyGuildRole.Format(Markup.Escape(guildRoleData.Title));
    }
}
