namespace Vantrel.Game.UI;

/// <summary>An <see cref="OwningCharacterPanel"/> that shows a list, with details of the selected entry.</summary>
public abstract class OwningCharacterList<TUI> : OwningCharacterPanel where TUI : UIBase, IUISelectionEntry
{
    private protected abstract DetailList<TUI> List { get; }

    protected override void OnActivated()
    {
        List.OnActivated();
        base.OnActivated();
    }

    protected override void OnDeactivated()
    {
        List.OnDeactivated();
        base.OnDeactivated();
    }
}
