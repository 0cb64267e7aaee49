namespace Vantrel.Game.Core;

/// <summary>A recipe of a workbench, a skill or an NPC.</summary>
public sealed class ItemCraft
{
    /// <summary>A new one each time, so that nobody can change another's.</summary>
    public static ItemCraft Empty => new();

    public BaseItem? craftingItem;

    /// <summary>The amount per craft; 0 or less counts as 1.</summary>
    public short amount;
    public List<ItemAmount> craftRequirements = [];
    public int requireGold;

    public short Amount => Math.Max((short)1, amount);

    public Dictionary<BaseItem, short> CacheCraftRequirements =>
        field ??= GameDataHelpers.CombineItems(craftRequirements, null);

    public bool CanCraft(IPlayerCharacterData character) => CanCraft(character, out _);

    public bool CanCraft(IPlayerCharacterData character, out GameMessage.Type gameMessageType)
    {
        gameMessageType = GameMessage.Type.None;
        if (craftingItem == null)
            gameMessageType = GameMessage.Type.InvalidItemData;
        else if (!GameInstance.Singleton.GameplayRule.CurrenciesEnoughToCraftItem(character, this))
            gameMessageType = GameMessage.Type.NotEnoughGold;
        else if (character.IncreasingItemsWillOverwhelming(craftingItem.DataId, Amount))
            gameMessageType = GameMessage.Type.CannotCarryAnymore;
        else if (!character.HasMaterials(CacheCraftRequirements))
            gameMessageType = GameMessage.Type.NotEnoughItems;
        return gameMessageType == GameMessage.Type.None;
    }

    /// <summary>Ask <see cref="CanCraft(IPlayerCharacterData)"/> first.</summary>
    public void CraftItem(IPlayerCharacterData character)
    {
        if (craftingItem == null || !character.IncreaseItems(CharacterItem.Create(craftingItem, 1, Amount)))
            return;
        character.TakeMaterials(CacheCraftRequirements);
        GameInstance.Singleton.GameplayRule.DecreaseCurrenciesWhenCraftItem(character, this);
        if (character is BasePlayerCharacterEntity player)
        {
            player.World.Singleton<BaseGameNetworkManager>()
                ?.SendNotifyRewardItem(player.ConnectionId, craftingItem.DataId, Amount);
        }
    }
}
