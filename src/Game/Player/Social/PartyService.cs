namespace Vantrel.Game.Player;

/// <summary>The server's parties.</summary>
public sealed class PartyService(BaseGameNetworkManager manager) : GroupService<PartyData>(manager, Codes)
{
    private static readonly GroupCodes Codes = new()
    {
        GroupMessageId = BaseGameNetworkManager.MsgTypes.UPDATE_PARTY,
        MemberMessageId = BaseGameNetworkManager.MsgTypes.UPDATE_PARTY_MEMBER,
        CannotInvite = GameMessage.Type.CannotSendPartyInvitation,
        CannotKickMember = GameMessage.Type.CannotKickPartyMember,
        CannotKickYourSelf = GameMessage.Type.CannotKickYourSelfFromParty,
        CannotKickLeader = GameMessage.Type.CannotKickPartyLeader,
        JoinedAnother = GameMessage.Type.JoinedAnotherParty,
        NotJoined = GameMessage.Type.NotJoinedParty,
        NotLeader = GameMessage.Type.NotPartyLeader,
        CharacterJoinedAnother = GameMessage.Type.CharacterJoinedAnotherParty,
        CharacterNotJoined = GameMessage.Type.CharacterNotJoinedParty,
        MemberReachedLimit = GameMessage.Type.PartyMemberReachedLimit,
    };

    /// <summary>Changes the party's leader or settings as the message says, and sends it on to the members.</summary>
    public void Update(PartyData party, UpdatePartyMessage message)
    {
        party.Apply(message);
        Manager.SendToMembers(party, Codes.GroupMessageId, message);
    }

    protected override int GetGroupId(BasePlayerCharacterEntity player) => player.PartyId;

    protected override void SetGroup(BasePlayerCharacterEntity player, PartyData? party) => player.PartyId = party?.id ?? 0;

    protected override NetSerializable MakeCreateMessage(PartyData party) =>
        new UpdatePartyMessage(UpdatePartyMessage.UpdateType.Create, party);

    protected override NetSerializable MakeTerminateMessage(PartyData party) =>
        new UpdatePartyMessage(UpdatePartyMessage.UpdateType.Terminate, party);
}
