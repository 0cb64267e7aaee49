namespace Vantrel.Game.UI;

/// <summary>Where carried things are thrown away.</summary>
public sealed class DropItemDropHandler : UIDropHandler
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
