namespace Vantrel.Game.UI;

/// <summary>
/// A placeholder for a dragged element among its siblings; without it the drop would hit the neighbour that moved up.
/// The element is parented to the canvas meanwhile, so the placeholder also detects that its window closes. The element's
/// own drop handlers travel with it: a drop on the place that it left is accepted here, without effect.
/// </summary>
internal sealed class DragPlace : UIDropHandler
{
    private UIDragHandler? handler;

    public static DragPlace Keep(SceneObject element, UIDragHandler handler)
    {
        var rect = element.GetOrAdd<RectTransform>();
        var place = new SceneObject("DragPlace", element.Parent).Add<DragPlace>();
        place.handler = handler;
        var placeRect = place.SceneObject.GetOrAdd<RectTransform>();
        (placeRect.pivot, placeRect.sizeDelta) = (rect.pivot, rect.Size);
        place.Transform.LocalPosition = element.Transform.LocalPosition;
        place.SceneObject.Add<LayoutItem>().size = rect.Size;
        var target = place.SceneObject.Add<Image>();
        (target.color, target.pointerTarget) = (new Color(0, 0, 0, 0), true);
        place.SceneObject.SiblingIndex = element.SiblingIndex;
        return place;
    }

    public void Return(SceneObject element)
    {
        handler = null;
        if (!SceneObject.IsAlive())
        {
            if (element.IsAlive())
                World.Destroy(element);
            return;
        }
        if (element.IsAlive())
        {
            element.SetParent(SceneObject.Parent);
            element.SiblingIndex = SceneObject.SiblingIndex;
        }
        World.DestroyNow(SceneObject);
    }

    protected override bool Take(UIDragHandler drag) => drag == handler;

    protected override void OnDeactivated() => handler?.CutOff();
}
