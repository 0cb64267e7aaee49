namespace Vantrel.Game.UI;

/// <summary>Several of them in one group make a choice of languages. It stands beside a toggle.</summary>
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
            if (panel is IUISelectionEntry entry && panel.IsVisible())
                entry.ForceUpdate();
        }
    }

    protected override void OnBegin()
    {
        if (SceneObject.Get<Toggle>() is not { } toggle)
            return;
        // Listens afterwards, or the initial state would count as a choice.
        toggle.isOn = LanguageManager.CurrentLanguageKey == languageKey;
        toggle.onValueChanged.Add(OnToggle);
    }
}
