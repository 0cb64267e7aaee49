namespace Vantrel.Game.Core;

/// <summary>Makes a <see cref="WeightedRandomizer{T}"/> without naming its type.</summary>
public static class WeightedRandomizer
{
    public static WeightedRandomizer<T> From<T>(IEnumerable<KeyValuePair<T, int>> spawnRate) => new(spawnRate);
}

/// <summary>Draws entries as often as their weights say. Later changes to the table count.</summary>
public sealed class WeightedRandomizer<T>(IEnumerable<KeyValuePair<T, int>> weights)
{
    /// <summary>The weight of drawing nothing.</summary>
    public int noResultWeight;

    /// <summary>The lightest first.</summary>
    public static KeyValuePair<T, int>[] Sort(IEnumerable<KeyValuePair<T, int>> weights) =>
        [.. weights.OrderBy(static entry => entry.Value)];

    public T? TakeOne()
    {
        int sum = weights.Sum(static entry => entry.Value);
        return Take(World.Current.Random.Int(0, sum + noResultWeight), sum);
    }

    /// <summary>A roll that just equals the sum still gives the heaviest.</summary>
    internal T? Take(int roll, int sum)
    {
        var sorted = Sort(weights);
        if (sorted.Length == 0 || roll > sum)
            return default;
        foreach (var (entry, weight) in sorted)
        {
            roll -= weight;
            if (roll < 0)
                return entry;
        }
        return sorted[^1].Key;
    }
}
