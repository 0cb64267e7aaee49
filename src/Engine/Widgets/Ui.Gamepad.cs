namespace Vantrel.Engine.Widgets;

// A gamepad goes from control to control with its left stick or D-pad, presses with its south button and leaves with its
// east one. While it stands on a control, the game hears of none of these.
public sealed partial class Ui
{
    private const float STICK_THRESHOLD = 0.6f;
    private const double FIRST_STEP = 0.4;
    private const double NEXT_STEP = 0.15;

    /// <summary>How much a gap to the side counts against a way straight ahead.</summary>
    private const float SIDEWAYS = 3;

    /// <summary>Pixels that it costs to leave the list or window in which the gamepad stands.</summary>
    private const float LEAVING = 120;

    /// <summary>Of a slider, from end to end.</summary>
    private const int SLIDER_STEPS = 20;

    private static readonly KeyCode[] NavigationKeys =
    [
        KeyCode.GamepadUp, KeyCode.GamepadDown, KeyCode.GamepadLeft, KeyCode.GamepadRight,
        KeyCode.GamepadSouth, KeyCode.GamepadEast,
    ];

    private readonly List<Selectable> controls = [];
    private SceneObject? firstButton;
    private Vector2 stickDirection;
    private double stickDue;
    private bool wasGamepad;

    /// <summary>A gamepad stands on a control.</summary>
    public bool IsNavigating => world.Input is { Device: DeviceKind.Gamepad, IsStickPointing: false } && Navigated != null;

    /// <summary>The open ones, the newest last.</summary>
    internal List<NavigationGroup> Windows { get; } = [];

    /// <summary>
    /// Says where a gamepad goes next: to this control, or to the first one below this object. Players at mouse and keys
    /// notice nothing of it, or Return and Tab would mean that control.
    /// </summary>
    public void SelectFirst(SceneObject? button) => (Selected, firstButton) = (null, button);

    private void Navigate(InputState input)
    {
        var direction = Direction(input);
        bool isGamepad = input.Device == DeviceKind.Gamepad;
        if (wasGamepad && !isGamepad)
            Navigated = null;
        wasGamepad = isGamepad;
        if (!isGamepad || input.IsStickPointing)
            return;
        var before = Navigated;
        var control = FindPlace();
        StandOn(control);
        if (control == null)
            return;
        // The player hasn't seen a new place yet, so the press that led there does nothing more.
        if (control.SceneObject == before)
            Steer(control, direction, input);
        foreach (var key in NavigationKeys)
            input.Use(key);
        input.UseLeftStick();
    }

    private void Steer(Selectable control, Vector2 direction, InputState input)
    {
        if (input.WentDown(KeyCode.GamepadSouth))
        {
            (control as InputField)?.BeginEdit();
            TypedOnScreen = control as InputField ?? TypedOnScreen;
            Click(control.SceneObject);
        }
        else if (input.WentDown(KeyCode.GamepadEast))
            Leave();
        else if (control is Slider slider && direction.X != 0)
            slider.value += direction.X * (slider.max - slider.min) / SLIDER_STEPS;
        else if (direction == Vector2.Zero)
            return;
        else if (FindNeighbour(control, direction) is { } next)
            StandOn(next);
        else
            WindowOf(control)?.SceneObject.GetInChildren<ScrollView>()?.OnWheel(direction.Y);
    }

    private void Leave()
    {
        if (OpenDropDown != null)
            OpenDropDown.Close();
        else if (FindButton(static button => button.isCancel) is { } cancel)
            Click(cancel);
        else
        {
            EditedField?.EndEdit();
            Selected = null;
        }
    }

    private void StandOn(Selectable? control)
    {
        if (control?.SceneObject == Navigated)
            return;
        Selected = control?.SceneObject;
        if (control == null)
            return;
        WindowOf(control)?.Last = control;
        control.SceneObject.GetInParents<ScrollView>()?.Reveal(Center(control.SceneObject), control.Rect.Size);
    }

    /// <summary>
    /// The first button that was asked for, a window that has opened, where it stands, or the newest window left.
    /// </summary>
    private Selectable? FindPlace()
    {
        // A window that has opened in this frame has all its rows in one place.
        if (firstButton != null || Windows.Exists(static window => window.IsNew))
            LayoutNow();
        var entered = (firstButton.IsAlive() ? FirstIn(firstButton) : null) ?? EnterWindow(onlyNew: true);
        firstButton = null;
        if (entered == null)
            return Navigated?.Get<Selectable>() is { } present && CanReach(present) ? present : EnterWindow(onlyNew: false);
        foreach (var window in Windows)
            window.IsNew = false;
        return entered;
    }

    private Selectable? EnterWindow(bool onlyNew)
    {
        for (int i = Windows.Count - 1; i >= 0; i--)
        {
            var window = Windows[i];
            if ((window.IsNew || !onlyNew)
                && (CanReach(window.Last) ? window.Last : FirstIn(window.SceneObject)) is { } entry)
                return entry;
        }
        return null;
    }

    /// <summary>The default button, else the first control that doesn't close the window, else the one that does.</summary>
    private Selectable? FirstIn(SceneObject holder)
    {
        if (!holder.ActiveInHierarchy)
            return null;
        Selectable? first = null;
        controls.Clear();
        holder.GetAllInChildren(controls);
        foreach (var control in controls)
        {
            bool isBetter =
                first is null or Button { isCancel: true, isDefault: false } || control is Button { isDefault: true };
            if (isBetter && CanReach(control))
                first = control;
        }
        return first;
    }

    /// <summary>Nothing covers it. In a list it may be scrolled out of sight, as long as nothing covers the list.</summary>
    private bool CanReach(Selectable? control)
    {
        if (!control.IsAlive() || control is not { IsActivated: true, interactable: true })
            return false;
        var place = Center(control.SceneObject);
        if (control.SceneObject.GetInParents<ScrollView>() is { } list && !list.Shows(place))
            return TopAt(Center(list.SceneObject))?.GetInParents<ScrollView>() == list;
        return IsFree(control);
    }

    /// <summary>
    /// From a window only to windows: the bars of the screen behind them are entered by <see cref="SelectFirst"/>.
    /// </summary>
    private Selectable? FindNeighbour(Selectable from, Vector2 direction)
    {
        var (window, list) = (WindowOf(from), from.SceneObject.GetInParents<ScrollView>());
        (Selectable? Control, float Way) best = (null, float.PositiveInfinity);
        foreach (var canvas in ScreenCanvases)
        {
            foreach (var control in canvas.SceneObject.GetAllInChildren<Selectable>())
            {
                var (otherWindow, otherList) = (WindowOf(control), control.SceneObject.GetInParents<ScrollView>());
                if (window != null && otherWindow == null
                    || otherList != list && otherList?.Shows(Center(control.SceneObject)) == false)
                    continue;
                float way =
                    WayBetween(from, control, direction) + (otherWindow == window && otherList == list ? 0 : LEAVING);
                if (way < best.Way && CanReach(control))
                    best = (control, way);
            }
        }
        return best.Control;
    }

    /// <summary>Infinite for what doesn't lie in that direction.</summary>
    private static float WayBetween(Selectable from, Selectable to, Vector2 direction)
    {
        var (along, across) = (Vector2.Abs(direction), Vector2.One - Vector2.Abs(direction));
        var way = Center(to.SceneObject) - Center(from.SceneObject);
        var gap = Vector2.Max(Vector2.Abs(way) - (from.Rect.Size + to.Rect.Size) / 2, Vector2.Zero);
        if (Vector2.Dot(way, direction) <= Vector2.Dot(Vector2.Min(from.Rect.Size, to.Rect.Size), along) / 2)
            return float.PositiveInfinity;
        // The distance of the middles decides between those that are equally near.
        return Vector2.Dot(gap, along + across * SIDEWAYS) + way.Length() / 10;
    }

    private static NavigationGroup? WindowOf(Selectable control) => control.SceneObject.GetInParents<NavigationGroup>();

    /// <summary>A stick that is held goes on step by step.</summary>
    private Vector2 Direction(InputState input)
    {
        if (input.WentDown(KeyCode.GamepadUp))
            return Vector2.UnitY;
        if (input.WentDown(KeyCode.GamepadDown))
            return -Vector2.UnitY;
        if (input.WentDown(KeyCode.GamepadLeft))
            return -Vector2.UnitX;
        if (input.WentDown(KeyCode.GamepadRight))
            return Vector2.UnitX;

        var stick = input.LeftStick;
        var held = stick.Length() < STICK_THRESHOLD ? Vector2.Zero
            : MathF.Abs(stick.X) > MathF.Abs(stick.Y) ? new Vector2(MathF.Sign(stick.X), 0)
            : new Vector2(0, MathF.Sign(stick.Y));
        bool isNew = held != stickDirection;
        if (held == Vector2.Zero || (!isNew && world.RealTime < stickDue))
        {
            stickDirection = held;
            return Vector2.Zero;
        }
        stickDirection = held;
        stickDue = world.RealTime + (isNew ? FIRST_STEP : NEXT_STEP);
        return held;
    }
}
