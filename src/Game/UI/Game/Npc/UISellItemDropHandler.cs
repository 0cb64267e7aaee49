namespace Vantrel.Game.UI;

/// <summary>Sells what is let go over it.</summary>
public sealed class UISellItemDropHandler : ItemActionDropHandler
{
    protected override void Act(UICharacterItem item) => item.OnClickSell();
}
