namespace Vantrel.Game.UI;

/// <summary>Opens the repair dialog for the dropped item.</summary>
public sealed class UIRepairItemDropHandler : ItemActionDropHandler
{
    protected override void Act(UICharacterItem item) => item.OnClickSetRepairItem();
}
