namespace Vantrel.Engine.Widgets;

// The selected widget (by pointer, code or gamepad) and the edited field.
public sealed partial class Ui
{
    private readonly KeyRepeat keys;
    private string clipboard = "";

    public Ui()
    {
        keys = new KeyRepeat(world);
        (mouseGuard, tapGuard) = (new PressGuard(world, SAME_CLICK), new PressGuard(world, SAME_TAP));
        keyGuard = new PressGuard(world);
        Scene = new SceneHover(world);
        ReadClipboard = () => clipboard;
        WriteClipboard = text => clipboard = text;
    }

    /// <summary>
    /// Setting it also sets the gamepad and Tab focus. A mouse click doesn't, or the jump button would press the last
    /// clicked button again.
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

    /// <summary>The field being typed into, on any canvas. Game keys are ignored meanwhile.</summary>
    public InputField? EditedField { get; internal set; }

    /// <summary>The desktop's clipboard; without a window, one local to this world.</summary>
    public Func<string> ReadClipboard { get; set; }

    public Action<string> WriteClipboard { get; set; }

    internal DropDown? OpenDropDown { get; set; }

    /// <summary>The field that a finger or a gamepad has pressed, for the <see cref="ScreenKeyboard"/>.</summary>
    internal InputField? TypedOnScreen { get; set; }

    /// <summary>The control with gamepad or Tab focus.</summary>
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

    /// <summary>
    /// For what costs something without a further question, though its button stays: the second press of a double click
    /// does nothing.
    /// </summary>
    public void RefuseSecondPress()
    {
        foreach (var guard in (PressGuard[])[mouseGuard, tapGuard, keyGuard])
            guard.RefuseSecondPress();
    }

    /// <summary>
    /// Selects the pressed control, ends editing elsewhere and closes other drop-downs. The bare background of the edited
    /// field's own window isn't elsewhere.
    /// </summary>
    internal void PressedAt(SceneObject? top)
    {
        if (top?.GetInParents<ScreenKeyboard>() != null)
            return;
        TypedOnScreen = top?.GetInParents<InputField>();
        var pressed =
            top?.GetInParents<Selectable>()?.SceneObject ?? PointerHandlers.Find(top, PointerHooks.OnPointerDown);
        bool isBackground = pressed == null && top != null && EditedField is { } edited
            && WindowOf(top) == WindowOf(edited.SceneObject);
        if (TypedOnScreen != EditedField && !isBackground)
            EditedField?.EndEdit();
        if (OpenDropDown?.Holds(top) == false)
            OpenDropDown.Close();
        Selected = pressed;
        Navigated = null;
    }

    private void Type(InputState input)
    {
        if (EditedField.IsAlive())
            EditedField.Edit(input, keys);
        else
            EditedField = null;
    }

    private static void Click(SceneObject widget) =>
        PointerHandlers.Send(
            widget, PointerHooks.OnPointerClick, new PointerEvent(MOUSE, KeyCode.Mouse0, Center(widget), null));

    private static Vector2 Center(SceneObject widget)
    {
        var rect = widget.GetOrAdd<RectTransform>();
        var center = widget.Transform.ToWorld(new Vector3((new Vector2(0.5f) - rect.pivot) * rect.Size, 0));
        return new Vector2(center.X, center.Y);
    }
}
