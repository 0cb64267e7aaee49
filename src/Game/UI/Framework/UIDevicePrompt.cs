namespace Vantrel.Game.UI;

/// <summary>Shows the variant of a prompt that matches the input device in use.</summary>
public sealed class UIDevicePrompt : Component
{
    public List<SceneObject> keyboard = [];
    public List<SceneObject> gamepad = [];

    /// <summary>Replaces <see cref="gamepad"/>, unless empty, while the gamepad navigates a window.</summary>
    public List<SceneObject> gamepadInWindow = [];

    /// <summary>Replaces <see cref="gamepad"/>, unless empty, while the gamepad moves the cursor.</summary>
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
