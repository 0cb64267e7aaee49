namespace Vantrel.Game.UI;

/// <summary>Opens the refine dialog for the dropped item.</summary>
public sealed class UIRefineItemDropHandler : ItemActionDropHandler
{
    protected override void Act(UICharacterItem item) => item.OnClickSetRefineItem();
}
