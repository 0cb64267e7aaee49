namespace Vantrel.Game.Control;

/// <summary>On whoever can be attacked: changes the game's own cursor while it is there.</summary>
public sealed class Zerv_Cursor_Activate_Crosshair : Component
{
    private bool isHovered;

    protected override void OnHoverBegin()
    {
        isHovered = true;
        Zerv_CursorController.instance?.ActivateCrosshairCursorAttack();
    }

    protected override void OnHoverEnd()
    {
        isHovered = false;
        Zerv_CursorController.instance?.ActivateDefaultCursorAttack();
    }

    /// <summary>What vanishes under the cursor isn't told that the cursor has left.</summary>
    protected override void OnDeactivated()
    {
        if (isHovered)
            OnHoverEnd();
    }
}
