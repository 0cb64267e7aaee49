using System.Globalization;

namespace Vantrel.Game.UI;

/// <summary>Formats every number that players read.</summary>
public static class NumberText
{
    /// <summary>With the separators of the player's language. Halves round away from zero.</summary>
    public static string ToText<T>(this T value, string format = "N0") where T : INumber<T> =>
        // A decimal rounds halves away from zero; a float would round them to the even neighbour.
        decimal.CreateSaturating(value).ToString(format, World.Current.Get<Separators>().Format);

    /// <summary>How long something lasts, exact because levels differ by fractions. Countdowns show whole seconds.</summary>
    public static string ToSecondsText(this float seconds) => seconds.ToText("#,0.##");

    private sealed class Separators
    {
        private readonly NumberFormatInfo format = new();
        private int language = -1;

        public NumberFormatInfo Format
        {
            get
            {
                if (language == LanguageManager.ChangeCount)
                    return format;
                language = LanguageManager.ChangeCount;
                format.NumberGroupSeparator = LanguageManager.GetText("NumberGroupSeparator", ",");
                format.NumberDecimalSeparator = LanguageManager.GetText("NumberDecimalSeparator", ".");
                return format;
            }
        }
    }
}
