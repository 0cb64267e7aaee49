namespace Vantrel.Game.UI;

/// <summary>
/// Drags an item between slots. If no drop handler accepts it, it is dropped to the ground, unequipped, taken out of
/// the storage or removed from the hotkey bar, depending on its source.
/// </summary>
public class UICharacterItemDragHandler : HotkeyDragHandler<UICharacterItem>
{
    public enum SourceLocation
    {
        NonEquipItems = 0,
        EquipItems = 1,
        StorageItems = 2,
        Hotkey = 3,
    }

    /// <summary>The id of the dragged item record; null outside a drag.</summary>
    private string? draggedId;

    public SourceLocation sourceLocation { get; private set; }

    public UICharacterItem? uiCharacterItem { get; private set; }

    /// <summary>
    /// False if a refill has given the entry another item during the drag, and for what isn't the player's, such as things
    /// on the ground.
    /// </summary>
    public override bool CanDrag => sourceLocation == SourceLocation.Hotkey
        ? uiCharacterHotkey.IsAlive()
        : uiCharacterItem is { IndexOfData: >= 0, IsStillThere: true }
            && (draggedId == null || draggedId == uiCharacterItem.RecordId);

    public void SetupForNonEquipItems(UICharacterItem uiCharacterItem) =>
        Setup(SourceLocation.NonEquipItems, uiCharacterItem);

    public void SetupForEquipItems(UICharacterItem uiCharacterItem) => Setup(SourceLocation.EquipItems, uiCharacterItem);

    public void SetupForStorageItems(UICharacterItem uiCharacterItem) => Setup(SourceLocation.StorageItems, uiCharacterItem);

    public override void SetupForHotkey(UICharacterHotkey uiCharacterHotkey)
    {
        base.SetupForHotkey(uiCharacterHotkey);
        sourceLocation = SourceLocation.Hotkey;
    }

    protected override void OnBeginDrag(PointerEvent pointer)
    {
        draggedId = null;
        base.OnBeginDrag(pointer);
        draggedId = uiCharacterItem?.CharacterItem?.id;
    }

    protected override void OnEndDrag(PointerEvent pointer)
    {
        base.OnEndDrag(pointer);
        draggedId = null;
    }

    protected override void OnNobodyTook(PointerEvent pointer)
    {
        switch (sourceLocation)
        {
            case SourceLocation.NonEquipItems when IsOverWorld(pointer):
                uiCharacterItem!.OnClickDrop();
                break;
            case SourceLocation.EquipItems when !IsOverWorld(pointer):
                uiCharacterItem!.OnClickUnEquip();
                break;
            case SourceLocation.StorageItems:
                uiCharacterItem!.OnClickMoveFromStorage();
                break;
            case SourceLocation.Hotkey:
                base.OnNobodyTook(pointer);
                break;
        }
    }

    /// <summary>Drop-to-ground areas and touch input areas don't count as UI covering the world.</summary>
    private bool IsOverWorld(PointerEvent pointer) => World.Ui.HitsAt(pointer.Position).All(static hit =>
        hit.SceneObject.Get<DropItemDropHandler>() != null || hit.SceneObject.GetInParents<IMobileInputArea>() != null);

    private void Setup(SourceLocation sourceLocation, UICharacterItem uiCharacterItem) =>
        (this.sourceLocation, this.uiCharacterItem) = (sourceLocation, uiCharacterItem);
}
