using System.Diagnostics.CodeAnalysis;
using static Vantrel.Game.Player.UpdatePartyMessage;

namespace Vantrel.Game.Network;

// The server's party rules. Each operation runs its check first; a failed check has told the player why.
public abstract partial class BaseGameNetworkManager
{
    public virtual bool CanCreateParty(BasePlayerCharacterEntity player) => Parties.IsFree(player);

    public virtual bool CanChangePartyLeader(
        BasePlayerCharacterEntity player, string characterId, [NotNullWhen(true)] out PartyData? party) =>
        Parties.CanChangeLeader(player, characterId, out party);

    public virtual bool CanPartySetting(BasePlayerCharacterEntity player, [NotNullWhen(true)] out PartyData? party) =>
        Parties.IsLeader(player, out party);

    public virtual bool CanSendPartyInvitation(
        BasePlayerCharacterEntity inviter, uint objectId, [NotNullWhen(true)] out BasePlayerCharacterEntity? target) =>
        Parties.CanInvite(inviter, objectId, out target);

    /// <param name="inviter">Null when the invitation has expired.</param>
    public virtual bool CanAddPartyMember(
        BasePlayerCharacterEntity? inviter, BasePlayerCharacterEntity player, [NotNullWhen(true)] out PartyData? party) =>
        Parties.CanAddMember(inviter, player, out party);

    public virtual bool CanKickFromParty(
        BasePlayerCharacterEntity player, string characterId, [NotNullWhen(true)] out PartyData? party) =>
        Parties.CanKick(player, characterId, out party);

    public virtual bool CanLeaveParty(BasePlayerCharacterEntity player, [NotNullWhen(true)] out PartyData? party) =>
        Parties.IsMember(player, out party);

    public virtual void CreateParty(BasePlayerCharacterEntity player, bool shareExp, bool shareItem, int partyId)
    {
        if (CanCreateParty(player))
            Parties.Add(new PartyData(partyId, shareExp, shareItem, SocialCharacterData.Create(player)));
    }

    public virtual void ChangePartyLeader(BasePlayerCharacterEntity player, string characterId)
    {
        if (CanChangePartyLeader(player, characterId, out var party))
            Parties.Update(party, new(UpdateType.ChangeLeader, party) { characterId = characterId });
    }

    public virtual void PartySetting(BasePlayerCharacterEntity player, bool shareExp, bool shareItem)
    {
        if (CanPartySetting(player, out var party))
            Parties.Update(party, new(UpdateType.Setting, party) { shareExp = shareExp, shareItem = shareItem });
    }

    public virtual void AddPartyMember(BasePlayerCharacterEntity? inviter, BasePlayerCharacterEntity player)
    {
        if (CanAddPartyMember(inviter, player, out var party))
            Parties.AddMember(party, party.CreateMemberData(player));
    }

    public virtual void KickFromParty(BasePlayerCharacterEntity player, string characterId)
    {
        if (CanKickFromParty(player, characterId, out var party))
            Parties.RemoveMember(party, characterId);
    }

    public virtual void LeaveParty(BasePlayerCharacterEntity player)
    {
        if (CanLeaveParty(player, out var party))
            Parties.Leave(party, player);
    }
}
