namespace Vantrel.Engine.Widgets;

/// <summary>A widget that is drawn.</summary>
public abstract class Graphic : Widget
{
    [Authored] public Color color { get; set => Draw(ref field, value); } = Color.White;

    /// <summary>
    /// Whether it takes pointer events. Leave it off for full-screen decoration, or the world can't be clicked.
    /// </summary>
    [Authored] public bool pointerTarget { get; set => Draw(ref field, value); }

    /// <summary>Set by a control to show that it is hovered, pressed and so on.</summary>
    internal Color Tint { get; set => Draw(ref field, value); } = Color.White;

    protected internal override void OnActivated() => Rect.Redraw();

    protected internal override void OnDeactivated() => Rect.Redraw();

    /// <summary>Sets a property and requests a redraw, unless the value is unchanged.</summary>
    private protected bool Draw<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return false;
        field = value;
        if (IsActivated)
            Rect.Redraw();
        return true;
    }
}
