namespace Vantrel.Game.UI;

/// <summary>
/// A placeholder for a dragged element among its siblings; without it the drop would hit the neighbour that moved up.
/// The element is parented to the canvas meanwhile, so the placeholder also detects that its window closes.
/// </summary>
internal sealed class DragPlace : Component
{
    private UIDragHandler? handler;

    public static DragPlace Keep(SceneObject element, UIDragHandler handler)
    {
        var size = element.GetOrAdd<RectTransform>().Size;
        var place = new SceneObject("DragPlace", element.Parent).Add<DragPlace>();
        place.handler = handler;
        place.SceneObject.Add<RectTransform>().sizeDelta = size;
        place.SceneObject.Add<LayoutItem>().size = size;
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

    protected override void OnDeactivated() => handler?.CutOff();
}
