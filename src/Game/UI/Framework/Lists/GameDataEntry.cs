namespace Vantrel.Game.UI;

/// <summary>Shows a game data asset's title, description and icon.</summary>
public abstract class GameDataEntry<T> : UISelectionEntry<T> where T : BaseGameData?
{
    public UILocaleKeySetting formatKeyTitle = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyDescription = UIFormatKeys.UI_FORMAT_SIMPLE;
    public TextWrapper? uiTextTitle;
    public TextWrapper? uiTextDescription;
    public Image? imageIcon;

    protected override void UpdateData()
    {
        Data.ShowTitle(uiTextTitle, formatKeyTitle);
        Data.ShowDescription(uiTextDescription, formatKeyDescription);
        Data.ShowIcon(imageIcon);
    }
}
