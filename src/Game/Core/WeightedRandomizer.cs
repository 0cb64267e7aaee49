namespace Vantrel.Game.Core;

/// <summary>Draws entries as often as their weights say.</summary>
public sealed class WeightedRandomizer<T>(IReadOnlyDictionary<T, int> weights) where T : notnull
{
    /// <summary>How likely it is, beside the entries' weights, that nothing is drawn.</summary>
    public int noResultWeight;

    private readonly (T Entry, int Weight)[] sorted =
        [.. weights.OrderBy(entry => entry.Value).Select(entry => (entry.Key, entry.Value))];

    public T? TakeOne() => default; // not built yet
}
