namespace Vantrel.Game.UI;

// In which state the item is, and which dialogs are open that could take it: for the layout's buttons.
public partial class UICharacterItem
{
    public ContentEvent onSetLevelZeroData = new();
    public ContentEvent onSetNonLevelZeroData = new();
    public ContentEvent onSetEquippedData = new();
    public ContentEvent onSetUnEquippedData = new();
    public ContentEvent onSetUnEquippableData = new();
    public ContentEvent onSetUsableData = new();
    public ContentEvent onSetStorageItemData = new();
    public ContentEvent onNpcSellItemDialogAppear = new();
    public ContentEvent onNpcSellItemDialogDisappear = new();
    public ContentEvent onRefineItemDialogAppear = new();
    public ContentEvent onRefineItemDialogDisappear = new();
    public ContentEvent onDismantleItemDialogAppear = new();
    public ContentEvent onDismantleItemDialogDisappear = new();
    public ContentEvent onRepairItemDialogAppear = new();
    public ContentEvent onRepairItemDialogDisappear = new();
    public ContentEvent onEnhanceSocketItemDialogAppear = new();
    public ContentEvent onEnhanceSocketItemDialogDisappear = new();
    public ContentEvent onStorageDialogAppear = new();
    public ContentEvent onStorageDialogDisappear = new();
    public ContentEvent onEnterDealingState = new();
    public ContentEvent onExitDealingState = new();

    private bool isSellItemDialogAppeared;
    private bool isRefineItemDialogAppeared;
    private bool isDismantleItemDialogAppeared;
    private bool isRepairItemDialogAppeared;
    private bool isEnhanceSocketItemDialogAppeared;
    private bool isStorageDialogAppeared;
    private bool isDealingStateEntered;

    protected override void UpdateUI()
    {
        if (IsOwningCharacter() && IsVisible())
            UpdateDialogs(initData: false);
    }

    private static void Tell(ref bool hasAppeared, bool appears, bool initData, ContentEvent appear, ContentEvent disappear)
    {
        if (hasAppeared == appears && !initData)
            return;
        hasAppeared = appears;
        (appears ? appear : disappear).Invoke();
    }

    private void TellState()
    {
        (Level <= 0 ? onSetLevelZeroData : onSetNonLevelZeroData).Invoke();
        if (InventoryType == InventoryType.StorageItems)
            onSetStorageItemData.Invoke();
        else if (EquipmentItem != null)
            (InventoryType == InventoryType.NonEquipItems ? onSetUnEquippedData : onSetEquippedData).Invoke();
        else
        {
            onSetUnEquippableData.Invoke();
            if (Item.IsUsable())
                onSetUsableData.Invoke();
        }
    }

    /// <param name="initData">Tells every state; else only what has changed.</param>
    private void UpdateDialogs(bool initData)
    {
        var screen = IsOwningCharacter() ? BaseUISceneGameplay.Singleton : null;
        bool isCarried = screen != null && InventoryType == InventoryType.NonEquipItems;
        bool isOwnEquipment = screen != null && EquipmentItem != null && InventoryType != InventoryType.StorageItems;
        Tell(ref isSellItemDialogAppeared, isCarried && screen!.IsShopDialogVisible(),
            initData, onNpcSellItemDialogAppear, onNpcSellItemDialogDisappear);
        Tell(ref isRefineItemDialogAppeared, isOwnEquipment && screen!.IsRefineItemDialogVisible(),
            initData, onRefineItemDialogAppear, onRefineItemDialogDisappear);
        Tell(ref isDismantleItemDialogAppeared,
            isCarried && GameInstance.Singleton.dismantleFilter.Filter(Filled) && screen!.IsDismantleItemDialogVisible(),
            initData, onDismantleItemDialogAppear, onDismantleItemDialogDisappear);
        Tell(ref isRepairItemDialogAppeared, isOwnEquipment && screen!.IsRepairItemDialogVisible(),
            initData, onRepairItemDialogAppear, onRepairItemDialogDisappear);
        Tell(ref isEnhanceSocketItemDialogAppeared, isOwnEquipment && screen!.IsEnhanceSocketItemDialogVisible(),
            initData, onEnhanceSocketItemDialogAppear, onEnhanceSocketItemDialogDisappear);
        Tell(ref isStorageDialogAppeared, isCarried && screen!.IsStorageDialogVisible(),
            initData, onStorageDialogAppear, onStorageDialogDisappear);
        Tell(ref isDealingStateEntered, isCarried && screen!.IsDealingDialogVisibleWithDealingState(),
            initData, onEnterDealingState, onExitDealingState);
    }
}
