namespace Vantrel.Game.UI;

/// <summary>Receives a dragged element that is released over it, unless another handler has accepted it already.</summary>
public abstract class UIDropHandler : Widget
{
    /// <summary>The drop area; this object's own rectangle when unset.</summary>
    public RectTransform? dropRect;

    public RectTransform DropRect => dropRect ??= Rect;

    protected sealed override void OnDrop(PointerEvent pointer)
    {
        if (DropRect.Contains(pointer.Position)
            && pointer.Dragged?.Get<UIDragHandler>() is { isDropped: false, CanDrag: true } drag)
            drag.isDropped = Take(drag);
    }

    /// <summary>Returns whether the drop is accepted; if not, the drag handler's default action applies.</summary>
    protected abstract bool Take(UIDragHandler drag);
}
