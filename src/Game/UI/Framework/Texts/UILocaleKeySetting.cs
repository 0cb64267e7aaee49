namespace Vantrel.Game.UI;

/// <summary>By which text a screen shows a value, so that one layout can say it otherwise than another.</summary>
public struct UILocaleKeySetting(UIFormatKeys localeKey)
{
    public UIFormatKeys localeKey = localeKey;

    /// <summary>Used when <see cref="localeKey"/> is <see cref="UIFormatKeys.UI_CUSTOM"/>.</summary>
    public string customKey = "";

    /// <summary>The text in the player's language, with its places filled; nothing where no language has one.</summary>
    public readonly string Format(params ReadOnlySpan<object?> values) => string.Format(LanguageManager.GetText(this), values);

    public override readonly string ToString() =>
        localeKey == UIFormatKeys.UI_CUSTOM ? customKey ?? "" : Enum.GetName(localeKey) ?? localeKey.ToString();

    public static implicit operator string(UILocaleKeySetting setting) => setting.ToString();

    public static implicit operator UILocaleKeySetting(UIFormatKeys key) => new(key);
}
