namespace Vantrel.Engine.Widgets;

public sealed class Button : Selectable
{
    /// <summary>Code may invoke it even while the button isn't interactable.</summary>
    public ContentEvent onClick = new();
    public ContentEvent onHover = new();

    /// <summary>
    /// Return presses the default button and Escape the cancel button; of several, the front-most uncovered one.
    /// </summary>
    public bool isDefault;
    public bool isCancel;

    protected internal override void OnPointerClick(PointerEvent pointer)
    {
        if (Takes(pointer))
            onClick.Invoke();
    }
}
