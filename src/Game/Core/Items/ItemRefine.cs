namespace Vantrel.Game.Core;

/// <summary>A rarity: its title and colour, and what refining and repairing items of it cost.</summary>
public class ItemRefine : BaseGameData
{
    /// <summary>Of the title of such items; without alpha they keep the usual colour.</summary>
    public Color titleColor = new(0, 0, 0, 0);

    /// <summary>
    /// One entry per item level; the first is the step from level 1 to 2, and the last is never used as a step.
    /// </summary>
    public List<ItemRefineLevel> levels = [];

    /// <summary>From the lowest <see cref="ItemRepairPrice.durabilityRate"/> to the highest.</summary>
    public List<ItemRepairPrice> repairPrices = [];

    public string Colored(string text) =>
        $"<color=#{Hex(titleColor.R)}{Hex(titleColor.G)}{Hex(titleColor.B)}>{text}</color>";

    private static string Hex(float part) => $"{(int)MathF.Round(Math.Clamp(part, 0, 1) * 255):X2}";
}

/// <summary>One step of refining.</summary>
public sealed class ItemRefineLevel
{
    /// <summary>From 0 to 1.</summary>
    public float successRate;
    public List<ItemAmount> requireItems = [];
    public int requireGold;

    /// <summary>Levels that a failure costs.</summary>
    public short refineFailDecreaseLevels;

    /// <summary>A failure costs the item itself.</summary>
    public bool refineFailDestroyItem;

    public Dictionary<BaseItem, short> CacheRequireItems => field ??= GameDataHelpers.CombineItems(requireItems, null);

    public bool CanRefine(IPlayerCharacterData character) => CanRefine(character, out _);

    /// <param name="refiningItem">The item being refined; it never counts as its own material.</param>
    public bool CanRefine(
        IPlayerCharacterData character, out GameMessage.Type gameMessageType, CharacterItem? refiningItem = null)
    {
        gameMessageType = GameMessage.Type.None;
        if (!GameInstance.Singleton.GameplayRule.CurrenciesEnoughToRefineItem(character, this))
            gameMessageType = GameMessage.Type.NotEnoughGold;
        else if (!character.HasMaterials(CacheRequireItems, refiningItem))
            gameMessageType = GameMessage.Type.NotEnoughItems;
        return gameMessageType == GameMessage.Type.None;
    }
}

public struct ItemRepairPrice
{
    /// <summary>The price applies to items with less than this fraction of their durability left.</summary>
    public float durabilityRate;
    public int requireGold;

    public readonly bool CanRepair(IPlayerCharacterData character) => CanRepair(character, out _);

    public readonly bool CanRepair(IPlayerCharacterData character, out GameMessage.Type gameMessageType)
    {
        bool canPay = GameInstance.Singleton.GameplayRule.CurrenciesEnoughToRepairItem(character, this);
        gameMessageType = canPay ? GameMessage.Type.None : GameMessage.Type.NotEnoughGold;
        return canPay;
    }
}

/// <summary>Taking an enhancer out of its socket.</summary>
public struct EnhancerRemoval
{
    /// <summary>When false, the enhancer is destroyed.</summary>
    public bool returnEnhancerItem;
    public int requireGold;

    public readonly bool CanRemove(IPlayerCharacterData character) => CanRemove(character, out _);

    public readonly bool CanRemove(IPlayerCharacterData character, out GameMessage.Type gameMessageType)
    {
        bool canPay = GameInstance.Singleton.GameplayRule.CurrenciesEnoughToRemoveEnhancer(character, this);
        gameMessageType = canPay ? GameMessage.Type.None : GameMessage.Type.NotEnoughGold;
        return canPay;
    }
}
