namespace Vantrel.Game.UI;

/// <summary>Asks whether to join the inviter's guild.</summary>
public class UIGuildInvitation : InvitationDialog
{
    public UILocaleKeySetting formatKeyGuildName = UIFormatKeys.UI_FORMAT_SIMPLE;
    public TextWrapper? uiTextGuildName;

    public void OnClickAccept() => Send(static player => player.CallServerAcceptGuildInvitation());

    public void OnClickDecline() => Send(static player => player.CallServerDeclineGuildInvitation());

    protected override void UpdateData()
    {
        base.UpdateData();
        uiTextGuildName?.text = formatKeyGuildName.Format(Markup.Escape(Data?.GuildName));
    }
}
