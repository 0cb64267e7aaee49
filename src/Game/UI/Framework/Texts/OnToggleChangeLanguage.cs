namespace Vantrel.Game.UI;

/// <summary>Selects a language with the toggle on the same object. A toggle group of them makes a language picker.</summary>
public sealed class OnToggleChangeLanguage : Component
{
    public string languageKey = "";

    public void OnToggle(bool selected)
    {
        if (!selected)
            return;
        LanguageManager.ChangeLanguage(languageKey);
        foreach (var panel in World.FindAll<UIBase>())
        {
            if (panel.IsVisible())
                panel.OnLanguageChange();
        }
    }

    protected override void OnBegin()
    {
        if (SceneObject.Get<Toggle>() is not { } toggle)
            return;
        // Subscribes after setting the initial state, which must not count as a choice.
        toggle.isOn = LanguageManager.CurrentLanguageKey == languageKey;
        toggle.onValueChanged.Add(OnToggle);
    }
}
