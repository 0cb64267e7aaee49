namespace Vantrel.Game.UI;

/// <summary>Opens the dialog that refines what is let go over it.</summary>
public sealed class UIRefineItemDropHandler : ItemActionDropHandler
{
    protected override void Act(UICharacterItem item) => item.OnClickSetRefineItem();
}
