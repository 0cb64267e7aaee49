namespace Vantrel.Game.UI;

/// <summary>Stores what is let go over it.</summary>
public sealed class UIStorageDropHandler : ItemActionDropHandler
{
    protected override void Act(UICharacterItem item) => item.OnClickMoveToStorage();
}

/// <summary>Opens the dialog that refines what is let go over it.</summary>
public sealed class UIRefineItemDropHandler : ItemActionDropHandler
{
    protected override void Act(UICharacterItem item) => item.OnClickSetRefineItem();
}

/// <summary>Sells what is let go over it.</summary>
public sealed class UISellItemDropHandler : ItemActionDropHandler
{
    protected override void Act(UICharacterItem item) => item.OnClickSell();
}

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
