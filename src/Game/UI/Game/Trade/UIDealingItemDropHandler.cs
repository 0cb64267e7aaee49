namespace Vantrel.Game.UI;

/// <summary>Offers the item that is dropped on it.</summary>
public sealed class UIDealingItemDropHandler : ItemActionDropHandler
{
    protected override void Act(UICharacterItem item) => item.OnClickSetDealingItem();
}
