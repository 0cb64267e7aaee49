namespace Vantrel.Game.Control;

/// <summary>On whoever can be attacked: changes the game's own cursor while it is there.</summary>
public sealed class Zerv_Cursor_Activate_Crosshair : Component
{
    protected override void OnHoverBegin() => Zerv_CursorController.instance?.ActivateCrosshairCursorAttack();

    protected override void OnHoverEnd() => Zerv_CursorController.instance?.ActivateDefaultCursorAttack();
}
