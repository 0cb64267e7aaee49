namespace Vantrel.Game.UI;

/// <summary>Dismantles all selected stacks.</summary>
public class UIBulkDismantleItems : BulkItemsPanel
{
    public UIItemAmounts? uiReturnItems;

    public void OnClickDismantleItems() =>
        BasePlayerCharacterController.OwningCharacter?.CallServerDismantleItems(GetSelectedIndexes());

    protected override bool Accepts(CharacterItem item) => GameInstance.Singleton.dismantleFilter.Filter(item);

    protected override int GetGoldPerUnit(BaseItem item) => item.DismantleReturnGold;

    protected override void ShowSelection(IEnumerable<CharacterItem> items)
    {
        var returned = GameDataHelpers.CombineItems(
            [.. items.SelectMany(static item => ItemServices.GetDismantleReturnItems(item, item.amount))], null);
        uiReturnItems?.showAsRequirement = false;
        uiReturnItems?.ShowIf(returned.Count > 0, returned);
    }
}
