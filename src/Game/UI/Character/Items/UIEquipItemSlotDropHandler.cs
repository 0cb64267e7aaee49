namespace Vantrel.Game.UI;

/// <summary>
/// An equipment slot. It accepts every drop, so that equipped items dropped on another slot stay equipped.
/// </summary>
public class UIEquipItemSlotDropHandler : ItemSlotDropHandler
{
    protected override bool Take(UIDragHandler drag, UICharacterItem slot)
    {
        if (drag is UICharacterItemDragHandler
            { sourceLocation: UICharacterItemDragHandler.SourceLocation.NonEquipItems, uiCharacterItem: { } dragged })
            EquipItem(dragged, slot);
        return true;
    }

    protected virtual void EquipItem(UICharacterItem dragged, UICharacterItem slot) => slot.EquipItem(dragged);
}
