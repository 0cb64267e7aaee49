namespace Vantrel.Game.Control;

/// <summary>
/// Distinguishes a tap from a hold. After a hold nothing more is reported, not even the release: the shooter relies on that
/// to give one key two actions.
/// </summary>
public sealed class InputStateManager
{
    private readonly Func<InputState, bool> wentDown;
    private readonly Func<InputState, bool> wentUp;
    private readonly Func<InputState, bool> isHeld;
    private readonly float holdDuration;
    private bool isJustPressed;
    private bool isHolding;
    private bool isHolded;
    private float holdTime;
    private float lastDeltaTime;

    /// <param name="holdDuration">Seconds until a press counts as a hold.</param>
    public InputStateManager(string buttonName, float holdDuration = 1)
    {
        this.holdDuration = holdDuration;
        wentDown = _ => InputManager.GetButtonDown(buttonName);
        wentUp = _ => InputManager.GetButtonUp(buttonName);
        isHeld = _ => InputManager.GetButton(buttonName);
    }

    /// <summary>Of a key or a mouse button.</summary>
    public InputStateManager(KeyCode keyCode, float holdDuration = 1)
    {
        this.holdDuration = holdDuration;
        wentDown = input => input.WentDown(keyCode);
        wentUp = input => input.WentUp(keyCode);
        isHeld = input => input.IsHeld(keyCode);
    }

    public bool IsPress { get; private set; }

    public bool IsRelease { get; private set; }

    /// <summary>Down since an earlier frame.</summary>
    public bool IsPressed { get; private set; }

    /// <summary>In one frame only.</summary>
    public bool IsHold { get; private set; }

    /// <summary>Call at the start of the owner's frame update.</summary>
    public void OnUpdate(float deltaTime)
    {
        lastDeltaTime = deltaTime;
        var input = World.Current.Input;
        bool wasJustPressed = isJustPressed;
        IsPress = isJustPressed = wentDown(input);
        // A quick tap ends in the frame in which it began, and would else have no release.
        IsRelease = !IsPress && (wentUp(input) || wasJustPressed && !isHeld(input));
        IsPressed = !IsPress && !IsRelease && isHeld(input);
        isHolding = IsPress || IsPressed;
        IsHold = false;
        if (holdTime < holdDuration)
            return;
        IsPress = IsRelease = IsPressed = false;
        IsHold = !isHolded;
        isHolded = true;
    }

    /// <summary>Call after all frame updates.</summary>
    public void OnAfterFrameUpdate()
    {
        if (isHolding)
            holdTime += lastDeltaTime;
        else
            (holdTime, isHolded) = (0, false);
    }
}
