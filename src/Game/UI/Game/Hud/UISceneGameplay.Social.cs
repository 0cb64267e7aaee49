namespace Vantrel.Game.UI;

// The dialogs about other players: their menu, the trade and the invitations.
public partial class UISceneGameplay
{
    public UIPlayerActivateMenu? uiPlayerActivateMenu;
    public UIDealingRequest? uiDealingRequest;
    public UIDealing? uiDealing;
    public UIPartyInvitation? uiPartyInvitation;
    public UIGuildInvitation? uiGuildInvitation;

    public override void SetActivePlayerCharacter(BasePlayerCharacterEntity playerCharacter) =>
        ShowFor(uiPlayerActivateMenu, playerCharacter);

    public override bool IsDealingDialogVisibleWithDealingState() =>
        uiDealing is { dealingState: DealingState.Dealing } && uiDealing.IsVisible();

    private static void ShowFor(OtherPlayerDialog? dialog, BasePlayerCharacterEntity other)
    {
        dialog?.Data = other;
        dialog?.Show();
    }

    private void FindSocialDialogs()
    {
        uiPlayerActivateMenu ??= SceneObject.GetInChildren<UIPlayerActivateMenu>(includeInactive: true);
        uiDealingRequest ??= SceneObject.GetInChildren<UIDealingRequest>(includeInactive: true);
        uiDealing ??= SceneObject.GetInChildren<UIDealing>(includeInactive: true);
        uiPartyInvitation ??= SceneObject.GetInChildren<UIPartyInvitation>(includeInactive: true);
        uiGuildInvitation ??= SceneObject.GetInChildren<UIGuildInvitation>(includeInactive: true);
    }

    private void SubscribeSocialDialogs(BasePlayerCharacterEntity characterEntity)
    {
        characterEntity.onShowDealingRequestDialog += OnShowDealingRequest;
        characterEntity.onShowDealingDialog += OnShowDealing;
        characterEntity.onShowPartyInvitationDialog += OnShowPartyInvitation;
        characterEntity.onShowGuildInvitationDialog += OnShowGuildInvitation;
    }

    private void UnsubscribeSocialDialogs(BasePlayerCharacterEntity characterEntity)
    {
        characterEntity.onShowDealingRequestDialog -= OnShowDealingRequest;
        characterEntity.onShowDealingDialog -= OnShowDealing;
        characterEntity.onShowPartyInvitationDialog -= OnShowPartyInvitation;
        characterEntity.onShowGuildInvitationDialog -= OnShowGuildInvitation;
    }

    private void OnShowDealingRequest(BasePlayerCharacterEntity requester) => ShowFor(uiDealingRequest, requester);

    private void OnShowDealing(BasePlayerCharacterEntity partner) => ShowFor(uiDealing, partner);

    private void OnShowPartyInvitation(BasePlayerCharacterEntity inviter) => ShowFor(uiPartyInvitation, inviter);

    private void OnShowGuildInvitation(BasePlayerCharacterEntity inviter) => ShowFor(uiGuildInvitation, inviter);
}
