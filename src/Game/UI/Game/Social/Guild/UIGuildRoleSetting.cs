namespace Vantrel.Game.UI;

/// <summary>Lets the leader rename a role and set its rights and its share of experience.</summary>
public class UIGuildRoleSetting : UIBase
{
    public InputFieldWrapper? inputFieldRoleName;
    public Toggle? toggleCanInvite;
    public Toggle? toggleCanKick;
    public InputFieldWrapper? inputFieldShareExpPercentage;

    private byte guildRole;
    private string shownName = "";

    public void Show(byte guildRole, string roleName, bool canInvite, bool canKick, byte shareExpPercentage)
    {
        Show();
        (this.guildRole, shownName) = (guildRole, roleName);
        inputFieldRoleName?.contentType = ContentType.Standard;
        inputFieldRoleName?.characterLimit = GameInstance.Singleton.SocialSystemSetting.maxGuildRoleNameLength;
        inputFieldRoleName?.text = roleName;
        toggleCanInvite?.isOn = canInvite;
        toggleCanKick?.isOn = canKick;
        inputFieldShareExpPercentage?.contentType = ContentType.IntegerNumber;
        inputFieldShareExpPercentage?.text = shareExpPercentage.ToText();
    }

    /// <summary>After an error the dialog stays open with what was typed.</summary>
    public void OnClickSetting()
    {
        if (inputFieldRoleName?.text is not { Length: > 0 } roleName)
        {
            UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_GUILD_ROLE_NAME_IS_EMPTY);
            return;
        }
        byte largest = GameInstance.Singleton.SocialSystemSetting.maxShareExpPercentage;
        if (!byte.TryParse(inputFieldShareExpPercentage?.text, out byte shareExpPercentage) || shareExpPercentage > largest)
        {
            UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_GUILD_ROLE_SHARE_EXP_NOT_NUMBER, largest.ToText());
            return;
        }
        // A name that was only translated stays as it is for members with another language.
        if (roleName == shownName && BaseGameNetworkManager.ClientGuild?.GetRole(guildRole) is { } role)
            roleName = role.roleName;
        BasePlayerCharacterController.OwningCharacter?.CallServerSetGuildRole(
            guildRole, roleName, toggleCanInvite?.isOn == true, toggleCanKick?.isOn == true, shareExpPercentage);
        Hide();
    }
}
