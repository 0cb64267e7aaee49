namespace Vantrel.Game.Entities;

/// <summary>
/// The four rarity tiers of an extended spawn area. Their chances are thresholds of one roll from 1 to 100, the rarest tier
/// first: 50, 30, 20 and 10 make 70, 10, 10 and 10 of a hundred.
/// </summary>
internal readonly record struct SpawnTiers<T>(
    (int Chance, List<T> Templates) Common, (int Chance, List<T> Templates) Uncommon,
    (int Chance, List<T> Templates) Rare, (int Chance, List<T> Templates) Epic) where T : BaseGameEntity
{
    public T[] All => [.. Common.Templates, .. Uncommon.Templates, .. Rare.Templates, .. Epic.Templates];

    /// <param name="skipsEmpty">An empty tier leaves its band of rolls to the next one.</param>
    /// <returns>No template when the rolled tier is empty.</returns>
    public (T? Template, SpawnResourceRarity Rarity) Roll(bool skipsEmpty = true)
    {
        var random = World.Current.Random;
        int roll = random.Int(1, 101);
        if (roll <= Epic.Chance && IsOpen(Epic.Templates))
            return (random.Pick(Epic.Templates), SpawnResourceRarity.Epic);
        if (roll <= Rare.Chance && roll < Uncommon.Chance && IsOpen(Rare.Templates))
            return (random.Pick(Rare.Templates), SpawnResourceRarity.Rare);
        if (roll <= Uncommon.Chance && roll < Common.Chance && IsOpen(Uncommon.Templates))
            return (random.Pick(Uncommon.Templates), SpawnResourceRarity.Uncommon);
        return (random.Pick(Common.Templates), SpawnResourceRarity.Common);

        bool IsOpen(List<T> templates) => !skipsEmpty || templates.Count > 0;
    }
}
