namespace Vantrel.Game.UI;

/// <summary>How the mail screens write what a list row and a whole mail have in common.</summary>
internal static class ShownMail
{
    /// <summary>Escapes markup, since players write these texts.</summary>
    /// <param name="value">Null while there is no mail.</param>
    public static void ShowMailText(this TextWrapper? text, UILocaleKeySetting format, string? value) =>
        text?.text = format.Format(value == null ? LanguageManager.GetUnknowTitle() : Markup.Escape(value));

    /// <param name="timestamp">Unix seconds.</param>
    public static void ShowSentDate(this TextWrapper? text, UILocaleKeySetting format, int timestamp) =>
        text?.text = format.Format(DateTimeOffset.FromUnixTimeSeconds(timestamp).LocalDateTime.GetPrettyDate(
            LanguageManager.GetText("JustNow", "Just now"),
            LanguageManager.GetText("AMinuteAgo", "1 Minute ago"),
            LanguageManager.GetText("AnHourAgo", "1 Hour ago"),
            LanguageManager.GetText("Yesterday", "Yesterday"),
            LanguageManager.GetText("MinutesAgo", "{0} Minutes ago"),
            LanguageManager.GetText("HoursAgo", "{0} Hours ago"),
            LanguageManager.GetText("DaysAgo", "{0} Days ago"),
            LanguageManager.GetText("WeeksAgo", "{0} Weeks ago")));
}
