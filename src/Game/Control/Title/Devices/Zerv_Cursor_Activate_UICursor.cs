namespace Vantrel.Game.Control;

/// <summary>Lets widget events change the cursor, which is in another layout.</summary>
public sealed class Zerv_Cursor_Activate_UICursor : Component
{
    public void ActivateUICursor() => Zerv_CursorController.instance?.ActivateUICursor();

    public void ActivateDefaultUICursor() => Zerv_CursorController.instance?.ActivateDefaultUICursor();
}
