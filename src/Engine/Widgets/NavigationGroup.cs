namespace Vantrel.Engine.Widgets;

/// <summary>
/// Marks a window: gamepad focus moves there when it opens, and the gamepad navigates windows instead of the game while any
/// is open.
/// </summary>
public sealed class NavigationGroup : Component
{
    /// <summary>It has opened since the gamepad last entered a window.</summary>
    internal bool IsNew { get; set; }

    /// <summary>The last focused control, which is restored when a window above it closes.</summary>
    internal Selectable? Last { get; set; }

    protected internal override void OnActivated()
    {
        (IsNew, Last) = (true, null);
        World.Ui.Windows.Add(this);
    }

    protected internal override void OnDeactivated() => World.Ui.Windows.Remove(this);
}
