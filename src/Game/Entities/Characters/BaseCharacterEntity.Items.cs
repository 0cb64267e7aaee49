namespace Vantrel.Game.Entities;

// Picking up and dropping items.
public abstract partial class BaseCharacterEntity
{
    public bool CallServerPickupItem(uint objectId) =>
        CanDoActions() && Call(ServerPickupItem, objectId) && CallAllPlayPickupAnimation();

    public bool CallServerPickupNearbyItems() =>
        CanDoActions() && Call(ServerPickupNearbyItems) && CallAllPlayPickupAnimation();

    public bool CallServerDropItem(short nonEquipIndex, short amount) =>
        CanTakeFrom(nonEquipIndex) && MayNameIndex() && Call(ServerDropItem, nonEquipIndex, amount);

    /// <summary>
    /// Last test of a request that names an item, offer or menu entry by its index: a client sends one such request at a
    /// time.
    /// </summary>
    private protected bool MayNameIndex() => CurrentGameManager.MayNameIndex();

    [ToServer]
    protected virtual void ServerPickupItem(uint objectId)
    {
        if (!CanDoActions() || !CurrentGameManager.TryGetEntityByObjectId<ItemDropEntity>(objectId, out var itemDrop))
            return;
        if (IsGameEntityInDistance(itemDrop, CurrentGameInstance.pickUpItemDistance, includeUnHittable: true))
            PickUp(itemDrop);
        else
            CurrentGameManager.SendServerGameMessage(ConnectionId, GameMessage.Type.CharacterIsTooFar);
    }

    /// <summary>Each drop is checked and refused separately.</summary>
    [ToServer]
    protected virtual void ServerPickupNearbyItems()
    {
        if (!CanDoActions())
            return;
        foreach (var itemDrop in FindGameEntitiesInDistance<ItemDropEntity>(
            CurrentGameInstance.pickUpItemDistance, CurrentGameInstance.itemDropLayer.Mask))
            PickUp(itemDrop);
    }

    [ToServer]
    protected virtual void ServerDropItem(short index, short amount)
    {
        // Without a template for drops it would be lost.
        if (!CanTakeFrom(index) || CurrentGameInstance.itemDropEntityTemplate == null
            || !this.TryTakeItems(index, amount, out var dropped))
            return;
        this.FillEmptySlots();
        ItemDropEntity.DropItem(this, dropped, [ObjectId]);
    }

    private void PickUp(ItemDropEntity itemDrop)
    {
        if (!itemDrop.IsAbleToLoot(this))
            CurrentGameManager.SendServerGameMessage(ConnectionId, GameMessage.Type.NotAbleToLoot);
        else if (this.IncreasingItemsWillOverwhelming(itemDrop.DropItems))
            CurrentGameManager.SendServerGameMessage(ConnectionId, GameMessage.Type.CannotCarryAnymore);
        else
        {
            this.IncreaseItems(
                itemDrop.DropItems,
                (dataId, _, amount) => CurrentGameManager.SendNotifyRewardItem(ConnectionId, dataId, amount));
            this.FillEmptySlots();
            itemDrop.PickedUp();
        }
    }
}
