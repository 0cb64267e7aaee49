namespace Vantrel.Game.UI;

/// <summary>One hosted game found on the LAN.</summary>
public class UIDiscoveryEntry : UISelectionEntry<DiscoveryData>
{
    public UILocaleKeySetting formatKeyName = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyLevel = UIFormatKeys.UI_FORMAT_LEVEL;
    public TextWrapper? uiTextName;
    public TextWrapper? uiTextLevel;

    protected override void UpdateData()
    {
        // The name comes from the network and is untrusted.
        uiTextName?.text = formatKeyName.Format(Markup.Escape(Data.characterName));
        uiTextLevel?.text = formatKeyLevel.Format(Data.level.ToText());
    }
}

public sealed class DiscoveryDataEvent : ContentEvent<DiscoveryData>;

public sealed class UIDiscoveryEntryEvent : ContentEvent<UIDiscoveryEntry>;

public sealed class UIDiscoveryEntrySelectionManager
    : UISelectionManager<DiscoveryData, UIDiscoveryEntry, DiscoveryDataEvent, UIDiscoveryEntryEvent>;
