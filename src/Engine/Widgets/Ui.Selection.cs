namespace Vantrel.Engine.Widgets;

// The selected widget: by the pointer, by code or by a gamepad, which goes from widget to widget; and the one typed into.
public sealed partial class Ui
{
    private const float STICK_THRESHOLD = 0.6f;
    private const double FIRST_STEP = 0.4;
    private const double NEXT_STEP = 0.15;

    /// <summary>How much a step to the side counts against one straight ahead.</summary>
    private const float SIDEWAYS = 2;

    private readonly KeyRepeat keys;
    private string clipboard = "";
    private Vector2 stickDirection;
    private double stickDue;

    public Ui()
    {
        keys = new KeyRepeat(world);
        Scene = new SceneHover(world);
        ReadClipboard = () => clipboard;
        WriteClipboard = text => clipboard = text;
    }

    /// <summary>
    /// What code selects, gamepads and the Tab key go on from, but not from what a mouse click selected: the jump button would
    /// press the last button again.
    /// </summary>
    public SceneObject? Selected
    {
        get => field.IsAlive() ? field : null;
        set
        {
            field = value;
            Navigated = value;
        }
    }

    /// <summary>The field being typed into, wherever it lives. Game keys rest meanwhile.</summary>
    public InputField? EditedField { get; internal set; }

    /// <summary>The desktop's; without a window one of this world's own.</summary>
    public Func<string> ReadClipboard { get; set; }

    public Action<string> WriteClipboard { get; set; }

    internal DropDown? OpenDropDown { get; set; }

    /// <summary>What a gamepad or the Tab key stands on.</summary>
    internal SceneObject? Navigated
    {
        get => field.IsAlive() && field.ActiveInHierarchy ? field : null;
        private set
        {
            var before = field;
            field = value;
            if (before.IsAlive())
                before.Get<Selectable>()?.ShowState();
            value?.Get<Selectable>()?.ShowState();
        }
    }

    /// <summary>A press selects, and whoever was typed into or open elsewhere is left.</summary>
    internal void PressedAt(SceneObject? top)
    {
        if (EditedField != null && top?.GetInParents<InputField>() != EditedField)
            EditedField.EndEdit();
        if (OpenDropDown?.Holds(top) == false)
            OpenDropDown.Close();
        Selected = top?.GetInParents<Selectable>()?.SceneObject ?? PointerHandlers.Find(top, PointerHooks.OnPointerDown);
        Navigated = null;
    }

    private void Type(InputState input)
    {
        if (EditedField.IsAlive())
            EditedField.Edit(input, keys);
        else
            EditedField = null;
    }

    private void Navigate(InputState input)
    {
        var direction = Direction(input);
        if (Navigated is not { } from)
            return;
        if (direction != Vector2.Zero && FindNeighbour(from, direction) is { } next)
            Selected = next;
        else if (input.WentDown(KeyCode.GamepadSouth))
        {
            from.Get<InputField>()?.BeginEdit();
            Click(from);
        }
    }

    private static void Click(SceneObject widget) =>
        PointerHandlers.Send(widget, PointerHooks.OnPointerClick, new PointerEvent(MOUSE, KeyCode.Mouse0, Center(widget), null));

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

    /// <summary>Among all that can be seen and pressed.</summary>
    private SceneObject? FindNeighbour(SceneObject from, Vector2 direction)
    {
        SceneObject? best = null;
        float bestWay = float.PositiveInfinity;
        var start = Center(from);
        foreach (var canvas in ScreenCanvases)
        {
            foreach (var target in canvas.Sheet.Targets)
            {
                if (target.Graphic.SceneObject.GetInParents<Selectable>() is not { interactable: true } selectable
                    || selectable.SceneObject == from)
                    continue;
                var way = Center(selectable.SceneObject) - start;
                float ahead = Vector2.Dot(way, direction), aside = (way - ahead * direction).Length();
                if (ahead < 1 || ahead + aside * SIDEWAYS >= bestWay)
                    continue;
                bestWay = ahead + aside * SIDEWAYS;
                best = selectable.SceneObject;
            }
        }
        return best;
    }

    private static Vector2 Center(SceneObject widget)
    {
        var rect = widget.GetOrAdd<RectTransform>();
        var center = widget.Transform.ToWorld(new Vector3((new Vector2(0.5f) - rect.pivot) * rect.Size, 0));
        return new Vector2(center.X, center.Y);
    }
}
