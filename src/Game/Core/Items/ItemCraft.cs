namespace Vantrel.Game.Core;

/// <summary>A recipe: of a workbench, a skill or a person.</summary>
public sealed class ItemCraft
{
    public static readonly ItemCraft Empty = new();

    public BaseItem? craftingItem;

    /// <summary>Made at once; 0 or less counts as 1.</summary>
    public short amount;
    public List<ItemAmount> craftRequirements = [];
    public int requireGold;

    private Dictionary<BaseItem, short>? cacheCraftRequirements;

    public short Amount => Math.Max((short)1, amount);

    public Dictionary<BaseItem, short> CacheCraftRequirements =>
        cacheCraftRequirements ??= GameDataHelpers.CombineItems(craftRequirements, null);

    public bool CanCraft(IPlayerCharacterData character) => CanCraft(character, out _);

    public bool CanCraft(IPlayerCharacterData character, out GameMessage.Type gameMessageType)
    {
        gameMessageType = GameMessage.Type.None;
        return false; // not built yet
    }

    /// <summary>Ask <see cref="CanCraft(IPlayerCharacterData)"/> first.</summary>
    public void CraftItem(IPlayerCharacterData character) { } // not built yet
}
