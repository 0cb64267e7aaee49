namespace Vantrel.Game.UI;

/// <summary>A guild role: its name, its rights, and how much experience its members give to the guild.</summary>
public class UIGuildRole : UISelectionEntry<GuildRoleData>
{
    public UILocaleKeySetting formatKeyRoleName = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyShareExpPercentage = UIFormatKeys.UI_FORMAT_SHARE_EXP_PERCENTAGE;

    public TextWrapper? textRoleName;
    public TextWrapper? textCanInvite;
    public TextWrapper? textCanKick;
    public TextWrapper? textShareExpPercentage;

    protected override void UpdateData()
    {
        textRoleName?.text = formatKeyRoleName.Format(Markup.Escape(Data.Title));
        textCanInvite?.text = LanguageManager.GetText(
            Data.canInvite ? UITextKeys.UI_GUILD_ROLE_CAN_INVITE : UITextKeys.UI_GUILD_ROLE_CANNOT_INVITE);
        textCanKick?.text = LanguageManager.GetText(
            Data.canKick ? UITextKeys.UI_GUILD_ROLE_CAN_KICK : UITextKeys.UI_GUILD_ROLE_CANNOT_KICK);
        textShareExpPercentage?.text = formatKeyShareExpPercentage.Format(Data.shareExpPercentage.ToText());
    }
}
