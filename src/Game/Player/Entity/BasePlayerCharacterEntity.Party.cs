namespace Vantrel.Game.Player;

// Party requests, forwarded to the manager.
public abstract partial class BasePlayerCharacterEntity
{
    public bool CallServerCreateParty(bool shareExp, bool shareItem) => Call(ServerCreateParty, shareExp, shareItem);

    [ToServer]
    protected void ServerCreateParty(bool shareExp, bool shareItem) =>
        CurrentGameManager.CreateParty(this, shareExp, shareItem);

    public bool CallServerPartySetting(bool shareExp, bool shareItem) => Call(ServerPartySetting, shareExp, shareItem);

    [ToServer]
    protected void ServerPartySetting(bool shareExp, bool shareItem) =>
        CurrentGameManager.PartySetting(this, shareExp, shareItem);

    public bool CallServerSendPartyInvitation(uint objectId) => Call(ServerSendPartyInvitation, objectId);

    [ToServer]
    protected void ServerSendPartyInvitation(uint objectId)
    {
        if (!CurrentGameManager.CanSendPartyInvitation(this, objectId, out var target))
            return;
        Propose(target, ProposalKind.Party);
        target.CallOwnerReceivePartyInvitation(ObjectId);
    }

    public bool CallOwnerReceivePartyInvitation(uint objectId) => Call(TargetReceivePartyInvitation, objectId);

    [ToOwner]
    protected void TargetReceivePartyInvitation(uint objectId)
    {
        if (CurrentGameManager.TryGetEntityByObjectId<BasePlayerCharacterEntity>(objectId, out var inviter))
            onShowPartyInvitationDialog?.Invoke(inviter);
    }

    public void StopPartyInvitation() => StopInvitation(ProposalKind.Party);

    public bool CallServerAcceptPartyInvitation() => Call(ServerAcceptPartyInvitation);

    [ToServer]
    protected void ServerAcceptPartyInvitation()
    {
        if (trade == null)
            CurrentGameManager.AddPartyMember(TakeAsker(ProposalKind.Party), this);
    }

    public bool CallServerDeclinePartyInvitation() => Call(ServerDeclinePartyInvitation);

    [ToServer]
    protected void ServerDeclinePartyInvitation() => Decline(ProposalKind.Party, GameMessage.Type.PartyInvitationDeclined);

    public bool CallServerChangePartyLeader(string characterId) => Call(ServerChangePartyLeader, characterId);

    [ToServer]
    protected void ServerChangePartyLeader(string characterId) => CurrentGameManager.ChangePartyLeader(this, characterId);

    public bool CallServerKickFromParty(string characterId) => Call(ServerKickFromParty, characterId);

    [ToServer]
    protected void ServerKickFromParty(string characterId) => CurrentGameManager.KickFromParty(this, characterId);

    public bool CallServerLeaveParty() => Call(ServerLeaveParty);

    [ToServer]
    protected void ServerLeaveParty() => CurrentGameManager.LeaveParty(this);
}
