namespace Vantrel.Game.UI;

/// <summary>What the local player can ask of another one: a trade, and the invitations that it may send.</summary>
public class UIPlayerActivateMenu : OtherPlayerDialog
{
    public List<SceneObject?> partyInviteObjects = [];
    public List<SceneObject?> guildInviteObjects = [];

    public void OnClickSendDealingRequest() => Send(player => player.CallServerSendDealingRequest(Data.ObjectId));

    public void OnClickSendPartyInvitation() => Send(player => player.CallServerSendPartyInvitation(Data.ObjectId));

    public void OnClickSendGuildInvitation() => Send(player => player.CallServerSendGuildInvitation(Data.ObjectId));

    protected override void UpdateUI()
    {
        base.UpdateUI();
        partyInviteObjects.SetActive(CanInviteTo(BaseGameNetworkManager.ClientParty));
        guildInviteObjects.SetActive(CanInviteTo(BaseGameNetworkManager.ClientGuild));
    }

    private static bool CanInviteTo(SocialGroupData? group) =>
        OwningCharacter is { } player && group?.CanInvite(player.Id) == true;
}
