namespace Vantrel.Game.UI;

/// <summary>One game that somebody hosts on this network.</summary>
public class UIDiscoveryEntry : UISelectionEntry<DiscoveryData>
{
    public UILocaleKeySetting formatKeyName = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyLevel = UIFormatKeys.UI_FORMAT_LEVEL;
    public TextWrapper? uiTextName;
    public TextWrapper? uiTextLevel;

    protected override void UpdateData()
    {
        // Anybody on the network may call himself anything.
        uiTextName?.text = formatKeyName.Format(Markup.Escape(Data.characterName));
        uiTextLevel?.text = formatKeyLevel.Format(Data.level.ToText());
    }
}

public sealed class DiscoveryDataEvent : ContentEvent<DiscoveryData>;

public sealed class UIDiscoveryEntryEvent : ContentEvent<UIDiscoveryEntry>;

public sealed class UIDiscoveryEntrySelectionManager
    : UISelectionManager<DiscoveryData, UIDiscoveryEntry, DiscoveryDataEvent, UIDiscoveryEntryEvent>;
