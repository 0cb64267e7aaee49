using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Player;

// Asking another player to trade, or into a party or guild. On the server, which lets each player have one question at a
// time: asked or to answer.
public abstract partial class BasePlayerCharacterEntity
{
    private Proposal? proposal;

    private enum ProposalKind
    {
        Trade,
        Party,
        Guild,
    }

    private bool IsBusy => trade != null || HasProposal;

    private bool HasProposal =>
        proposal != null && World.RealTime - proposal.Time < CurrentGameInstance.dealingRequestDuration;

    /// <summary>Whether this player may ask that one anything now; if not, it is told why.</summary>
    internal bool CanPropose(uint objectId, [NotNullWhen(true)] out BasePlayerCharacterEntity? target)
    {
        var refusal = GameMessage.Type.None;
        if (!CurrentGameManager.Assets.TryGet(objectId, out target) || target == this)
            refusal = GameMessage.Type.NotFoundCharacter;
        else if (trade != null || target.IsBusy)
            refusal = GameMessage.Type.CharacterIsInAnotherDeal;
        else
            return true;
        Tell(refusal);
        return false;
    }

    private void Propose(BasePlayerCharacterEntity target, ProposalKind kind) =>
        proposal = target.proposal = new Proposal(kind, this, target, World.RealTime);

    /// <summary>
    /// Ends the question with its answer. None when there is no such question, when it has lapsed or its asker has asked
    /// somebody else since, and for the asker itself.
    /// </summary>
    private BasePlayerCharacterEntity? TakeAsker(ProposalKind kind)
    {
        if (!HasProposal || proposal!.Kind != kind || proposal.Asked != this || proposal.Asker.proposal != proposal
            || !proposal.Asker.IsAlive())
            return null;
        var asker = proposal.Asker;
        proposal = asker.proposal = null;
        return asker;
    }

    private void Decline(ProposalKind kind, GameMessage.Type message)
    {
        if (trade != null)
            return;
        TakeAsker(kind)?.Tell(message);
        Tell(message);
    }

    private void Tell(GameMessage.Type message) => CurrentGameManager.SendServerGameMessage(ConnectionId, message);

    /// <param name="Time">Real time.</param>
    private sealed record Proposal(
        ProposalKind Kind, BasePlayerCharacterEntity Asker, BasePlayerCharacterEntity Asked, double Time);
}
