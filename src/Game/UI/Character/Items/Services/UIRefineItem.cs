namespace Vantrel.Game.UI;

/// <summary>Makes an item finer, or tries to.</summary>
public class UIRefineItem : UIBaseOwningCharacterItem // not built yet
{
    public override void OnUpdateCharacterItems() { } // not built yet
}
