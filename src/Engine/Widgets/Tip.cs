namespace Vantrel.Engine.Widgets;

/// <summary>A tooltip, shown while the pointer rests on its object or a finger is held there.</summary>
public sealed class Tip : Component
{
    private static readonly Vector2 Beside = new(14, -22);

    /// <summary>From the middle of a finger to the nearest edge of the tooltip, which it would cover.</summary>
    private const float CLEAR_OF_FINGER = 50;

    /// <summary>The tooltip's frame, with its pivot at the upper left; inactive while hidden.</summary>
    public SceneObject? shown;

    /// <summary>No tooltip is shown while this object is inactive, such as the icon of an empty slot.</summary>
    public SceneObject? about;

    /// <summary>
    /// Below the mouse pointer, or above it where the screen ends; above a finger, or beside it where the screen ends.
    /// </summary>
    internal void ShowAt(Vector2 pointer, bool isFinger)
    {
        if (!shown.IsAlive())
            return;
        if (about?.IsActive == false)
        {
            Hide();
            return;
        }
        if (!shown.IsActive && SceneObject.GetInParents<Canvas>() is { } canvas)
        {
            // Reparented to the root canvas, so that no mask or window covers it.
            shown.SetParent(canvas.RootCanvas.SceneObject);
            shown.SetActive(true);
            World.Ui.LayoutNow();
        }
        var (size, corner) = (shown.GetOrAdd<RectTransform>().Size, pointer + Beside);
        if (isFinger)
            corner = PlaceByFinger(pointer, size);
        else if (corner.Y < size.Y)
            corner.Y = pointer.Y + size.Y - Beside.Y / 2;
        corner.X = MathF.Max(0, MathF.Min(corner.X, World.ScreenSize.X - size.X));
        shown.Transform.Position = new Vector3(corner, 0);
    }

    internal void Hide()
    {
        if (!shown.IsAlive() || !shown.IsActive)
            return;
        shown.SetActive(false);
        shown.SetParent(SceneObject);
    }

    protected internal override void OnDeactivated() => Hide();

    private Vector2 PlaceByFinger(Vector2 finger, Vector2 size)
    {
        var screen = World.ScreenSize;
        float top = finger.Y + CLEAR_OF_FINGER + size.Y, right = finger.X + CLEAR_OF_FINGER;
        if (top <= screen.Y)
            return new Vector2(finger.X - size.X / 2, top);
        return new Vector2(right + size.X <= screen.X ? right : finger.X - CLEAR_OF_FINGER - size.X, screen.Y);
    }
}
