namespace Vantrel.Game.UI;

/// <summary>Shows of several prompts for the same thing those of the device in use.</summary>
public sealed class UIDevicePrompt : Component
{
    public List<SceneObject> keyboard = [];
    public List<SceneObject> gamepad = [];

    /// <summary>Shown instead of <see cref="gamepad"/> while it steers a window. Without any, those stay.</summary>
    public List<SceneObject> gamepadInWindow = [];

    /// <summary>Shown instead of <see cref="gamepad"/> while it moves the cursor. Without any, those stay.</summary>
    public List<SceneObject> gamepadPointing = [];

    /// <summary>Shown for as long as there are on-screen controls.</summary>
    public List<SceneObject> touch = [];

    private List<SceneObject>? shown;

    private List<SceneObject> Wanted
    {
        get
        {
            if (InputManager.useMobileInputOnNonMobile)
                return touch;
            if (World.Input.Device != DeviceKind.Gamepad)
                return keyboard;
            if (World.Input.IsStickPointing && gamepadPointing.Count > 0)
                return gamepadPointing;
            return World.Ui.IsNavigating && gamepadInWindow.Count > 0 ? gamepadInWindow : gamepad;
        }
    }

    protected override void OnActivated() => OnAfterFrame();

    protected override void OnAfterFrame()
    {
        if (shown == Wanted)
            return;
        shown = Wanted;
        foreach (var prompt in keyboard.Concat(gamepad).Concat(gamepadInWindow).Concat(gamepadPointing).Concat(touch))
            prompt.SetActive(shown.Contains(prompt));
    }
}
