namespace Vantrel.Engine.Widgets;

// Gamepad navigation: the left stick or D-pad moves the focus, the south button presses and the east button cancels. While
// a control has the focus these inputs are consumed and don't reach the game.
public sealed partial class Ui
{
    private const float STICK_THRESHOLD = 0.6f;
    private const double FIRST_STEP = 0.4;
    private const double NEXT_STEP = 0.15;

    /// <summary>The weight of sideways distance, relative to distance straight ahead.</summary>
    private const float SIDEWAYS = 3;

    /// <summary>The extra cost, in pixels, of leaving the focused list or window.</summary>
    private const float LEAVING = 120;

    /// <summary>Steps from one end of a slider to the other.</summary>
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

    /// <summary>A control has gamepad focus.</summary>
    public bool IsNavigating => world.Input is { Device: DeviceKind.Gamepad, IsStickPointing: false } && Navigated != null;

    /// <summary>The open ones, the newest last.</summary>
    internal List<NavigationGroup> Windows { get; } = [];

    /// <summary>
    /// Sets the next gamepad focus: this control, or the first one below this object. It has no effect on mouse and
    /// keyboard, or Return and Tab would act on that control.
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
        var control = FindFocus();
        Focus(control);
        if (input.WentDown(KeyCode.GamepadSouth) && !keyGuard.TryPressKey(control?.SceneObject))
            input.Use(KeyCode.GamepadSouth);
        if (control == null)
            return;
        // The press that moved the focus to a new window does nothing else: the player hasn't seen it yet.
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
        {
            Focus(next);
            keyGuard.Follow(Center(next.SceneObject), next.SceneObject);
        }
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

    private void Focus(Selectable? control)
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
    /// The control to focus: the requested first button, else a newly opened window, the current control, or the newest
    /// remaining window.
    /// </summary>
    private Selectable? FindFocus()
    {
        // A window opened in this frame isn't laid out yet: its rows still overlap.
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
    /// From a window the focus moves only to windows; the bars behind them are entered by <see cref="SelectFirst"/>.
    /// </summary>
    private Selectable? FindNeighbour(Selectable from, Vector2 direction)
    {
        var (window, list) = (WindowOf(from), from.SceneObject.GetInParents<ScrollView>());
        (Selectable? Control, float Cost) best = (null, float.PositiveInfinity);
        foreach (var canvas in ScreenCanvases)
        {
            foreach (var control in canvas.SceneObject.GetAllInChildren<Selectable>())
            {
                var (otherWindow, otherList) = (WindowOf(control), control.SceneObject.GetInParents<ScrollView>());
                if (window != null && otherWindow == null
                    || otherList != list && otherList?.Shows(Center(control.SceneObject)) == false)
                    continue;
                float cost =
                    CostBetween(from, control, direction) + (otherWindow == window && otherList == list ? 0 : LEAVING);
                if (cost < best.Cost && CanReach(control))
                    best = (control, cost);
            }
        }
        return best.Control;
    }

    /// <summary>Infinite for a control that doesn't lie in that direction.</summary>
    private static float CostBetween(Selectable from, Selectable to, Vector2 direction)
    {
        var (along, across) = (Vector2.Abs(direction), Vector2.One - Vector2.Abs(direction));
        var offset = Center(to.SceneObject) - Center(from.SceneObject);
        var gap = Vector2.Max(Vector2.Abs(offset) - (from.Rect.Size + to.Rect.Size) / 2, Vector2.Zero);
        if (Vector2.Dot(offset, direction) <= Vector2.Dot(Vector2.Min(from.Rect.Size, to.Rect.Size), along) / 2)
            return float.PositiveInfinity;
        // The distance between the centres breaks ties.
        return Vector2.Dot(gap, along + across * SIDEWAYS) + offset.Length() / 10;
    }

    private static NavigationGroup? WindowOf(Selectable control) => control.SceneObject.GetInParents<NavigationGroup>();

    /// <summary>A held stick auto-repeats.</summary>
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
