using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Player;

// Trade requests and party or guild invitations. The server allows one open proposal per player, sent or received.
public abstract partial class BasePlayerCharacterEntity
{
    private Proposal? proposal;

    private enum ProposalKind
    {
        Trade,
        Party,
        Guild,
    }

    private bool IsBusy => DealingCharacter != null;

    private bool HasProposal =>
        proposal != null && World.RealTime - proposal.Time < CurrentGameInstance.dealingRequestDuration;

    /// <summary>Whether this player may send the target a proposal now; a refusal is sent to this player.</summary>
    internal bool CanPropose(uint objectId, [NotNullWhen(true)] out BasePlayerCharacterEntity? target)
    {
        var refusal = GameMessage.Type.None;
        if (!CurrentGameManager.TryGetEntityByObjectId(objectId, out target) || target == this)
            refusal = GameMessage.Type.NotFoundCharacter;
        else if (trade != null || target.IsBusy)
            refusal = GameMessage.Type.CharacterIsInAnotherDeal;
        else
            return true;
        Notify(refusal);
        return false;
    }

    private void Propose(BasePlayerCharacterEntity target, ProposalKind kind) =>
        proposal = target.proposal = new Proposal(kind, this, target, World.RealTime);

    /// <summary>
    /// Ends the proposal and returns who made it. None when there is no proposal of this kind to this player, or it has
    /// lapsed. An invitation outlasts whatever the inviter asks next; a trade request doesn't.
    /// </summary>
    private BasePlayerCharacterEntity? TakeAsker(ProposalKind kind)
    {
        if (!HasProposal || proposal!.Kind != kind || proposal.Asked != this || !proposal.Asker.IsAlive())
            return null;
        if (kind == ProposalKind.Trade && proposal.Asker.proposal != proposal)
            return null;
        return EndProposal();
    }

    /// <summary>Ends it on both sides and returns the other one; none when there was no open proposal.</summary>
    private BasePlayerCharacterEntity? EndProposal()
    {
        var other = HasProposal ? proposal!.GetOther(this) : null;
        if (other != null && other.proposal == proposal)
            other.proposal = null;
        proposal = null;
        return other;
    }

    /// <summary>Withdraws an open invitation, on both sides.</summary>
    private void StopInvitation(ProposalKind kind)
    {
        if (proposal?.Kind == kind)
            EndProposal();
    }

    private void Decline(ProposalKind kind, GameMessage.Type message)
    {
        if (trade != null)
            return;
        TakeAsker(kind)?.Notify(message);
        Notify(message);
    }

    /// <param name="Time">Real time.</param>
    private sealed record Proposal(
        ProposalKind Kind, BasePlayerCharacterEntity Asker, BasePlayerCharacterEntity Asked, double Time)
    {
        public BasePlayerCharacterEntity GetOther(BasePlayerCharacterEntity player) => player == Asker ? Asked : Asker;
    }
}
