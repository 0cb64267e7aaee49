namespace Vantrel.Game.UI;

/// <summary>Tells players what a number of things costs or brings.</summary>
internal static class PaidSum
{
    /// <param name="format">{0}: the sum.</param>
    /// <param name="gold">Like the currencies, for one of them.</param>
    /// <returns>The text for an amount.</returns>
    public static Func<int, string> Describe(
        string formatKey, string format, int gold, List<CurrencyAmount>? currencies = null)
    {
        var each = GameDataHelpers.CombineCurrencies(currencies, null);
        return amount => string.Format(
            LanguageManager.GetText(formatKey, format), string.Join(", ", Count(gold, each, amount)));
    }

    private static IEnumerable<string> Count(int gold, Dictionary<Currency, int> currencies, int amount)
    {
        if (gold != 0 || currencies.Count == 0)
            yield return string.Format(LanguageManager.GetText("GoldSum", "{0} gold"), ((long)gold * amount).ToText());
        foreach (var (currency, price) in currencies)
            yield return $"{((long)price * amount).ToText()} × {currency.Title}";
    }
}
