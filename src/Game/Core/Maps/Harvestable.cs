namespace Vantrel.Game.Core;

/// <summary>The items that a harvestable, such as a tree or ore, yields for each weapon type.</summary>
public class Harvestable : BaseGameData
{
    public List<HarvestEffectiveness> harvestEffectivenesses = [];
    public int expPerDamage;

    private Dictionary<WeaponType, HarvestEffectiveness>? cacheHarvestEffectivenesses;

    /// <summary>The tools that are of use; the last entry for each counts.</summary>
    public Dictionary<WeaponType, HarvestEffectiveness> CacheHarvestEffectivenesses
    {
        get
        {
            if (cacheHarvestEffectivenesses != null)
                return cacheHarvestEffectivenesses;
            cacheHarvestEffectivenesses = [];
            foreach (var entry in harvestEffectivenesses)
            {
                if (entry is { weaponType: not null, damageEffectiveness: > 0 })
                    cacheHarvestEffectivenesses[entry.weaponType] = entry;
            }
            return cacheHarvestEffectivenesses;
        }
    }

    /// <summary>What each of these tools yields.</summary>
    public Dictionary<WeaponType, WeightedRandomizer<ItemDropByWeight>> CacheHarvestItems => field ??=
        CacheHarvestEffectivenesses.ToDictionary(
            entry => entry.Key,
            entry => WeightedRandomizer.From(entry.Value.items
                .Where(static drop => drop is { item: not null, amountPerDamage: > 0, randomWeight: > 0 })
                .Select(static drop => KeyValuePair.Create(drop, drop.randomWeight))
                .ToArray()));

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
