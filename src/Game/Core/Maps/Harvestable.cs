namespace Vantrel.Game.Core;

/// <summary>What a tree, a seam or a reed bed yields, and to which tools.</summary>
public sealed class Harvestable : BaseGameData
{
    public List<HarvestEffectiveness> harvestEffectivenesses = [];
    public int expPerDamage;

    private readonly Dictionary<WeaponType, HarvestEffectiveness> cacheHarvestEffectivenesses = [];
    private readonly Dictionary<WeaponType, WeightedRandomizer<ItemDropByWeight>> cacheHarvestItems = [];

    public Dictionary<WeaponType, HarvestEffectiveness> CacheHarvestEffectivenesses =>
        cacheHarvestEffectivenesses; // not built yet

    public Dictionary<WeaponType, WeightedRandomizer<ItemDropByWeight>> CacheHarvestItems =>
        cacheHarvestItems; // not built yet

    public override void PrepareRelatesData()
    {
        foreach (var harvestEffectiveness in harvestEffectivenesses)
            GameInstance.AddItems(harvestEffectiveness.items);
    }
}

public sealed class HarvestEffectiveness
{
    public WeaponType? weaponType;

    /// <summary>Multiplies the weapon's damage to such things.</summary>
    public float damageEffectiveness;
    public List<ItemDropByWeight> items = [];
}

public struct ItemDropByWeight
{
    public BaseItem? item;
    public float amountPerDamage;

    /// <summary>How likely it is, beside the other items' weights.</summary>
    public int randomWeight;
}
