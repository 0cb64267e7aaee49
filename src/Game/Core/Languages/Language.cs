namespace Vantrel.Game.Core;

/// <summary>A language that players can choose. What it lacks is shown in English.</summary>
public sealed class Language : DataAsset
{
    public string languageKey = "";
    public List<LanguageData> dataList = [];

    /// <summary>Picks the current language's entry from an asset's own translations, even if it is empty.</summary>
    public static string GetText(IEnumerable<LanguageData>? langs, string defaultValue)
    {
        if (langs == null)
            return defaultValue;
        string current = LanguageManager.CurrentLanguageKey;
        foreach (var lang in langs)
        {
            if (!string.IsNullOrEmpty(lang.key) && lang.key == current)
                return lang.value ?? "";
        }
        return defaultValue;
    }

    public bool ContainKey(string key) => key.Length > 0 && dataList.Exists(data => data.key == key);
}
