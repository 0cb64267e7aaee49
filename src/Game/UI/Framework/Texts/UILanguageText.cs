namespace Vantrel.Game.UI;

/// <summary>A caption of the layout's own: what the current language lacks shows <see cref="defaultText"/>.</summary>
public sealed class UILanguageText : LocaleBoundText
{
    public string dataKey = "";
    public string defaultText = "";

    /// <summary>The one on the same object when unset.</summary>
    public Text? nativeText;

    protected override bool HasTarget => true;

    private Text? NativeText => nativeText.IsAlive() ? nativeText : nativeText = SceneObject.Get<Text>();

    protected override void Write()
    {
        if (NativeText is { } text)
            text.text = LanguageManager.Texts.GetValueOrDefault(dataKey, defaultText);
    }
}
