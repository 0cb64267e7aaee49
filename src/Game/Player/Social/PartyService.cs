namespace Vantrel.Game.Player;

/// <summary>The server's parties.</summary>
public sealed class PartyService(BaseGameNetworkManager manager) : GroupService<PartyData>(manager, Codes)
{
    private static readonly GroupCodes Codes = new()
    {
        GroupNews = BaseGameNetworkManager.MsgTypes.UPDATE_PARTY,
        MemberNews = BaseGameNetworkManager.MsgTypes.UPDATE_PARTY_MEMBER,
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

    public void Create(BasePlayerCharacterEntity player, bool shareExp, bool shareItem)
    {
        if (Permits(player, player.PartyId > 0 ? Codes.JoinedAnother : GameMessage.Type.None))
            Found(player, new PartyData(NextId(), shareExp, shareItem, SocialCharacterData.Create(player)));
    }

    public void Setting(BasePlayerCharacterEntity player, bool shareExp, bool shareItem)
    {
        if (!Leads(player, out var party))
            return;
        party.Setting(shareExp, shareItem);
        SendGroupNews(party, new UpdatePartyMessage(UpdatePartyMessage.UpdateType.Setting, party));
    }

    protected override int GetGroupId(BasePlayerCharacterEntity player) => player.PartyId;

    protected override void SetGroup(BasePlayerCharacterEntity player, PartyData? party) => player.PartyId = party?.id ?? 0;

    protected override NetSerializable CreationNews(PartyData party) =>
        new UpdatePartyMessage(UpdatePartyMessage.UpdateType.Create, party);

    protected override NetSerializable LeaderNews(PartyData party) =>
        new UpdatePartyMessage(UpdatePartyMessage.UpdateType.ChangeLeader, party);

    protected override NetSerializable EndNews(PartyData party) =>
        new UpdatePartyMessage(UpdatePartyMessage.UpdateType.Terminate, party);
}
