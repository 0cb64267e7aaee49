namespace Vantrel.Game.UI;

/// <summary>Formats a price beside the player's gold.</summary>
internal static class ShownPrice
{
    /// <param name="format">{0}: the player's gold, {1}: the price, as in <paramref name="notEnoughFormat"/>.</param>
    public static void ShowPrice(
        this TextWrapper? text, int owned, long price, UILocaleKeySetting format, UILocaleKeySetting notEnoughFormat) =>
        text?.text = (owned < price ? notEnoughFormat : format).Format(owned.ToText(), price.ToText());
}
