namespace Vantrel.Game.Entities;

/// <summary>Things of one rarity, which an area may make instead of its usual ones.</summary>
public class SpawnTier<T> where T : BaseGameEntity
{
    /// <summary>
    /// One roll from 1 to 100 decides, the rarest tier first, and this is the highest that still gives this one: 50, 30, 20 and
    /// 10 make 70, 10, 10 and 10 of a hundred.
    /// </summary>
    public int Chance;
    public List<T> Spawns = [];

    /// <param name="mayBeEmpty">Off: a tier without anything leaves its part of the roll to the next.</param>
    /// <returns>No tier when none has anything.</returns>
    public static (SpawnTier<T>? Tier, SpawnResourceRarity Rarity) Roll(
        SpawnTier<T> common, SpawnTier<T> uncommon, SpawnTier<T> rare, SpawnTier<T> epic, bool mayBeEmpty = false)
    {
        int roll = World.Current.Random.Int(1, 101);
        if (roll <= epic.Chance && IsOpen(epic))
            return (epic, SpawnResourceRarity.Epic);
        if (roll <= rare.Chance && roll < uncommon.Chance && IsOpen(rare))
            return (rare, SpawnResourceRarity.Rare);
        if (roll <= uncommon.Chance && roll < common.Chance && IsOpen(uncommon))
            return (uncommon, SpawnResourceRarity.Uncommon);
        return IsOpen(common) ? (common, SpawnResourceRarity.Common) : default;

        bool IsOpen(SpawnTier<T> tier) => mayBeEmpty || tier.Spawns.Count > 0;
    }
}
