namespace Vantrel.Game.UI;

/// <summary>
/// A place to wear something. It takes whatever is let go there, so that worn things which miss another place stay on.
/// </summary>
public class UIEquipItemSlotDropHandler : ItemSlotDropHandler
{
    protected override bool Take(UIDragHandler drag, UICharacterItem slot)
    {
        if (drag is UICharacterItemDragHandler
            { sourceLocation: UICharacterItemDragHandler.SourceLocation.NonEquipItems, uiCharacterItem: { } dragged })
            slot.Wear(dragged);
        return true;
    }
}
