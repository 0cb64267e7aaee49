namespace Vantrel.Engine.Widgets;

/// <summary>
/// Calls the hover hooks of scene objects whose collider is under the pointer. Casts one ray a frame, only while some
/// component overrides them; widgets block it.
/// </summary>
internal sealed class SceneHover(World world)
{
    /// <summary>Invisible helpers, such as detectors, lie on that layer.</summary>
    private const int SEEN_LAYERS = ~(1 << BuiltInLayers.IGNORE_RAYCAST);

    private readonly List<Component> listeners = [];
    private readonly RaycastHit2D[] flatHits = new RaycastHit2D[8];
    private SceneObject? hovered;

    public void Add(Component listener)
    {
        if (!listeners.Contains(listener))
            listeners.Add(listener);
    }

    /// <param name="isFree">No visible widget is under the pointer.</param>
    public void Follow(Vector2 pointer, bool isFree)
    {
        if (listeners.Count == 0)
            return;
        listeners.RemoveAll(static listener => !listener.IsActivated || listener.IsGone);
        var next = isFree && listeners.Count > 0 ? Find(pointer) : null;
        if (next == hovered)
            return;
        var before = hovered;
        hovered = next;
        Notify(before, static listener => listener.OnHoverEnd());
        Notify(next, static listener => listener.OnHoverBegin());
    }

    private SceneObject? Find(Vector2 pointer)
    {
        if (world.Rendering.MainCamera is not { } camera)
            return null;
        if (world.Physics.RaycastNearest(camera.ScreenPointToRay(pointer), camera.farClipPlane, out var hit, SEEN_LAYERS))
            return hit.Collider.SceneObject;
        if (!camera.orthographic)
            return null;
        var place = camera.ScreenToWorldPoint(new Vector3(pointer, 0));
        var point = new Vector2(place.X, place.Y);
        return world.Physics2D.Linecast(point, point, flatHits, SEEN_LAYERS) > 0 ? flatHits[0].Collider.SceneObject : null;
    }

    private static void Notify(SceneObject? target, Action<Component> call)
    {
        if (!target.IsAlive())
            return;
        foreach (var component in target.Components.ToArray())
        {
            if (!component.IsActivated)
                continue;
            try
            {
                call(component);
            }
            catch (Exception fault)
            {
                Log.Exception(component, fault);
            }
        }
    }
}
