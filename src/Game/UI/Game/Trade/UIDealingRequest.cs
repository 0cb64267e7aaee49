namespace Vantrel.Game.UI;

/// <summary>Asks whether to trade with another player.</summary>
public class UIDealingRequest : InvitationDialog
{
    public void OnClickAccept() => Send(static player => player.CallServerAcceptDealingRequest());

    public void OnClickDecline() => Send(static player => player.CallServerDeclineDealingRequest());
}
