namespace Vantrel.Game.Control;

/// <summary>
/// Reads buttons and axes by name: from the on-screen controls when those are in use, else from the key settings and the
/// devices.
/// </summary>
public static class InputManager
{
    /// <summary>Shows and reads the on-screen controls on a desktop too.</summary>
    public static bool useMobileInputOnNonMobile
    {
        get => Simulated.IsUsed;
        set => Simulated.IsUsed = value;
    }

    public static Vector3 MousePosition => new(World.Current.Input.Pointer, 0);

    private static SimulatedInput Simulated => World.Current.Get<SimulatedInput>();

    public static bool GetButton(string name) => Ask(
        name,
        static simulated => simulated.Pressed,
        static (input, key) => input.IsHeld(key),
        static (input, button) => input.IsHeld(button));

    public static bool GetButtonDown(string name) => Ask(
        name,
        static simulated => simulated.ButtonDown,
        static (input, key) => input.WentDown(key),
        static (input, button) => input.WentDown(button));

    public static bool GetButtonUp(string name) => Ask(
        name,
        static simulated => simulated.ButtonUp,
        static (input, key) => input.WentUp(key),
        static (input, button) => input.WentUp(button));

    /// <param name="raw">Without smoothing; of an on-screen control only the direction.</param>
    public static float GetAxis(string name, bool raw)
    {
        if (Simulated is not { IsUsed: true } simulated)
            return World.Current.Input.Axis(name, raw);
        float value = simulated.Axes.GetValueOrDefault(name);
        return raw ? Math.Sign(value) : value;
    }

    /// <summary>GetButtonDown reports it in the next frame, in whatever order writers and readers run.</summary>
    public static void SetButtonDown(string name) => Simulated.Get(name).Press();

    public static void SetButtonUp(string name) => Simulated.Get(name).Release();

    /// <summary>Stays until it is set again.</summary>
    public static void SetAxis(string name, float value) => Simulated.Axes[name] = value;

    public static void SetAxisPositive(string name) => SetAxis(name, 1);

    public static void SetAxisNegative(string name) => SetAxis(name, -1);

    public static void SetAxisZero(string name) => SetAxis(name, 0);

    public static bool HasInputSetting(string keyName) =>
        InputSettingManager.Singleton?.Settings.ContainsKey(keyName) ?? false;

    private static bool Ask(
        string name,
        Func<SimulateButton, bool> askSimulated,
        Func<InputState, KeyCode, bool> askKey,
        Func<InputState, string, bool> askButton)
    {
        if (Simulated is { IsUsed: true } simulated)
            return simulated.Find(name) is { } button && askSimulated(button);
        var input = World.Current.Input;
        if (InputSettingManager.Singleton?.Settings.GetValueOrDefault(name) is { } keys)
        {
            foreach (var key in keys)
            {
                if (askKey(input, key))
                    return true;
            }
        }
        return askButton(input, name);
    }

    /// <summary>What on-screen controls wrote.</summary>
    private sealed class SimulatedInput
    {
        private readonly Dictionary<string, SimulateButton> buttons = [];

        public bool IsUsed { get; set; }

        public Dictionary<string, float> Axes { get; } = [];

        public SimulateButton? Find(string name) => buttons.GetValueOrDefault(name);

        public SimulateButton Get(string name) => Find(name) ?? (buttons[name] = new SimulateButton());
    }

    private sealed class SimulateButton
    {
        /// <summary>Before any frame.</summary>
        private const int NEVER = -5;

        private int lastPressedFrame = NEVER;
        private int releasedFrame = NEVER;

        public bool Pressed { get; private set; }

        public bool ButtonDown => lastPressedFrame == World.Current.FrameCount - 1;

        public bool ButtonUp => releasedFrame == World.Current.FrameCount - 1;

        /// <summary>A finger that stays down calls this every frame, which is still one press.</summary>
        public void Press()
        {
            if (Pressed)
                return;
            Pressed = true;
            lastPressedFrame = World.Current.FrameCount;
        }

        public void Release()
        {
            Pressed = false;
            releasedFrame = World.Current.FrameCount;
        }
    }
}
