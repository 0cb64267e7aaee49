namespace Vantrel.Game.UI;

/// <summary>Takes what is dragged and let go over it, unless somebody else has it already.</summary>
public abstract class UIDropHandler : Widget
{
    /// <summary>Where it can be let go; this object's own area when unset.</summary>
    public RectTransform? dropRect;

    public RectTransform DropRect => dropRect ??= Rect;

    protected sealed override void OnDrop(PointerEvent pointer)
    {
        if (DropRect.Contains(pointer.Position)
            && pointer.Dragged?.Get<UIDragHandler>() is { isDropped: false, CanDrag: true } drag)
            drag.isDropped = Take(drag);
    }

    /// <summary>False leaves it to what happens to things that nobody takes.</summary>
    protected abstract bool Take(UIDragHandler drag);
}
