namespace Vantrel.Game.UI;

/// <summary>Takes whatever is let go there, and does something with what the player carries or wears.</summary>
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
