namespace Vantrel.Engine.Input;

/// <summary>
/// Queries input by <see cref="InputAction"/> and device, as an alternative to named buttons and axes. Never bind a key in
/// both systems for the same use.
/// </summary>
public sealed class InputPlayer
{
    private readonly InputState state;
    private readonly InputDevice gamepad;

    internal InputPlayer(InputState state)
    {
        this.state = state;
        gamepad = new InputDevice(state, KeyCode.GamepadSouth, KeyCode.GamepadStart);
        Keyboard = new InputDevice(state, KeyCode.A, KeyCode.Backquote);
        Mouse = new InputDevice(state, KeyCode.Mouse0, KeyCode.Mouse2);
    }

    /// <summary>Null while no gamepad is connected.</summary>
    public InputDevice? Gamepad => state.HasGamepad ? gamepad : null;

    public InputDevice Keyboard { get; }

    public InputDevice Mouse { get; }

    public bool IsHeld(string action) => state.Find(action) is { } found && state.IsHeld(found);

    public bool WentDown(string action) => state.Find(action) is { } found && state.WentDown(found);

    public float Axis(string action) => state.Find(action) is { } found ? state.Read(found.source) : 0;

    /// <summary>Runs before widgets consume keys, so a device that navigates a menu counts as in use.</summary>
    internal void Take()
    {
        gamepad.Take();
        Keyboard.Take();
        Mouse.Take();
    }
}

public sealed class InputDevice
{
    private readonly InputState state;
    private readonly KeyCode first;
    private readonly KeyCode last;

    internal InputDevice(InputState state, KeyCode first, KeyCode last)
    {
        (this.state, this.first, this.last) = (state, first, last);
    }

    /// <summary>A switched-off mouse moves no cursor and presses nothing.</summary>
    public bool IsEnabled { get; set; } = true;

    public bool AnyWentDown { get; private set; }

    /// <summary>Went down or up.</summary>
    public bool AnyChanged { get; private set; }

    public static bool IsMouse(KeyCode key) => key is >= KeyCode.Mouse0 and <= KeyCode.Mouse2;

    internal void Take() =>
        (AnyWentDown, AnyChanged) = (state.Any(first, last, includeUp: false), state.Any(first, last, includeUp: true));
}
