using System.Text;
using Raylib_cs;

namespace Vantrel.Desktop;

/// <summary>
/// Keyboard, mouse and gamepad. Each raylib poll discards the last one's events, so they are read after every poll and
/// collected for the world's next frame. Touches are read by <see cref="Fingers"/>.
/// </summary>
internal sealed class Devices : WindowPart
{
    private const int MOST_GAMEPADS = 4;

    /// <summary>Sticks at rest are never quite in the middle.</summary>
    private const float DEAD_ZONE = 0.2f;

    private static readonly Dictionary<KeyboardKey, KeyCode> Keys = MakeKeys();

    private static readonly (GamepadButton Button, KeyCode Key)[] GamepadButtons =
    [
        (GamepadButton.RightFaceDown, KeyCode.GamepadSouth), (GamepadButton.RightFaceRight, KeyCode.GamepadEast),
        (GamepadButton.RightFaceLeft, KeyCode.GamepadWest), (GamepadButton.RightFaceUp, KeyCode.GamepadNorth),
        (GamepadButton.LeftFaceUp, KeyCode.GamepadUp), (GamepadButton.LeftFaceDown, KeyCode.GamepadDown),
        (GamepadButton.LeftFaceLeft, KeyCode.GamepadLeft), (GamepadButton.LeftFaceRight, KeyCode.GamepadRight),
        (GamepadButton.LeftTrigger1, KeyCode.GamepadLeftShoulder),
        (GamepadButton.RightTrigger1, KeyCode.GamepadRightShoulder),
        (GamepadButton.LeftTrigger2, KeyCode.GamepadLeftTrigger), (GamepadButton.RightTrigger2, KeyCode.GamepadRightTrigger),
        (GamepadButton.LeftThumb, KeyCode.GamepadLeftStick), (GamepadButton.RightThumb, KeyCode.GamepadRightStick),
        (GamepadButton.MiddleLeft, KeyCode.GamepadSelect), (GamepadButton.MiddleRight, KeyCode.GamepadStart),
    ];

    private static readonly (MouseButton Button, KeyCode Key)[] MouseButtons =
    [
        (MouseButton.Left, KeyCode.Mouse0), (MouseButton.Right, KeyCode.Mouse1), (MouseButton.Middle, KeyCode.Mouse2),
    ];

    private readonly QuickClicks quickClicks = new();
    private readonly HashSet<KeyboardKey> heldKeys = [];
    private readonly HashSet<KeyCode> heldButtons = [];

    /// <summary>Held while another window had the focus; they count again once they have been let go.</summary>
    private readonly HashSet<KeyCode> foreignButtons = [];
    private bool isLocked;
    private bool hasJustLocked;

    public override void ReadDevices(World world)
    {
        var next = world.Input.Next;
        ReadKeys(next);
        ReadMouse(next, world);
        ReadGamepad(next);
    }

    /// <summary>Applies the cursor's lock and visibility.</summary>
    public override void Follow(World world)
    {
        var input = world.Input;
        if (input.IsCursorLocked != isLocked)
        {
            isLocked = hasJustLocked = input.IsCursorLocked;
            if (isLocked)
                Raylib.DisableCursor();
            else
                Raylib.EnableCursor();
        }
        bool isHidden =
            !input.IsCursorVisible || input.CursorTexture != null || input.IsCursorDrawn || !input.IsMousePointing;
        if (isLocked || Raylib.IsCursorHidden() == isHidden)
            return;
        if (isHidden)
            Raylib.HideCursor();
        else
            Raylib.ShowCursor();
    }

    public override void Dispose() => quickClicks.Dispose();

    private void ReadKeys(InputSnapshot next)
    {
        int typed = next.Typed.Length;
        // Only this queue has keys that were pressed and released between two polls.
        for (int pressed = Raylib.GetKeyPressed(); pressed != 0; pressed = Raylib.GetKeyPressed())
        {
            if (Keys.TryGetValue((KeyboardKey)pressed, out var key) && heldKeys.Add((KeyboardKey)pressed))
                next.WentDown.Add(key);
            // The letters come in a queue of their own; their keys tell which of them came first.
            if ((KeyboardKey)pressed == KeyboardKey.Backspace)
                next.TypedBeforeBackspace ??= typed;
            else if (IsLetter((KeyboardKey)pressed))
                typed++;
        }
        foreach (var key in heldKeys)
        {
            if (!Raylib.IsKeyDown(key))
            {
                heldKeys.Remove(key);
                next.WentUp.Add(Keys[key]);
            }
        }
        for (int letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            next.Typed += new Rune(letter);
    }

    private static bool IsLetter(KeyboardKey key) =>
        key is < KeyboardKey.Escape or (>= KeyboardKey.Kp0 and not KeyboardKey.KpEnter and <= KeyboardKey.KpEqual);

    private void ReadMouse(InputSnapshot next, World world)
    {
        // A click freezes the pointer position until the next frame, so that it hits what was under it.
        if (!isLocked && !next.WentDown.Exists(InputDevice.IsMouse) && !next.WentUp.Exists(InputDevice.IsMouse))
            next.Pointer = new Vector2(Raylib.GetMouseX(), world.ScreenPixels.Y - Raylib.GetMouseY()) / world.ScreenScale;
        foreach (var (button, key) in MouseButtons)
        {
            bool isDown = Raylib.IsMouseButtonDown(button);
            if (quickClicks.Find(button, isDown, wentDown: isDown && !heldButtons.Contains(key)))
            {
                next.WentDown.Add(key);
                next.WentUp.Add(key);
            }
            Note(next, key, isDown);
        }
        next.Wheel += Raylib.GetMouseWheelMove();
        var move = Raylib.GetMouseDelta();
        // Locking warps the cursor; that isn't mouse movement.
        if (!hasJustLocked)
            next.PointerMove += new Vector2(move.X, -move.Y) / world.ScreenScale;
        hasJustLocked = false;
    }

    private void ReadGamepad(InputSnapshot next)
    {
        int gamepad = 0;
        while (gamepad < MOST_GAMEPADS && !Raylib.IsGamepadAvailable(gamepad))
            gamepad++;
        next.HasGamepad = gamepad < MOST_GAMEPADS;
        // Unlike keys, it reaches every program, also while another game is played with it.
        bool isMeant = next.HasGamepad && Raylib.IsWindowFocused();
        foreach (var (button, key) in GamepadButtons)
        {
            bool isDown = next.HasGamepad && Raylib.IsGamepadButtonDown(gamepad, button);
            if (!isDown)
                foreignButtons.Remove(key);
            else if (!isMeant)
                foreignButtons.Add(key);
            Note(next, key, isDown && !foreignButtons.Contains(key));
        }
        next.LeftStick = isMeant ? ReadStick(gamepad, GamepadAxis.LeftX, GamepadAxis.LeftY) : default;
        next.RightStick = isMeant ? ReadStick(gamepad, GamepadAxis.RightX, GamepadAxis.RightY) : default;
    }

    private static Vector2 ReadStick(int gamepad, GamepadAxis x, GamepadAxis y)
    {
        var stick = new Vector2(Raylib.GetGamepadAxisMovement(gamepad, x), -Raylib.GetGamepadAxisMovement(gamepad, y));
        float length = stick.Length();
        return length < DEAD_ZONE ? default : stick / length * MathF.Min((length - DEAD_ZONE) / (1 - DEAD_ZONE), 1);
    }

    private void Note(InputSnapshot next, KeyCode key, bool isDown)
    {
        if (isDown && heldButtons.Add(key))
            next.WentDown.Add(key);
        else if (!isDown && heldButtons.Remove(key))
            next.WentUp.Add(key);
    }

    private static Dictionary<KeyboardKey, KeyCode> MakeKeys()
    {
        var keys = new Dictionary<KeyboardKey, KeyCode>
        {
            [KeyboardKey.Enter] = KeyCode.Return,
            [KeyboardKey.KpEnter] = KeyCode.Return,
            [KeyboardKey.Apostrophe] = KeyCode.Quote,
            [KeyboardKey.Equal] = KeyCode.Equals,
            [KeyboardKey.Grave] = KeyCode.Backquote,
        };
        for (int digit = 0; digit <= 9; digit++)
            keys[KeyboardKey.Zero + digit] = KeyCode.Digit0 + digit;
        foreach (var key in Enum.GetValues<KeyboardKey>())
        {
            if (!keys.ContainsKey(key) && key != KeyboardKey.Null && Enum.TryParse<KeyCode>(key.ToString(), out var code))
                keys.Add(key, code);
        }
        return keys;
    }
}
