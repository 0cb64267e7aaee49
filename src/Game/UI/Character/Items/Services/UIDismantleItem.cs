namespace Vantrel.Game.UI;

/// <summary>Takes an item apart.</summary>
public class UIDismantleItem : UIBaseOwningCharacterItem // not built yet
{
    public override void OnUpdateCharacterItems() { } // not built yet
}
