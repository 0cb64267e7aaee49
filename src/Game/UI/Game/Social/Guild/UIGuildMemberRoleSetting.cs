namespace Vantrel.Game.UI;

/// <summary>Lets the leader give a member a role.</summary>
public class UIGuildMemberRoleSetting : UIBase
{
    public UILocaleKeySetting formatKeyName = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyLevel = UIFormatKeys.UI_FORMAT_LEVEL;

    public TextWrapper? uiTextName;
    public TextWrapper? uiTextLevel;

    /// <summary>Option i is role i. The leader's role can't be given, so its option reads "None".</summary>
    public DropdownWrapper? dropdownRoles;

    private SocialCharacterData member;
    private GuildRoleData[] roles = [];

    public void Show(GuildRoleData[] roles, SocialCharacterData member, byte guildRole)
    {
        Show();
        (this.roles, this.member) = (roles, member);
        ShowTexts();
        dropdownRoles?.value = guildRole;
    }

    public void OnClickSetting()
    {
        if (dropdownRoles is not { value: not GuildData.LeaderRole and var guildRole })
        {
            UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_INVALID_GUILD_ROLE);
            return;
        }
        BasePlayerCharacterController.OwningCharacter?.CallServerSetGuildMemberRole(member.id, (byte)guildRole);
        Hide();
    }

    protected internal override void OnLanguageChange() => ShowTexts();

    private void ShowTexts()
    {
        uiTextName?.text = formatKeyName.Format(ShownName.Of(member));
        uiTextLevel?.text = formatKeyLevel.Format(member.level.ToText());
        dropdownRoles?.options =
        [
            new(LanguageManager.GetText(UITextKeys.UI_LABEL_NONE)),
            .. roles.Skip(1).Select(static role => new DropdownWrapper.OptionData(Markup.Escape(role.Title))),
        ];
    }
}
