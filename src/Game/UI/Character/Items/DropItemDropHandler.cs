namespace Vantrel.Game.UI;

/// <summary>Drops the inventory item that is dragged onto it to the ground.</summary>
public class DropItemDropHandler : UIDropHandler
{
    protected override bool Take(UIDragHandler drag)
    {
        if (drag is not UICharacterItemDragHandler
            { sourceLocation: UICharacterItemDragHandler.SourceLocation.NonEquipItems, uiCharacterItem: { } dragged })
            return false;
        dragged.OnClickDrop();
        return true;
    }
}
