namespace Vantrel.Game.UI;

// Events for the layout's buttons: the item's state, and which open dialogs accept it.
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

    private static BaseUISceneGameplay? Hud => BaseUISceneGameplay.Singleton;

    // With initData these methods always raise their event; otherwise only when the state has changed.

    public void UpdateShopUIVisibility(bool initData) => RaiseDialogEvent(
        ref isSellItemDialogAppeared, IsCarried && Hud?.IsShopDialogVisible() == true,
        initData, onNpcSellItemDialogAppear, onNpcSellItemDialogDisappear);

    public void UpdateRefineItemUIVisibility(bool initData) => RaiseDialogEvent(
        ref isRefineItemDialogAppeared, IsServiceable && Hud?.IsRefineItemDialogVisible() == true,
        initData, onRefineItemDialogAppear, onRefineItemDialogDisappear);

    public void UpdateDismantleItemUIVisibility(bool initData) => RaiseDialogEvent(
        ref isDismantleItemDialogAppeared, IsDismantlable && Hud?.IsDismantleItemDialogVisible() == true,
        initData, onDismantleItemDialogAppear, onDismantleItemDialogDisappear);

    public void UpdateRepairItemUIVisibility(bool initData) => RaiseDialogEvent(
        ref isRepairItemDialogAppeared, IsServiceable && Hud?.IsRepairItemDialogVisible() == true,
        initData, onRepairItemDialogAppear, onRepairItemDialogDisappear);

    public void UpdateEnhanceSocketUIVisibility(bool initData) => RaiseDialogEvent(
        ref isEnhanceSocketItemDialogAppeared, IsServiceable && Hud?.IsEnhanceSocketItemDialogVisible() == true,
        initData, onEnhanceSocketItemDialogAppear, onEnhanceSocketItemDialogDisappear);

    public void UpdateStorageUIVisibility(bool initData) => RaiseDialogEvent(
        ref isStorageDialogAppeared, IsCarried && Hud?.IsStorageDialogVisible() == true,
        initData, onStorageDialogAppear, onStorageDialogDisappear);

    public void UpdateDealingState(bool initData) => RaiseDialogEvent(
        ref isDealingStateEntered, IsCarried && Hud?.IsDealingDialogVisibleWithDealingState() == true,
        initData, onEnterDealingState, onExitDealingState);

    protected override void UpdateUI()
    {
        if (IsOwningCharacter() && IsVisible())
            UpdateDialogs(initData: false);
    }

    private static void RaiseDialogEvent(
        ref bool hasAppeared, bool appears, bool initData, ContentEvent appear, ContentEvent disappear)
    {
        if (hasAppeared == appears && !initData)
            return;
        hasAppeared = appears;
        (appears ? appear : disappear).Invoke();
    }

    private void RaiseStateEvents()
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

    private void UpdateDialogs(bool initData)
    {
        UpdateShopUIVisibility(initData);
        UpdateRefineItemUIVisibility(initData);
        UpdateDismantleItemUIVisibility(initData);
        UpdateRepairItemUIVisibility(initData);
        UpdateEnhanceSocketUIVisibility(initData);
        UpdateStorageUIVisibility(initData);
        UpdateDealingState(initData);
    }
}
