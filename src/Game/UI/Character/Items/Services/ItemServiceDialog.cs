namespace Vantrel.Game.UI;

/// <summary>
/// Requests a service for one item. The dialog is tied to that item's id: if the item is gone, the dialog is emptied instead
/// of showing the next item in that slot.
/// </summary>
public abstract class ItemServiceDialog : UIBaseOwningCharacterItem
{
    private string? activeItemId;
    private ShownValue<int> gold;

    public IEquipmentItem? EquipmentItem => CharacterItem?.GetEquipmentItem();

    public override void Show()
    {
        base.Show();
        OnUpdateCharacterItems();
    }

    public override void Hide()
    {
        base.Hide();
        Data = new UIOwningCharacterItemData(InventoryType.NonEquipItems, -1);
    }

    public override void OnUpdateCharacterItems()
    {
        if (!IsVisible())
            return;
        if (activeItemId != null && CharacterItem?.id != activeItemId)
            Data = new UIOwningCharacterItemData(InventoryType.NonEquipItems, -1);
        else
            Refresh();
    }

    protected override void UpdateData()
    {
        activeItemId = CharacterItem.NotEmptySlot() ? CharacterItem.id : null;
        Refresh();
    }

    /// <summary>Gold is polled: it is synced separately from the item lists and raises none of their events.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (gold.Change(OwningCharacter?.Gold ?? 0))
            OnUpdateCharacterItems();
    }

    /// <param name="item">Null while no item is selected.</param>
    protected abstract void ShowService(CharacterItem? item);

    protected void Ask(Action<BasePlayerCharacterEntity> request)
    {
        if (!CharacterItem.NotEmptySlot() || OwningCharacter is not { } player)
            return;
        activeItemId = CharacterItem.id;
        World.Ui.RefuseSecondPress();
        request(player);
    }

    private void Refresh()
    {
        base.UpdateData();
        ShowService(CharacterItem.NotEmptySlot() ? CharacterItem : null);
    }
}
