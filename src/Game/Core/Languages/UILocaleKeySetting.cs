namespace Vantrel.Game.Core;

/// <summary>The key of the format in which a screen shows a value, so that each layout can choose its own.</summary>
public struct UILocaleKeySetting(UIFormatKeys localeKey)
{
    public UIFormatKeys localeKey = localeKey;

    /// <summary>Used when <see cref="localeKey"/> is <see cref="UIFormatKeys.UI_CUSTOM"/>.</summary>
    public string customKey = "";

    /// <summary>The formatted text in the player's language; empty if the key has no text.</summary>
    public readonly string Format(params ReadOnlySpan<object?> values) =>
        string.Format(LanguageManager.GetText(this), values);

    public override readonly string ToString() =>
        localeKey == UIFormatKeys.UI_CUSTOM ? customKey ?? "" : Enum.GetName(localeKey) ?? localeKey.ToString();

    public static implicit operator string(UILocaleKeySetting setting) => setting.ToString();

    public static implicit operator UILocaleKeySetting(UIFormatKeys key) => new(key);
}
