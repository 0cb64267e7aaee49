namespace Vantrel.Engine.Widgets;

/// <summary>Says what something is while the pointer rests on it.</summary>
public sealed class Tip : Component
{
    private static readonly Vector2 Beside = new(14, -22);

    /// <summary>A frame with texts that hangs from its upper left corner; inactive until then.</summary>
    public SceneObject? shown;

    /// <summary>Without it there is nothing to say, such as the picture of what lies in a slot.</summary>
    public SceneObject? about;

    /// <summary>Below the pointer, or above it where the screen ends.</summary>
    internal void ShowAt(Vector2 pointer)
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
            // Over all else, whatever masks and windows there are.
            shown.SetParent(canvas.RootCanvas.SceneObject);
            shown.SetActive(true);
            World.Ui.LayoutNow();
        }
        var (size, corner) = (shown.GetOrAdd<RectTransform>().Size, pointer + Beside);
        if (corner.Y < size.Y)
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
}
