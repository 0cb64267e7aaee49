namespace Vantrel.Game.UI;

/// <summary>Shows an NPC's dialog page and its menu. The page's data renders the content.</summary>
public partial class UINpcDialog : UISelectionEntry<BaseNpcDialog?>
{
    public UILocaleKeySetting formatKeyTitle = UIFormatKeys.UI_FORMAT_SIMPLE;
    public UILocaleKeySetting formatKeyDescription = UIFormatKeys.UI_FORMAT_SIMPLE;
    public TextWrapper? uiTextTitle;
    public TextWrapper? uiTextDescription;
    public Image? imageIcon;
    public UINpcDialogMenu? uiMenuTemplate;
    public Transform? uiMenuContainer;

    /// <summary>Shown only while the menu has entries.</summary>
    public SceneObject? uiMenuRoot;

    /// <summary>Details of the offer that is selected.</summary>
    public UINpcSellItem? uiSellItemDialog;
    public UINpcSellItem? uiSellItemTemplate;
    public Transform? uiSellItemContainer;
    public SceneObject? uiSellItemRoot;
    public UICharacterQuest? uiCharacterQuest;
    public UICraftItem? uiCraftItem;

    // For layouts that change with the kind of page.
    public ContentEvent onSwitchToNormalDialog = new();
    public ContentEvent onSwitchToQuestDialog = new();
    public ContentEvent onSwitchToSellItemDialog = new();
    public ContentEvent onSwitchToCraftItemDialog = new();
    public ContentEvent onSwitchToSaveRespawnPointDialog = new();
    public ContentEvent onSwitchToWarpDialog = new();
    public ContentEvent onSwitchToRefineItemDialog = new();
    public ContentEvent onSwitchToPlayerStorageDialog = new();
    public ContentEvent onSwitchToGuildStorageDialog = new();
    public ContentEvent onSwitchToDismantleItemDialog = new();
    public ContentEvent onSwitchToRepairItemDialog = new();

    private BaseNpcDialog? lastData;

    public override object? Subject => Data;

    public UIList CacheMenuList => field ??= UIList.AddTo(this, uiMenuTemplate, uiMenuContainer);

    public UIList CacheSellItemList => field ??= UIList.AddTo(this, uiSellItemTemplate, uiSellItemContainer);

    public UINpcSellItemSelectionManager CacheSellItemSelectionManager =>
        UISelectionManager.Of<UINpcSellItemSelectionManager>(this, UISelectionMode.SelectSingle);

    private DetailList<UINpcSellItem> Offers => field ??= new DetailList<UINpcSellItem>(CacheSellItemSelectionManager)
    {
        Dialog = uiSellItemDialog,
        FillDialog = entry =>
        {
            uiSellItemDialog!.selectionManager = entry.selectionManager;
            uiSellItemDialog.Setup(entry.Data, entry.IndexOfData);
        },
    };

    protected override void UpdateData()
    {
        lastData?.UnrenderUI(this);
        ShowTexts();
        Data.ShowIcon(imageIcon);
        Data?.RenderUI(this);
        lastData = Data;
    }

    /// <summary>A shop that opened anew would forget what is chosen to buy or sell.</summary>
    protected internal override void OnLanguageChange()
    {
        if (Data?.IsShop == true)
            ShowTexts();
        else
            base.OnLanguageChange();
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        Offers.OnActivated();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Offers.OnDeactivated();
    }

    private void ShowTexts()
    {
        Data.ShowTitle(uiTextTitle, formatKeyTitle);
        Data.ShowDescription(uiTextDescription, formatKeyDescription);
    }
}
