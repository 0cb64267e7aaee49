namespace Vantrel.Game.UI;

/// <summary>One thing of the game's data: what it is called, what is said of it and how it looks.</summary>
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
