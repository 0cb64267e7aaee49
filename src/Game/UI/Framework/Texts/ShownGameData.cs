namespace Vantrel.Game.UI;

/// <summary>Shows game data's title, description and icon, with fallbacks for unknown data.</summary>
internal static class ShownGameData
{
    public static void ShowTitle(this BaseGameData? data, TextWrapper? text, UILocaleKeySetting format) =>
        text?.text = format.Format(data?.Title ?? LanguageManager.GetUnknowTitle());

    public static void ShowDescription(this BaseGameData? data, TextWrapper? text, UILocaleKeySetting format) =>
        text?.text = format.Format(data?.Description ?? LanguageManager.GetUnknowDescription());

    /// <summary>Hides the image where there is none to show.</summary>
    public static void ShowIcon(this BaseGameData? data, Image? image)
    {
        if (!image.IsAlive())
            return;
        image.SceneObject.SetActive(data?.icon != null);
        image.sprite = data?.icon;
    }
}
