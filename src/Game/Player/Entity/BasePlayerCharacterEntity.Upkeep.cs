namespace Vantrel.Game.Player;

// Refining, sockets, repair and dismantling. Whether an NPC is required only affects which buttons are shown.
public abstract partial class BasePlayerCharacterEntity
{
    private delegate void ItemService(IPlayerCharacterData character, ItemPlace place, out GameMessage.Type message);

    public bool CallServerRefineItem(InventoryType inventoryType, short index) =>
        !this.IsDead() && MayNameIndex() && Call(ServerRefineItem, inventoryType, index);

    /// <param name="socketIndex">Below 0: the first empty one.</param>
    public bool CallServerEnhanceSocketItem(InventoryType inventoryType, short index, int enhancerId, short socketIndex) =>
        !this.IsDead() && MayNameIndex()
            && Call(ServerEnhanceSocketItem, inventoryType, index, enhancerId, socketIndex);

    public bool CallServerRemoveEnhancerFromItem(InventoryType inventoryType, short index, short socketIndex) =>
        !this.IsDead() && MayNameIndex()
            && Call(ServerRemoveEnhancerFromItem, inventoryType, index, socketIndex);

    public bool CallServerRepairItem(InventoryType inventoryType, short index) =>
        !this.IsDead() && MayNameIndex() && Call(ServerRepairItem, inventoryType, index);

    public bool CallServerRepairEquipItems() => !this.IsDead() && Call(ServerRepairEquipItems);

    public bool CallServerDismantleItem(short index, short amount) =>
        !this.IsDead() && HasSlot(index) && MayNameIndex() && Call(ServerDismantleItem, index, amount);

    /// <summary>Whole stacks.</summary>
    public bool CallServerDismantleItems(short[] indexes) =>
        !this.IsDead() && indexes.Length > 0 && MayNameIndex() && Call(ServerDismantleItems, indexes);

    [ToServer]
    protected virtual void ServerRefineItem(InventoryType inventoryType, short index) =>
        Alter(inventoryType, index, ItemServices.RefineItem);

    [ToServer]
    protected virtual void ServerEnhanceSocketItem(
        InventoryType inventoryType, short index, int enhancerId, short socketIndex) =>
        Alter(inventoryType, index, (character, place, out message) =>
            ItemServices.EnhanceSocketItem(character, place, enhancerId, socketIndex, out message));

    [ToServer]
    protected virtual void ServerRemoveEnhancerFromItem(InventoryType inventoryType, short index, short socketIndex) =>
        Alter(inventoryType, index, (character, place, out message) =>
        {
            var removal = CurrentGameInstance.enhancerRemoval;
            if (removal.CanRemove(character, out message))
                ItemServices.RemoveEnhancerFromItem(character, place, socketIndex, removal.returnEnhancerItem, out message);
        });

    [ToServer]
    protected virtual void ServerRepairItem(InventoryType inventoryType, short index) =>
        Serve(inventoryType, index, ItemServices.RepairItem);

    /// <summary>One message for all of it. What stays worn for want of gold counts more than what is repaired.</summary>
    [ToServer]
    protected virtual void ServerRepairEquipItems()
    {
        if (this.IsDead())
            return;
        var answer = GameMessage.Type.CannotRepair;
        foreach (var place in (ItemPlace[])
        [
            new(InventoryType.EquipWeaponRight),
            new(InventoryType.EquipWeaponLeft),
            .. Enumerable.Range(0, EquipItems.Count).Select(static index => new ItemPlace(InventoryType.EquipItems, index)),
        ])
        {
            ItemServices.RepairItem(this, place, out var message);
            if (answer != GameMessage.Type.NotEnoughGold && message != GameMessage.Type.CannotRepair)
                answer = message;
        }
        Notify(answer);
    }

    [ToServer]
    protected virtual void ServerDismantleItem(short index, short amount)
    {
        if (HasSlot(index) && amount > 0)
            Dismantle([(index, amount)]);
    }

    [ToServer]
    protected virtual void ServerDismantleItems(short[] indexes) =>
        // Highest index first: removing shifts the later slots.
        Dismantle([.. from index in indexes.Distinct().OrderDescending()
                      where HasSlot(index)
                      select (index, NonEquipItems[index].amount)]);

    /// <summary>Not during a trade: an offered item must stay what the partner sees.</summary>
    private void Alter(InventoryType inventoryType, short index, ItemService serve)
    {
        if (trade == null)
            Serve(inventoryType, index, serve);
        else
            Notify(GameMessage.Type.InvalidDealingState);
    }

    private void Serve(InventoryType inventoryType, short index, ItemService serve)
    {
        if (this.IsDead() || inventoryType >= InventoryType.StorageItems)
            return;
        serve(this, new ItemPlace(inventoryType, index), out var message);
        Notify(message);
    }

    /// <summary>All of them or none.</summary>
    private void Dismantle(List<(short Index, short Amount)> dismantled)
    {
        if (this.IsDead())
            return;
        var (trial, returned, gold) = (NonEquipItems.Clone(), new List<ItemAmount>(), 0L);
        foreach (var (index, amount) in dismantled)
        {
            if (!VerifyDismantleItem(trial, index, amount, returned, ref gold))
                return;
        }
        Gold = Gold.Increase((int)Math.Min(gold, int.MaxValue));
        foreach (var (index, amount) in dismantled)
            this.DecreaseItemsByIndex(index, amount);
        this.IncreaseItems(returned);
        this.FillEmptySlots();
    }

    /// <param name="trial">A copy of the inventory, to which the result is applied.</param>
    private bool VerifyDismantleItem(
        List<CharacterItem> trial, short index, short amount, List<ItemAmount> returned, ref long gold)
    {
        var (game, caches, item) = (CurrentGameInstance, this.GetCaches(), NonEquipItems[index]);
        if (item.IsEmptySlot() || item.amount < amount)
        {
            Notify(GameMessage.Type.NotEnoughItems);
            return false;
        }
        if (!game.dismantleFilter.Filter(item))
            return false;
        var parts = ItemServices.GetDismantleReturnItems(item, amount);
        trial.DecreaseItemsByIndex(index, amount, game.IsLimitInventorySlot);
        if (trial.IncreasingItemsWillOverwhelming(
            parts, true, caches.LimitItemWeight, caches.TotalItemWeight, game.IsLimitInventorySlot, caches.LimitItemSlot))
        {
            Notify(GameMessage.Type.CannotCarryAnymore);
            return false;
        }
        trial.IncreaseItems(parts);
        returned.AddRange(parts);
        gold += (long)amount * item.GetItem()!.DismantleReturnGold;
        return true;
    }
}
