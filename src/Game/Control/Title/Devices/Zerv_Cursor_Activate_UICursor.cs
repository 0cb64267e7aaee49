namespace Vantrel.Game.Control;

/// <summary>For events of widgets, whose layout doesn't know the cursor's.</summary>
public sealed class Zerv_Cursor_Activate_UICursor : Component
{
    public void ActivateUICursor() => Zerv_CursorController.instance?.ActivateUICursor();

    public void ActivateDefaultUICursor() => Zerv_CursorController.instance?.ActivateDefaultUICursor();
}
