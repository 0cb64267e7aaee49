namespace Vantrel.Game.UI;

/// <summary>
/// Shows the buttons that apply to the entry's item. The entry raises its state event before its dialog events, so the
/// state sets all buttons and each dialog then changes its own.
/// </summary>
public sealed class ButtonsActivatorForUICharacterItem : Component
{
    public Button? buttonEquip;
    public Button? buttonUnEquip;
    public Button? buttonUse;
    public Button? buttonRefine;
    public Button? buttonDismantle;
    public Button? buttonRepair;
    public Button? buttonSocketEnhance;
    public Button? buttonSell;
    public Button? buttonOffer;
    public Button? buttonMoveToStorage;
    public Button? buttonMoveFromStorage;
    public Button? buttonDrop;

    private UICharacterItem? ui;

    // Whether players may do it without an NPC's service.
    private static bool CanRefine => GameInstance.Singleton.canRefineItemByPlayer;

    private static bool CanDismantle => GameInstance.Singleton.canDismantleItemByPlayer;

    private static bool CanRepair => GameInstance.Singleton.canRepairItemByPlayer;

    private bool IsDismantlable => GameInstance.Singleton.dismantleFilter.Filter(ui!.CharacterItem);

    public void DeactivateAllButtons() => ShowOnly();

    protected override void OnBegin()
    {
        ui = SceneObject.Get<UICharacterItem>();
        if (ui == null)
            return;
        ui.onSetEquippedData.Add(() => ShowOnly(
            buttonUnEquip, IfAllowed(ui.IsServiceable, buttonSocketEnhance),
            IfAllowed(CanRefine && ui.IsServiceable, buttonRefine), IfAllowed(CanRepair && ui.IsServiceable, buttonRepair)));
        ui.onSetUnEquippedData.Add(() => ShowOnly(
            buttonEquip, buttonSocketEnhance, buttonDrop, IfAllowed(CanRefine, buttonRefine),
            IfAllowed(CanDismantle && IsDismantlable, buttonDismantle), IfAllowed(CanRepair, buttonRepair)));
        ui.onSetUnEquippableData.Add(() => ShowOnly(buttonDrop, IfAllowed(CanDismantle && IsDismantlable, buttonDismantle)));
        ui.onSetUsableData.Add(() =>
            ShowOnly(buttonUse, buttonDrop, IfAllowed(CanDismantle && IsDismantlable, buttonDismantle)));
        ui.onSetStorageItemData.Add(() => ShowOnly(buttonMoveFromStorage));
        Follow(ui.onRefineItemDialogAppear, ui.onRefineItemDialogDisappear, IfAllowed(!CanRefine, buttonRefine));
        Follow(ui.onDismantleItemDialogAppear, ui.onDismantleItemDialogDisappear, IfAllowed(!CanDismantle, buttonDismantle));
        Follow(ui.onRepairItemDialogAppear, ui.onRepairItemDialogDisappear, IfAllowed(!CanRepair, buttonRepair));
        Follow(ui.onNpcSellItemDialogAppear, ui.onNpcSellItemDialogDisappear, buttonSell);
        Follow(ui.onStorageDialogAppear, ui.onStorageDialogDisappear, buttonMoveToStorage);
        Follow(ui.onEnterDealingState, ui.onExitDealingState, buttonOffer);
        ui.ForceUpdate();
    }

    private static Button? IfAllowed(bool isAllowed, Button? button) => isAllowed ? button : null;

    private static void Follow(ContentEvent appear, ContentEvent disappear, Button? button)
    {
        appear.Add(() => button?.SceneObject.SetActive(true));
        disappear.Add(() => button?.SceneObject.SetActive(false));
    }

    private void ShowOnly(params ReadOnlySpan<Button?> buttons)
    {
        Button?[] all =
        [
            buttonEquip, buttonUnEquip, buttonUse, buttonRefine, buttonDismantle, buttonRepair, buttonSocketEnhance,
            buttonSell, buttonOffer, buttonMoveToStorage, buttonMoveFromStorage, buttonDrop,
        ];
        foreach (var button in all)
            button?.SceneObject.SetActive(buttons.Contains(button));
    }
}
