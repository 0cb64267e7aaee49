namespace Vantrel.Game.UI;

public sealed class OnClickChangeLanguage : Component
{
    public string languageKey = "";

    public void OnClick() => LanguageManager.ChangeLanguage(languageKey);
}
