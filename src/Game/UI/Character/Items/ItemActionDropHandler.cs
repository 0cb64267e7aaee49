namespace Vantrel.Game.UI;

/// <summary>Accepts every drop, and acts on items from the player's inventory or equipment.</summary>
public abstract class ItemActionDropHandler : UIDropHandler
{
    protected sealed override bool Take(UIDragHandler drag)
    {
        if (drag is UICharacterItemDragHandler
            {
                sourceLocation: UICharacterItemDragHandler.SourceLocation.NonEquipItems
                    or UICharacterItemDragHandler.SourceLocation.EquipItems,
                uiCharacterItem: { } item,
            })
            Act(item);
        return true;
    }

    protected abstract void Act(UICharacterItem item);
}
