namespace Vantrel.Game.Player;

/// <summary>
/// Two players who exchange things, on the server. Each makes an offer and locks it; when both have locked theirs, both
/// confirm. Then all of it changes hands, or nothing. Both players see every step of both sides.
/// </summary>
internal sealed class TradeSession
{
    private const double SECONDS_BETWEEN_OFFERS = 0.1;

    private readonly Side first;
    private readonly Side second;

    public TradeSession(BasePlayerCharacterEntity first, BasePlayerCharacterEntity second) =>
        (this.first, this.second) = (new Side(first), new Side(second));

    public DealingState GetState(BasePlayerCharacterEntity player) => Own(player).State;

    public int GetGold(BasePlayerCharacterEntity player) => Own(player).Gold;

    public DealingCharacterItems GetItems(BasePlayerCharacterEntity player) => Own(player).Items;

    public BasePlayerCharacterEntity GetPartner(BasePlayerCharacterEntity player) => Other(player).Player;

    public void Begin()
    {
        SetState(first.Player, DealingState.Dealing);
        SetState(second.Player, DealingState.Dealing);
    }

    /// <summary>A slot is offered once: the later offer counts. Whatever isn't in the slot can't be offered.</summary>
    public void OfferItem(BasePlayerCharacterEntity player, short index, short amount)
    {
        if (!IsIn(player, DealingState.Dealing) || index < 0 || index >= player.NonEquipItems.Count
            || amount < 1 || amount > player.NonEquipItems[index].amount)
            return;
        var offered = player.NonEquipItems[index].Clone();
        offered.amount = amount;
        var items = Own(player).Items;
        items.RemoveAll(offer => offer.nonEquipIndex == index);
        items.Add(new DealingCharacterItem { nonEquipIndex = index, characterItem = offered });
        Own(player).IsOfferNew = true;
    }

    /// <summary>
    /// Sends a changed offer to both, at a frame's end and not in each: all of it is sent every time, and a bag may hold
    /// thousands, which the partner's window has to list anew.
    /// </summary>
    public void ShowOffer(BasePlayerCharacterEntity player, bool isFinal = false)
    {
        var side = Own(player);
        double now = player.World.RealTime;
        if (!side.IsOfferNew || !isFinal && now < side.NextOffer)
            return;
        (side.IsOfferNew, side.NextOffer) = (false, now + SECONDS_BETWEEN_OFFERS);
        BaseGameNetworkManager.Singleton.Server.RunFor(player.ConnectionId, () =>
        {
            player.CallOwnerUpdateDealingItems(side.Items);
            GetPartner(player).CallOwnerUpdateAnotherDealingItems(side.Items);
        });
    }

    public void OfferGold(BasePlayerCharacterEntity player, int gold)
    {
        if (IsIn(player, DealingState.Dealing))
            SetGold(player, Math.Max(0, Math.Min(gold, player.Gold)));
    }

    public void Lock(BasePlayerCharacterEntity player)
    {
        if (!IsIn(player, DealingState.Dealing))
            return;
        ShowOffer(player, isFinal: true);
        SetState(player, DealingState.LockDealing);
    }

    /// <returns>True when both sides have confirmed and the trade is over.</returns>
    public bool Confirm(BasePlayerCharacterEntity player)
    {
        if (Other(player).State < DealingState.LockDealing)
            player.Notify(GameMessage.Type.InvalidDealingState);
        else if (IsIn(player, DealingState.LockDealing))
            SetState(player, DealingState.ConfirmDealing);
        if ((first.State, second.State) != (DealingState.ConfirmDealing, DealingState.ConfirmDealing))
            return false;
        Exchange(Own(player), Other(player));
        return true;
    }

    public void End()
    {
        foreach (var side in (Side[])[first, second])
        {
            SetState(side.Player, DealingState.None);
            SetGold(side.Player, 0);
        }
    }

    /// <summary>Offered items may be gone by now, so everything is checked before anything moves.</summary>
    private static void Exchange(Side own, Side other)
    {
        if (!own.HasAll || !other.HasAll)
        {
            own.Player.Notify(GameMessage.Type.DealingCanceled);
            other.Player.Notify(GameMessage.Type.DealingCanceled);
        }
        else if (!other.HasRoomFor(own))
        {
            own.Player.Notify(GameMessage.Type.AnotherCharacterCannotCarryAnymore);
            other.Player.Notify(GameMessage.Type.CannotCarryAnymore);
        }
        else if (!own.HasRoomFor(other))
        {
            own.Player.Notify(GameMessage.Type.CannotCarryAnymore);
            other.Player.Notify(GameMessage.Type.AnotherCharacterCannotCarryAnymore);
        }
        else
        {
            var (given, received) = (own.TakeItems(), other.TakeItems());
            own.Player.Gold += other.Gold - own.Gold;
            other.Player.Gold += own.Gold - other.Gold;
            own.Receive(received, other.Gold);
            other.Receive(given, own.Gold);
        }
    }

    /// <summary>Level and sockets count: the partner pays for what its window shows.</summary>
    private static bool IsSameItem(CharacterItem item, CharacterItem offered) =>
        (item.id, item.dataId, item.level) == (offered.id, offered.dataId, offered.level)
        && item.Sockets.SequenceEqual(offered.Sockets);

    private Side Own(BasePlayerCharacterEntity player) => player == first.Player ? first : second;

    private Side Other(BasePlayerCharacterEntity player) => player == first.Player ? second : first;

    private bool IsIn(BasePlayerCharacterEntity player, DealingState state)
    {
        if (Own(player).State == state)
            return true;
        player.Notify(GameMessage.Type.InvalidDealingState);
        return false;
    }

    private void SetState(BasePlayerCharacterEntity player, DealingState state)
    {
        Own(player).State = state;
        player.CallOwnerUpdateDealingState(state);
        GetPartner(player).CallOwnerUpdateAnotherDealingState(state);
    }

    private void SetGold(BasePlayerCharacterEntity player, int gold)
    {
        Own(player).Gold = gold;
        player.CallOwnerUpdateDealingGold(gold);
        GetPartner(player).CallOwnerUpdateAnotherDealingGold(gold);
    }

    private sealed class Side(BasePlayerCharacterEntity player)
    {
        public BasePlayerCharacterEntity Player => player;

        public DealingState State { get; set; }

        public int Gold { get; set; }

        public DealingCharacterItems Items { get; } = [];

        /// <summary>It has changed since the players last saw it.</summary>
        public bool IsOfferNew { get; set; }

        /// <summary>The real time from which it may be sent again.</summary>
        public double NextOffer { get; set; }

        public bool HasAll => (Gold == 0 || player.Gold >= Gold) && Items.TrueForAll(offer =>
            offer.nonEquipIndex < player.NonEquipItems.Count
            && player.NonEquipItems[offer.nonEquipIndex] is var item
            && IsSameItem(item, offer.characterItem)
            && item.amount >= offer.characterItem.amount);

        /// <summary>Slots freed by this side's own offer don't count as room.</summary>
        public bool HasRoomFor(Side other) =>
            !player.IncreasingItemsWillOverwhelming(other.Items.Select(static offer => offer.characterItem))
            && (long)player.Gold - Gold + other.Gold <= int.MaxValue;

        /// <summary>As they are now, not as they were when they were offered.</summary>
        public List<CharacterItem> TakeItems()
        {
            var taken = new List<CharacterItem>();
            // Highest index first: removing shifts the later slots.
            foreach (var offer in Items.OrderByDescending(static offer => offer.nonEquipIndex))
            {
                if (player.TryTakeItems(offer.nonEquipIndex, offer.characterItem.amount, out var item))
                    taken.Add(item);
            }
            return taken;
        }

        public void Receive(List<CharacterItem> items, int gold)
        {
            var manager = BaseGameNetworkManager.Singleton;
            player.IncreaseItems(
                items, (dataId, _, amount) => manager.SendNotifyRewardItem(player.ConnectionId, dataId, amount));
            player.FillEmptySlots();
            manager.SendNotifyRewardGold(player.ConnectionId, gold);
        }
    }
}
