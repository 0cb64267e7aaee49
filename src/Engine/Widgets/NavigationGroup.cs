namespace Vantrel.Engine.Widgets;

/// <summary>
/// Marks a window: a gamepad goes there when it opens, and steers windows instead of the game while any is open.
/// </summary>
public sealed class NavigationGroup : Component
{
    /// <summary>It has opened since the gamepad last entered a window.</summary>
    internal bool IsNew { get; set; }

    /// <summary>Where the gamepad stood in it, and comes back to when a window over it closes.</summary>
    internal Selectable? Last { get; set; }

    protected internal override void OnActivated()
    {
        (IsNew, Last) = (true, null);
        World.Ui.Windows.Add(this);
    }

    protected internal override void OnDeactivated() => World.Ui.Windows.Remove(this);
}
