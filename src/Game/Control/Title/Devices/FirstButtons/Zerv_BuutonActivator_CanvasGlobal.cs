namespace Vantrel.Game.Control;

/// <summary>Selects the first button for gamepad navigation in the global dialogs, from their events.</summary>
public sealed class Zerv_BuutonActivator_CanvasGlobal : Component
{
    // The dialogs themselves, for extensions.
    public SceneObject? menuUIMessageDialog;
    public SceneObject? menuUIInputDialog;

    public SceneObject? firstButton_menuUIMessageDialog;
    public SceneObject? firstButton_menuUIInputDialog;

    public void SetFirstButton_menuUIMessageDialog() => World.Ui.SelectFirst(firstButton_menuUIMessageDialog);

    public void SetFirstButton_menuUIInputDialog() => World.Ui.SelectFirst(firstButton_menuUIInputDialog);
}
