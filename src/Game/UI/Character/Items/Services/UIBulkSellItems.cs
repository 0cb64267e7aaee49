namespace Vantrel.Game.UI;

/// <summary>Sells all selected stacks to the open shop.</summary>
public class UIBulkSellItems : BulkItemsPanel
{
    public void OnClickSellItems() =>
        BasePlayerCharacterController.OwningCharacter?.CallServerSellItems(GetSelectedIndexes());

    protected override int GetGoldPerUnit(BaseItem item) => item.SellPrice;
}
