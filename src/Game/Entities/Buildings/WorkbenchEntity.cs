namespace Vantrel.Game.Entities;

/// <summary>Whoever stands before it makes things by its recipes.</summary>
public class WorkbenchEntity : BuildingEntity
{
    [Authored] private List<ItemCraft> itemCrafts = [];

    private OrderedDictionary<int, ItemCraft>? cacheItemCrafts;

    public override bool Activatable => true;

    /// <summary>By what comes of it; of two recipes for one thing the later one counts.</summary>
    public OrderedDictionary<int, ItemCraft> CacheItemCrafts => cacheItemCrafts ??= MakeTable();

    /// <summary>On the server. Whoever lacks something is told what.</summary>
    public void CraftItem(BasePlayerCharacterEntity playerCharacterEntity, int dataId)
    {
        if (!CacheItemCrafts.TryGetValue(dataId, out var itemCraft))
            return;
        if (itemCraft.CanCraft(playerCharacterEntity, out var gameMessageType))
            itemCraft.CraftItem(playerCharacterEntity);
        else
            CurrentGameManager.SendServerGameMessage(playerCharacterEntity.ConnectionId, gameMessageType);
    }

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        foreach (var itemCraft in CacheItemCrafts.Values)
        {
            GameInstance.AddItems([itemCraft.craftingItem]);
            GameInstance.AddItems(itemCraft.craftRequirements);
        }
    }

    private OrderedDictionary<int, ItemCraft> MakeTable()
    {
        var table = new OrderedDictionary<int, ItemCraft>();
        foreach (var itemCraft in itemCrafts)
        {
            if (itemCraft.craftingItem != null)
                table[itemCraft.craftingItem.DataId] = itemCraft;
        }
        return table;
    }
}
