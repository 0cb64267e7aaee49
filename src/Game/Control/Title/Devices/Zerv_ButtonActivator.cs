namespace Vantrel.Game.Control;

/// <summary>Lets a window that opens say where a gamepad begins in it: <c>call="SetFirstButton" arg="#Close"</c>.</summary>
public sealed class Zerv_ButtonActivator : Component
{
    public void SetFirstButton(SceneObject button) => World.Ui.Selected = button;
}
