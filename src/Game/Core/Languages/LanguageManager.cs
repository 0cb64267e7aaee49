namespace Vantrel.Game.Core;

/// <summary>
/// Looks up every text that players read. A change of language raises no event: fixed captions compare the current key
/// each frame, and the language picker refreshes the open panels (<see cref="OnToggleChangeLanguage"/>).
/// </summary>
[Order(-200)]
public sealed class LanguageManager : Component
{
    /// <summary>For players who haven't chosen yet.</summary>
    public string defaultLanguageKey = "ENG";

    /// <summary>Where the player's choice is kept.</summary>
    public string preferenceKey = "USER_LANG";
    public List<Language> languageList = [];

    /// <summary>By language, then by key.</summary>
    public static Dictionary<string, Dictionary<string, string>> Languages => Now.Languages;

    /// <summary>The current language's texts.</summary>
    public static Dictionary<string, string> Texts => Now.Texts;

    /// <summary>Empty until the first manager is created.</summary>
    public static string CurrentLanguageKey => Now.Key;

    /// <summary>
    /// Increases with each change of language. Store it with a cached text to detect that the text is stale.
    /// </summary>
    public static int ChangeCount => Now.ChangeCount;

    private static State Now => World.Current.Get<State>();

    /// <summary>Falls back from the current language to English, then to the default value.</summary>
    public static string GetText(string? key, string defaultValue = "")
    {
        if (string.IsNullOrEmpty(key))
            return defaultValue;
        return Now.Texts.TryGetValue(key, out string? text) || DefaultLocale.Texts.TryGetValue(key, out text)
            ? text
            : defaultValue;
    }

    /// <summary>Uses the enum member's name as the key.</summary>
    public static string GetText<TKey>(TKey key, string defaultValue = "") where TKey : struct, Enum =>
        GetText(Enum.GetName(key), defaultValue);

    public static string GetUnknowTitle() => GetText(GameMessage.Type.UnknowGameDataTitle, "Unknow");

    public static string GetUnknowDescription() => GetText(GameMessage.Type.UnknowGameDataDescription, "N/A");

    /// <summary>Does nothing for a language that isn't there.</summary>
    public static void ChangeLanguage(string languageKey)
    {
        var now = Now;
        if (!now.Languages.TryGetValue(languageKey, out var texts))
            return;
        (now.Key, now.Texts) = (languageKey, texts);
        now.ChangeCount++;
        var preferences = World.Current.Preferences;
        preferences.SetText(now.PreferenceKey, languageKey);
        preferences.Flush();
    }

    /// <summary>Null for a language that isn't there.</summary>
    public Language? GetLanguageFromList(string languageKey) =>
        languageList.Find(language => language.languageKey == languageKey);

    protected override void OnCreate()
    {
        var now = Now;
        now.PreferenceKey = preferenceKey;
        now.Key = World.Preferences.GetText(preferenceKey, defaultLanguageKey);
        now.ChangeCount++;
        now.Languages.Clear();
        foreach (var language in languageList)
            now.Languages[language.languageKey] = ReadTexts(language);
        ChangeLanguage(now.Key);
    }

    private static Dictionary<string, string> ReadTexts(Language language)
    {
        var texts = new Dictionary<string, string>();
        foreach (var data in language.dataList)
        {
            if (!texts.TryAdd(data.key, data.value ?? ""))
                Log.Warning(nameof(LanguageManager), $"Language {language.languageKey} already contains {data.key}");
        }
        return texts;
    }

    private sealed class State
    {
        public Dictionary<string, Dictionary<string, string>> Languages { get; } = [];
        public Dictionary<string, string> Texts { get; set; } = [];
        public string Key { get; set; } = "";
        public string PreferenceKey { get; set; } = "";
        public int ChangeCount { get; set; }
    }
}
