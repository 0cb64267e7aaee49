namespace Vantrel.Engine.Widgets;

public sealed class Button : Selectable
{
    /// <summary>Invoking it is how code clicks, also while players can't.</summary>
    public ContentEvent onClick = new();
    public ContentEvent onHover = new();

    /// <summary>Return presses it too, Escape if it <see cref="isCancel"/>: of several the front-most that nothing covers.</summary>
    public bool isDefault;
    public bool isCancel;

    protected internal override void OnPointerClick(PointerEvent pointer)
    {
        if (Takes(pointer))
            onClick.Invoke();
    }
}
