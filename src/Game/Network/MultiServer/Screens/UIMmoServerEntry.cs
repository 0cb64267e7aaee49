namespace Vantrel.MMO;

/// <summary>One central server of the list.</summary>
public class UIMmoServerEntry : UISelectionEntry<MmoNetworkSetting>
{
    public TextWrapper? textTitle;

    protected override void UpdateData() =>
        textTitle?.text = LanguageManager.GetText(Data.title, Data.title);
}

public sealed class MmoNetworkSettingEvent : ContentEvent<MmoNetworkSetting>;

public sealed class UIMmoServerEntryEvent : ContentEvent<UIMmoServerEntry>;

public sealed class UIMmoServerEntrySelectionManager
    : UISelectionManager<MmoNetworkSetting, UIMmoServerEntry, MmoNetworkSettingEvent, UIMmoServerEntryEvent>;
