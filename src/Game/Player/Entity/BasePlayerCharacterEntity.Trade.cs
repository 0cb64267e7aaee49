namespace Vantrel.Game.Player;

// Trading with another player. The server keeps the trade and shows both sides of it to both.
public abstract partial class BasePlayerCharacterEntity
{
    private TradeSession? trade;

    // The own side, on the server.
    public DealingState DealingState => trade?.GetState(this) ?? DealingState.None;
    public int DealingGold => trade?.GetGold(this) ?? 0;
    public IReadOnlyList<DealingCharacterItem> DealingItems => trade?.GetItems(this) ?? [];

    /// <summary>The partner of the trade, or of an open request or invitation. On the server.</summary>
    public BasePlayerCharacterEntity? DealingCharacter =>
        trade?.GetPartner(this) ?? (HasProposal ? proposal!.GetOther(this) : null);

    protected override void EntityLateUpdate()
    {
        base.EntityLateUpdate();
        trade?.ShowOffer(this);
    }

    public bool CallServerSendDealingRequest(uint objectId) => Call(ServerSendDealingRequest, objectId);

    [ToServer]
    protected void ServerSendDealingRequest(uint objectId)
    {
        if (!CanPropose(objectId, out var target) || !CanTradeWith(target))
            return;
        Propose(target, ProposalKind.Trade);
        target.CallOwnerReceiveDealingRequest(ObjectId);
    }

    public bool CallOwnerReceiveDealingRequest(uint objectId) => Call(TargetReceiveDealingRequest, objectId);

    [ToOwner]
    protected void TargetReceiveDealingRequest(uint objectId)
    {
        if (CurrentGameManager.TryGetEntityByObjectId<BasePlayerCharacterEntity>(objectId, out var asker))
            onShowDealingRequestDialog?.Invoke(asker);
    }

    public bool CallServerAcceptDealingRequest() => Call(ServerAcceptDealingRequest);

    [ToServer]
    protected void ServerAcceptDealingRequest()
    {
        if (trade != null)
            return;
        if (TakeAsker(ProposalKind.Trade) is not { } asker)
        {
            Notify(GameMessage.Type.CannotAcceptDealingRequest);
            return;
        }
        if (!CanTradeWith(asker))
            return;
        trade = asker.trade = new TradeSession(asker, this);
        trade.Begin();
        asker.CallOwnerAcceptedDealingRequest(ObjectId);
        CallOwnerAcceptedDealingRequest(asker.ObjectId);
    }

    public bool CallOwnerAcceptedDealingRequest(uint objectId) => Call(TargetAcceptedDealingRequest, objectId);

    [ToOwner]
    protected void TargetAcceptedDealingRequest(uint objectId)
    {
        if (CurrentGameManager.TryGetEntityByObjectId<BasePlayerCharacterEntity>(objectId, out var partner))
            onShowDealingDialog?.Invoke(partner);
    }

    public bool CallServerDeclineDealingRequest() => Call(ServerDeclineDealingRequest);

    [ToServer]
    protected void ServerDeclineDealingRequest() => Decline(ProposalKind.Trade, GameMessage.Type.DealingRequestDeclined);

    public bool CallServerSetDealingItem(short index, short amount) =>
        MayNameIndex() && Call(ServerSetDealingItem, index, amount);

    [ToServer]
    protected void ServerSetDealingItem(short index, short amount)
    {
        if (IsTrading())
            trade!.OfferItem(this, index, amount);
    }

    public bool CallServerSetDealingGold(int gold) => Call(ServerSetDealingGold, gold);

    [ToServer]
    protected void ServerSetDealingGold(int gold)
    {
        if (IsTrading())
            trade!.OfferGold(this, gold);
    }

    public bool CallServerLockDealing() => Call(ServerLockDealing);

    [ToServer]
    protected void ServerLockDealing()
    {
        if (IsTrading())
            trade!.Lock(this);
    }

    public bool CallServerConfirmDealing() => Call(ServerConfirmDealing);

    [ToServer]
    protected void ServerConfirmDealing()
    {
        if (IsTrading() && trade!.Confirm(this))
            StopDealing();
    }

    public bool CallServerCancelDealing() => Call(ServerCancelDealing);

    [ToServer]
    protected void ServerCancelDealing()
    {
        var partner = trade?.GetPartner(this) ?? EndProposal();
        if (partner.IsAlive())
            partner.Notify(GameMessage.Type.DealingCanceled);
        Notify(GameMessage.Type.DealingCanceled);
        StopDealing();
    }

    public bool CallOwnerUpdateDealingState(DealingState state) => Call(TargetUpdateDealingState, state);

    [ToOwner]
    protected void TargetUpdateDealingState(DealingState state) => onUpdateDealingState?.Invoke(state);

    public bool CallOwnerUpdateAnotherDealingState(DealingState state) => Call(TargetUpdateAnotherDealingState, state);

    [ToOwner]
    protected void TargetUpdateAnotherDealingState(DealingState state) => onUpdateAnotherDealingState?.Invoke(state);

    public bool CallOwnerUpdateDealingGold(int gold) => Call(TargetUpdateDealingGold, gold);

    [ToOwner]
    protected void TargetUpdateDealingGold(int gold) => onUpdateDealingGold?.Invoke(gold);

    public bool CallOwnerUpdateAnotherDealingGold(int gold) => Call(TargetUpdateAnotherDealingGold, gold);

    [ToOwner]
    protected void TargetUpdateAnotherDealingGold(int gold) => onUpdateAnotherDealingGold?.Invoke(gold);

    public bool CallOwnerUpdateDealingItems(DealingCharacterItems items) => Call(TargetUpdateDealingItems, items);

    [ToOwner]
    protected void TargetUpdateDealingItems(DealingCharacterItems items) => onUpdateDealingItems?.Invoke(items);

    public bool CallOwnerUpdateAnotherDealingItems(DealingCharacterItems items) =>
        Call(TargetUpdateAnotherDealingItems, items);

    [ToOwner]
    protected void TargetUpdateAnotherDealingItems(DealingCharacterItems items) =>
        onUpdateAnotherDealingItems?.Invoke(items);

    /// <summary>The dead don't trade.</summary>
    private bool CanTradeWith(BasePlayerCharacterEntity other)
    {
        if (!this.IsDead() && !other.IsDead())
            return IsInReach(other);
        Notify(GameMessage.Type.CannotAcceptDealingRequest);
        return false;
    }

    private bool IsTrading()
    {
        if (trade == null)
            Notify(GameMessage.Type.InvalidDealingState);
        return trade != null;
    }

    /// <summary>Ends a running trade on both sides; neither gets anything.</summary>
    public void StopDealing()
    {
        if (trade is not { } ended)
            return;
        trade = ended.GetPartner(this).trade = null;
        ended.End();
    }
}
