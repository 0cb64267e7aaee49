namespace Vantrel.Game.Core;

// What refining and repairing would cost; screens ask it as well as the server.
public abstract partial class BaseItem
{
    public bool CanRefine(IPlayerCharacterData character, short level) => CanRefine(character, level, out _);

    /// <param name="level">The item's current level.</param>
    /// <param name="refiningItem">The item being refined; it never counts as its own material.</param>
    public bool CanRefine(
        IPlayerCharacterData character, short level, out GameMessage.Type gameMessageType,
        CharacterItem? refiningItem = null)
    {
        gameMessageType = GameMessage.Type.CannotRefine;
        if (!this.IsEquipment() || ItemRefine == null || level < 1)
            return false;
        gameMessageType = GameMessage.Type.RefineItemReachedMaxLevel;
        return level < ItemRefine.levels.Count
            && ItemRefine.levels[level - 1].CanRefine(character, out gameMessageType, refiningItem);
    }

    public ItemRepairPrice GetRepairPrice(float durability) => GetRepairPrice(durability, out _);

    public ItemRepairPrice GetRepairPrice(float durability, out float maxDurability)
    {
        maxDurability = this.IsEquipment() ? ((IEquipmentItem)this).MaxDurability : 0;
        if (maxDurability <= 0 || ItemRefine is not { repairPrices.Count: > 0 })
            return default;
        float rate = durability / maxDurability;
        if (rate >= 0.99f)
            return default;
        foreach (var repairPrice in ItemRefine.repairPrices)
        {
            if (rate < repairPrice.durabilityRate)
                return repairPrice;
        }
        return ItemRefine.repairPrices[^1];
    }

    public bool CanRepair(
        IPlayerCharacterData character, float durability, out float maxDurability, out ItemRepairPrice repairPrice) =>
        CanRepair(character, durability, out maxDurability, out repairPrice, out _);

    public bool CanRepair(
        IPlayerCharacterData character, float durability, out float maxDurability, out ItemRepairPrice repairPrice,
        out GameMessage.Type gameMessageType)
    {
        (maxDurability, repairPrice, gameMessageType) = (0, default, GameMessage.Type.CannotRepair);
        if (!this.IsEquipment() || ItemRefine == null)
            return false;
        repairPrice = GetRepairPrice(durability, out maxDurability);
        return repairPrice.CanRepair(character, out gameMessageType);
    }
}
