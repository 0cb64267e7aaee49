namespace Vantrel.Game.Control;

/// <summary>For trying out layouts: shows a panel when it is told that a gamepad is in use.</summary>
public sealed class Zerv_HUD_InputIcon_Changer : Component
{
    public SceneObject? panelTest;

    public void GamepadActive()
    {
        Log.Info(this, "GAMEPAAAAAAAAAAAAAAAAAAAD ON!");
        panelTest?.SetActive(true);
    }
}
