namespace Vantrel.Game.UI;

/// <summary>
/// Asks the server to change one item. From then on it is tied to that item: when it is gone, the dialog is empty instead of
/// showing what has come to lie in its place.
/// </summary>
public abstract class ItemServiceDialog : UIBaseOwningCharacterItem
{
    private string? activeItemId;
    private ShownValue<int> gold;

    public IEquipmentItem? EquipmentItem => CharacterItem?.GetEquipmentItem();

    public override void Show()
    {
        base.Show();
        activeItemId = null;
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

    protected override void UpdateData() => Refresh();

    /// <summary>Gold arrives apart from the item lists and raises none of their events.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (gold.Change(OwningCharacter?.Gold ?? 0))
            OnUpdateCharacterItems();
    }

    /// <param name="item">None while none is chosen.</param>
    protected abstract void ShowService(CharacterItem? item);

    protected void Ask(Action<BasePlayerCharacterEntity> request)
    {
        if (!CharacterItem.NotEmptySlot() || OwningCharacter is not { } player)
            return;
        activeItemId = CharacterItem.id;
        request(player);
    }

    private void Refresh()
    {
        base.UpdateData();
        ShowService(CharacterItem.NotEmptySlot() ? CharacterItem : null);
    }
}
