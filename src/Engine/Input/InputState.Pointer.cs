namespace Vantrel.Engine.Input;

// One pointer, moved by whatever was used last: the mouse, the newest finger, or the right stick of a gamepad.
public sealed partial class InputState
{
    /// <summary>Pixels a second at full tilt.</summary>
    private const float STICK_POINTER_SPEED = 900;

    private readonly List<Touch> touches = [];
    private int? pointingFinger;
    private Vector2 mousePlace;
    private bool wantsStickPointer;

    /// <summary>
    /// In pixels from the bottom left. A gamepad that doesn't point leaves it in the middle of the screen.
    /// </summary>
    public Vector2 Pointer { get; private set; }

    /// <summary>This frame's movement, up positive.</summary>
    public Vector2 PointerMove { get; private set; }

    /// <summary>Rolling forward is positive.</summary>
    public float Wheel { get; private set; }

    /// <summary>All fingers on the screen, the oldest first. The newest also acts as the left mouse button.</summary>
    public IReadOnlyList<Touch> Touches => touches;

    /// <summary>False from the use of a gamepad or a finger until the mouse moves or a key is pressed.</summary>
    public bool IsMousePointing { get; private set; } = true;

    /// <summary>Nobody sits at the mouse, as when a picture is taken: the game draws no cursor for it.</summary>
    public bool IsMouseUnattended { get; set; }

    /// <summary>
    /// The right stick moves the pointer, unless it is locked, and the south button is the left mouse button.
    /// </summary>
    public bool IsStickPointing { get; private set; }

    /// <summary>Lets a gamepad point in the next frame. Call it every frame for as long as that is wanted.</summary>
    public void PointWithStick() => wantsStickPointer = true;

    /// <summary>
    /// A touch begins, moves and ends in separate frames, so a short tap is held for one frame. Events that must wait stay
    /// in the snapshot.
    /// </summary>
    private void TakeTouches()
    {
        touches.RemoveAll(static touch => touch.Phase == TouchPhase.Ended);
        for (int i = 0; i < touches.Count; i++)
            touches[i] = touches[i] with { Phase = TouchPhase.Stationary, Move = Vector2.Zero };
        int taken = 0;
        while (taken < Next.Touches.Count && TryTake(Next.Touches[taken]))
            taken++;
        Next.Touches.RemoveRange(0, taken);
    }

    private bool TryTake(Touch incoming)
    {
        for (int i = 0; i < touches.Count; i++)
        {
            var known = touches[i];
            if (known.FingerId != incoming.FingerId)
                continue;
            if (known.Phase != TouchPhase.Stationary
                && (known.Phase, incoming.Phase) != (TouchPhase.Moved, TouchPhase.Moved))
                return false;
            touches[i] = incoming with { Move = known.Move + incoming.Position - known.Position };
            return true;
        }
        if (incoming.Phase == TouchPhase.Began)
            touches.Add(incoming);
        return true;
    }

    private void TakePointer(World world, bool isGamepadUsed)
    {
        bool hasMouseMoved = Next.Pointer != mousePlace || Next.PointerMove != Vector2.Zero || Next.Wheel != 0;
        mousePlace = Next.Pointer;
        bool isMouseUsed = Device == DeviceKind.Keyboard || hasMouseMoved && player.Mouse.IsEnabled;
        IsMousePointing = touches.Count == 0 && (isMouseUsed || IsMousePointing && !isGamepadUsed);
        (Wheel, PointerMove) = (0, Vector2.Zero);
        if (IsMousePointing && player.Mouse.IsEnabled)
            (Pointer, PointerMove, Wheel) = (Next.Pointer, Next.PointerMove, Next.Wheel);
        foreach (var touch in touches)
            Point(touch);
        PointByStick(world);
    }

    private void Point(Touch touch)
    {
        // An older one often rests on a stick, and the world is tapped meanwhile.
        if (touch.Phase == TouchPhase.Began)
        {
            pointingFinger = touch.FingerId;
            wentDown[(int)KeyCode.Mouse0] = true;
        }
        if (touch.FingerId != pointingFinger)
            return;
        (Pointer, PointerMove) = (touch.Position, touch.Move);
        if (touch.Phase == TouchPhase.Ended)
        {
            pointingFinger = null;
            wentUp[(int)KeyCode.Mouse0] = held[(int)KeyCode.Mouse0] || wentDown[(int)KeyCode.Mouse0];
        }
    }

    private void PointByStick(World world)
    {
        bool wasPointing = IsStickPointing, isGamepad = Device == DeviceKind.Gamepad && !IsMousePointing;
        (IsStickPointing, wantsStickPointer) = (isGamepad && wantsStickPointer, false);
        if (wasPointing && IsHeld(KeyCode.Mouse0) && (!IsStickPointing || Next.WentUp.Contains(KeyCode.GamepadSouth)))
            wentUp[(int)KeyCode.Mouse0] = true;
        if (!IsStickPointing)
        {
            // One frame later, so that a press ends where it was.
            if (isGamepad && !wasPointing)
                Pointer = world.ScreenSize / 2;
            return;
        }
        if (WentDown(KeyCode.GamepadSouth))
        {
            (wentDown[(int)KeyCode.Mouse0], wentUp[(int)KeyCode.Mouse0]) = (true, WentUp(KeyCode.GamepadSouth));
            Use(KeyCode.GamepadSouth);
        }
        if (IsCursorLocked)
            return;
        var step = RightStick * RightStick.Length() * STICK_POINTER_SPEED * world.RealDelta;
        Pointer = Vector2.Clamp(Pointer + step, Vector2.Zero, world.ScreenSize - Vector2.One);
        RightStick = Vector2.Zero;
    }
}
