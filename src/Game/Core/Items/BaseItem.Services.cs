namespace Vantrel.Game.Core;

// What refining and repairing would cost; screens ask it as well as the server.
public abstract partial class BaseItem
{
    public bool CanRefine(IPlayerCharacterData character, short level) => CanRefine(character, level, out _);

    /// <param name="level">The item's present one.</param>
    public bool CanRefine(IPlayerCharacterData character, short level, out GameMessage.Type gameMessageType)
    {
        gameMessageType = GameMessage.Type.CannotRefine;
        return false; // not built yet
    }

    public ItemRepairPrice GetRepairPrice(float durability) => GetRepairPrice(durability, out _);

    public ItemRepairPrice GetRepairPrice(float durability, out float maxDurability)
    {
        maxDurability = 0;
        return default; // not built yet
    }

    public bool CanRepair(IPlayerCharacterData character, float durability, out float maxDurability, out ItemRepairPrice repairPrice) =>
        CanRepair(character, durability, out maxDurability, out repairPrice, out _);

    public bool CanRepair(
        IPlayerCharacterData character, float durability, out float maxDurability, out ItemRepairPrice repairPrice,
        out GameMessage.Type gameMessageType)
    {
        maxDurability = 0;
        repairPrice = default;
        gameMessageType = GameMessage.Type.CannotRepair;
        return false; // not built yet
    }
}
