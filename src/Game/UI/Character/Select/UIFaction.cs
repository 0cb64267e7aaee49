namespace Vantrel.Game.UI;

/// <summary>A side that a new character may take.</summary>
public class UIFaction : UISelectionEntry<Faction>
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

public sealed class FactionEvent : ContentEvent<Faction>;

public sealed class UIFactionEvent : ContentEvent<UIFaction>;

public sealed class UIFactionSelectionManager : UISelectionManager<Faction, UIFaction, FactionEvent, UIFactionEvent>;
