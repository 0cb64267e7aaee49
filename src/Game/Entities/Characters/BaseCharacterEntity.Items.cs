namespace Vantrel.Game.Entities;

// Picking up and dropping items.
public abstract partial class BaseCharacterEntity
{
    /// <summary>
    /// The drops come from a search within reach. Testing each one's distance again would cost as much as the search.
    /// </summary>
    private bool isPickingUpNearby;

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
        if (!isPickingUpNearby
            && !IsGameEntityInDistance(itemDrop, CurrentGameInstance.pickUpItemDistance, includeUnHittable: true))
            Notify(GameMessage.Type.CharacterIsTooFar);
        else if (!itemDrop.IsAbleToLoot(this))
            Notify(GameMessage.Type.NotAbleToLoot);
        else if (this.IncreasingItemsWillOverwhelming(itemDrop.DropItems))
            Notify(GameMessage.Type.CannotCarryAnymore);
        else
        {
            this.IncreaseItems(
                itemDrop.DropItems,
                (dataId, _, amount) => CurrentGameManager.SendNotifyRewardItem(ConnectionId, dataId, amount));
            this.FillEmptySlots();
            itemDrop.PickedUp();
        }
    }

    /// <summary>Each drop is checked and refused separately.</summary>
    [ToServer]
    protected virtual void ServerPickupNearbyItems()
    {
        if (!CanDoActions())
            return;
        isPickingUpNearby = true;
        try
        {
            foreach (var itemDrop in FindGameEntitiesInDistance<ItemDropEntity>(
                CurrentGameInstance.pickUpItemDistance, CurrentGameInstance.itemDropLayer.Mask))
                ServerPickupItem(itemDrop.ObjectId);
        }
        finally
        {
            isPickingUpNearby = false;
        }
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
}
