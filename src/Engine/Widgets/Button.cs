namespace Vantrel.Engine.Widgets;

public sealed class Button : Selectable
{
    /// <summary>Invoking it is how code clicks, also while players can't.</summary>
    public ContentEvent onClick = new();
    public ContentEvent onHover = new();

    protected internal override void OnPointerClick(PointerEvent pointer)
    {
        if (Takes(pointer))
            onClick.Invoke();
    }
}
