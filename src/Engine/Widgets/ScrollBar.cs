namespace Vantrel.Engine.Widgets;

/// <summary>The track beside a <see cref="ScrollView"/>. The handle is hidden while all content fits.</summary>
public sealed class ScrollBar : Widget
{
    private const float SHORTEST_HANDLE = 24;

    private float lastPointer;

    /// <summary>Its child, which moves along it.</summary>
    [Authored] public RectTransform? handle { get; set; }
    [Authored] public ScrollView? view { get; set; }

    internal void Show(float position, float shown)
    {
        if (!handle.IsAlive())
            return;
        handle.SceneObject.SetActive(shown < 0.999f);
        float length = Math.Clamp(MathF.Max(shown, SHORTEST_HANDLE / MathF.Max(1, Rect.Size.Y)), 0, 1);
        float from = position * (1 - length);
        handle.anchorMin = new Vector2(0, from);
        handle.anchorMax = new Vector2(1, from + length);
    }

    protected internal override void OnPointerDown(PointerEvent pointer) => lastPointer = pointer.Position.Y;

    protected internal override void OnDrag(PointerEvent pointer)
    {
        float room = handle.IsAlive() ? Rect.Size.Y - handle.Size.Y : 0;
        if (room > 0 && view.IsAlive())
            view.vertical += (pointer.Position.Y - lastPointer) / room;
        lastPointer = pointer.Position.Y;
    }
}
