namespace Vantrel.Game.UI;

/// <summary>A caption by its key: in the current language, else in English, else <see cref="defaultText"/>.</summary>
public sealed class TextSetterByLocaleKey : LocaleBoundText
{
    public UILocaleKeySetting localeKeySetting;
    public string defaultText = "";
    public TextWrapper? textWrapper;

    protected override bool HasTarget => textWrapper.IsAlive();

    protected override void Write() => textWrapper!.text = LanguageManager.GetText(localeKeySetting, defaultText);
}
