namespace Vantrel.Game.Entities;

/// <summary>A building at which players craft its recipes.</summary>
public class WorkbenchEntity : BuildingEntity
{
    [Authored] private List<ItemCraft> itemCrafts = [];

    public override bool Activatable => true;

    /// <summary>By the crafted item's data id; of two recipes for one item the later wins.</summary>
    public OrderedDictionary<int, ItemCraft> CacheItemCrafts => field ??= MakeTable();

    /// <summary>On the server. A refusal is sent to the player.</summary>
    public void CraftItem(BasePlayerCharacterEntity playerCharacterEntity, int dataId)
    {
        if (!CacheItemCrafts.TryGetValue(dataId, out var itemCraft))
            return;
        if (itemCraft.CanCraft(playerCharacterEntity, out var gameMessageType))
            itemCraft.CraftItem(playerCharacterEntity);
        else
            playerCharacterEntity.Notify(gameMessageType);
    }

    /// <summary>Not one that belongs to the map, which would never come back.</summary>
    public override bool CanReceiveDamageFrom(IGameEntity? attacker) =>
        Id.Length > 0 && base.CanReceiveDamageFrom(attacker);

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
