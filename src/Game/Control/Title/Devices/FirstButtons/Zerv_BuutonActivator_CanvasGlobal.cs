namespace Vantrel.Game.Control;

/// <summary>Where a gamepad begins in the global dialogs. Their events call it.</summary>
public sealed class Zerv_BuutonActivator_CanvasGlobal : Component
{
    public SceneObject? firstButton_menuUIMessageDialog;
    public SceneObject? firstButton_menuUIInputDialog;

    public void SetFirstButton_menuUIMessageDialog() => World.Ui.SelectFirst(firstButton_menuUIMessageDialog);

    public void SetFirstButton_menuUIInputDialog() => World.Ui.SelectFirst(firstButton_menuUIInputDialog);
}
