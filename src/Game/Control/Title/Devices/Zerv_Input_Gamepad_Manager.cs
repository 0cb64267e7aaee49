namespace Vantrel.Game.Control;

/// <summary>F12 and F11 choose by hand whether hints for a gamepad or for the keyboard are shown.</summary>
public sealed class Zerv_Input_Gamepad_Manager : Component
{
    public List<SceneObject> gamepadObjects = [];
    public List<SceneObject> keyboardObjects = [];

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
        foreach (var shown in gamepadObjects)
            shown.SetActive(isGamepad);
        foreach (var shown in keyboardObjects)
            shown.SetActive(!isGamepad);
    }
}
