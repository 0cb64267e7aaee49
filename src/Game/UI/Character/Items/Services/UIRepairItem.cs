namespace Vantrel.Game.UI;

/// <summary>Mends a worn item.</summary>
public class UIRepairItem : UIBaseOwningCharacterItem // not built yet
{
    public override void OnUpdateCharacterItems() { } // not built yet
}
