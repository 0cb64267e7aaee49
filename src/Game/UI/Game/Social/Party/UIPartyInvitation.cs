namespace Vantrel.Game.UI;

/// <summary>Asks whether to join the inviter's party.</summary>
public class UIPartyInvitation : InvitationDialog
{
    public void OnClickAccept() => Send(static player => player.CallServerAcceptPartyInvitation());

    public void OnClickDecline() => Send(static player => player.CallServerDeclinePartyInvitation());
}
