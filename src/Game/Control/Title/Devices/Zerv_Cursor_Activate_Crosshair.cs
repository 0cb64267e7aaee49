namespace Vantrel.Game.Control;

/// <summary>On attackable entities: shows the attack cursor while the pointer hovers over them.</summary>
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

    /// <summary>An object that is deactivated under the cursor receives no hover-end event.</summary>
    protected override void OnDeactivated()
    {
        if (isHovered)
            OnHoverEnd();
    }
}
