namespace Vantrel.Game.UI;

/// <summary>The item drops in reach. Each record's id is its drop's object id.</summary>
public class UIPickupItemList : UICharacterItems
{
    /// <summary>Selecting an entry picks it up at once.</summary>
    public bool pickUpOnSelect;

    public override void UpdateData(ICharacterData? character, IList<CharacterItem>? characterItems)
    {
        base.UpdateData(character, characterItems);
        for (int i = 0; i < CacheItemSelectionManager.Count; i++)
            CacheItemSelectionManager.Get(i)!.IsOnGround = true;
    }

    public void OnClickPickUpSelectedItem()
    {
        if (uint.TryParse(CacheItemSelectionManager.SelectedUI?.RecordId, out uint objectId))
            BasePlayerCharacterController.OwningCharacter?.CallServerPickupItem(objectId);
    }

    public void OnClickPickupNearbyItems() => BasePlayerCharacterController.OwningCharacter?.CallServerPickupNearbyItems();

    protected override void OnSelectCharacterItem(UICharacterItem ui)
    {
        base.OnSelectCharacterItem(ui);
        if (!pickUpOnSelect)
            return;
        OnClickPickUpSelectedItem();
        // A refill would select the entry again and repeat a pick-up that the server has refused.
        CacheItemSelectionManager.DeselectSelectedUI();
    }
}
