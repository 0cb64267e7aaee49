namespace Vantrel.Game.UI;

/// <summary>Sells the dropped item.</summary>
public sealed class UISellItemDropHandler : ItemActionDropHandler
{
    protected override void Act(UICharacterItem item) => item.OnClickSell();
}
