namespace Vantrel.Engine.Widgets;

/// <summary>The base of controls that can be selected and pressed.</summary>
public abstract class Selectable : Widget
{
    [Authored]
    public bool interactable
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    } = true;

    /// <summary>The graphic that is tinted with the state colours.</summary>
    [Authored] public Graphic? tinted { get; set; }
    [Authored] public Color hoveredColor { get; set; } = Color.White;
    [Authored] public Color pressedColor { get; set; } = Color.White;

    /// <summary>While it is edited or has gamepad or Tab focus, but not after a mouse click.</summary>
    [Authored] public Color selectedColor { get; set; } = Color.White;

    /// <summary>Its alpha applies to the control's children too.</summary>
    [Authored] public Color disabledColor { get; set; } = new(1, 1, 1, 0.5f);

    /// <summary>Seen only while it is hovered, pressed or selected.</summary>
    [Authored] public Graphic? highlight { get; set; }

    /// <summary>False until creation, so that values set while content loads raise no events.</summary>
    private protected bool IsReady { get; private set; }

    internal bool IsHovered { get; set => SetState(ref field, value); }
    internal bool IsPressed { get; set => SetState(ref field, value); }

    private protected virtual bool IsMarked => World.Ui.Navigated == SceneObject;

    internal void ShowState()
    {
        if (!IsActivated)
            return;
        Rect.Redraw();
        bool isMarked = IsMarked;
        if (tinted.IsAlive())
            tinted.Tint = !interactable ? disabledColor with { A = 1 }
                : IsPressed ? pressedColor
                : IsHovered ? hoveredColor
                : isMarked ? selectedColor
                : Color.White;
        if (highlight.IsAlive())
            highlight.Tint = Color.White with { A = interactable && (IsHovered || IsPressed || isMarked) ? 1 : 0 };
    }

    /// <summary>Whether it accepts this event: interactable, and the left button or a touch.</summary>
    private protected bool Takes(PointerEvent pointer) => interactable && pointer.Button == KeyCode.Mouse0;

    protected internal override void OnCreate() => IsReady = true;

    protected internal override void OnActivated() => ShowState();

    protected internal override void OnDeactivated() => IsHovered = IsPressed = false;

    private void SetState(ref bool field, bool value)
    {
        if (field == value)
            return;
        field = value;
        ShowState();
    }
}
