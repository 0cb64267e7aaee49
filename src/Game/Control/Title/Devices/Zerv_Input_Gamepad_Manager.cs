namespace Vantrel.Game.Control;

/// <summary>
/// F12 and F11 choose by hand whether hints for a gamepad or for the keyboard are shown. The game's own screens follow the
/// device by themselves and leave F12 to the window's screenshots.
/// </summary>
public sealed class Zerv_Input_Gamepad_Manager : Component
{
    public SceneObject? gamepadObjects;
    public SceneObject? keyboardObjects;
    public bool gP_ON = true;

    public void EnableGamepad() => Show(isGamepad: true);

    public void DisableGamepad() => Show(isGamepad: false);

    protected override void OnFrame()
    {
        if (World.Input.WentDown(KeyCode.F12))
            EnableGamepad();
        if (World.Input.WentDown(KeyCode.F11))
            DisableGamepad();
    }

    private void Show(bool isGamepad)
    {
        gP_ON = isGamepad;
        gamepadObjects?.SetActive(isGamepad);
        keyboardObjects?.SetActive(!isGamepad);
    }
}
