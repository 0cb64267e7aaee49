namespace Vantrel.Game.UI;

/// <summary>The local player's party: its members, what they share, and the buttons that change it.</summary>
public class UIParty : UISocialGroup<UISocialCharacter>
{
    // Display only: the setting dialog changes what is shared.
    public Toggle? toggleShareExp;
    public Toggle? toggleShareItem;

    public UIPartyCreate? uiPartyCreate;
    public UIPartySetting? uiPartySetting;

    public static PartyData? Party => BaseGameNetworkManager.ClientParty;

    public override int GetSocialId() => OwningCharacter?.PartyId ?? 0;

    public override int GetMaxMemberAmount() => Party?.MaxMember ?? 0;

    public override bool IsLeader(string characterId) => Party?.IsLeader(characterId) == true;

    public override bool CanKick(string characterId) => Party?.CanKick(characterId) == true;

    public void OnClickCreateParty()
    {
        if (currentSocialId < 1)
            uiPartyCreate?.Show(shareExp: false, shareItem: false);
    }

    public void OnClickSettingParty()
    {
        if (OwningCharacterIsLeader() && Party is { } party)
            uiPartySetting?.Show(party.shareExp, party.shareItem);
    }

    public void OnClickChangeLeader()
    {
        if (OwningCharacterIsLeader())
            ConfirmForSelected(UITextKeys.UI_PARTY_CHANGE_LEADER, UITextKeys.UI_PARTY_CHANGE_LEADER_DESCRIPTION,
                static (player, id) => player.CallServerChangePartyLeader(id));
    }

    public void OnClickKickFromParty()
    {
        if (OwningCharacterCanKick())
            ConfirmForSelected(UITextKeys.UI_PARTY_KICK_MEMBER, UITextKeys.UI_PARTY_KICK_MEMBER_DESCRIPTION,
                static (player, id) => player.CallServerKickFromParty(id));
    }

    public void OnClickLeaveParty() => ConfirmLeaving(
        UITextKeys.UI_PARTY_LEAVE, UITextKeys.UI_PARTY_LEAVE_DESCRIPTION, UITextKeys.UI_PARTY_END_DESCRIPTION,
        static player => player.CallServerLeaveParty());

    public void UpdatePartyUIs(PartyData? party)
    {
        if (party != null)
            FillMembers(party.GetSortedMembers());
    }

    protected override bool Has(string characterId) => Party?.IsMember(characterId) == true;

    protected override void UpdateUIs()
    {
        toggleShareExp?.interactable = false;
        toggleShareItem?.interactable = false;
        toggleShareExp?.isOn = Party?.shareExp == true;
        toggleShareItem?.isOn = Party?.shareItem == true;
        base.UpdateUIs();
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        Refill();
        BaseGameNetworkManager.Singleton.onClientUpdateParty += OnUpdateParty;
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        uiPartyCreate?.Hide();
        uiPartySetting?.Hide();
        BaseGameNetworkManager.Singleton.onClientUpdateParty -= OnUpdateParty;
    }

    /// <summary>Each member's state arrives in its own message, so the refill is deferred to once a frame.</summary>
    private void OnUpdateParty(PartyData? party) => World.Ui.BeforeLayout(this, Refill);

    private void Refill() => UpdatePartyUIs(Party);
}
