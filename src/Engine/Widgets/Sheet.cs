namespace Vantrel.Engine.Widgets;

/// <summary>What is seen of a root canvas and what of it can be hit, kept until something on it changes.</summary>
internal sealed class Sheet(Canvas canvas)
{
    private static readonly Rect Everywhere = new(-1e6f, -1e6f, 2e6f, 2e6f);

    private readonly List<DrawItem> items = [];
    private readonly List<DrawItem> targets = [];
    private bool isStale = true;

    /// <summary>Counts the changes that were drawn.</summary>
    public int Changes { get; private set; }

    /// <summary>Back to front.</summary>
    public List<DrawItem> Items
    {
        get
        {
            Refresh();
            return items;
        }
    }

    /// <summary>Back to front, seen or not.</summary>
    public List<DrawItem> Targets
    {
        get
        {
            Refresh();
            return targets;
        }
    }

    public void Change() => isStale = true;

    private void Refresh()
    {
        if (!isStale)
            return;
        isStale = false;
        Changes++;
        items.Clear();
        targets.Clear();
        // On the screen places count from its corner, in the scene from the canvas itself.
        var origin = canvas.kind == CanvasKind.World ? Vector2.Zero : Flat(canvas.Transform.Position);
        var scale = canvas.kind == CanvasKind.World ? Vector2.One : Flat(canvas.Transform.Scale);
        Show(canvas.SceneObject, new Sight(origin, scale, Everywhere, 1));
    }

    private static Vector2 Flat(Vector3 vector) => new(vector.X, vector.Y);

    /// <param name="sight">Where the object's pivot is, and what those above do to it.</param>
    private void Show(SceneObject shown, Sight sight)
    {
        if (!shown.IsActive || shown.IsForcedOff)
            return;
        var rect = shown.Transform.Rect ?? shown.Get<Widget>()?.Rect;
        if (rect != null)
        {
            var parts = rect.Parts;
            rect.ShowOn(this);
            if (parts.Canvas is { IsEnabled: false })
                return;
            var area = new Rect(
                sight.Origin.X - rect.pivot.X * rect.Size.X * sight.Scale.X,
                sight.Origin.Y - rect.pivot.Y * rect.Size.Y * sight.Scale.Y,
                rect.Size.X * sight.Scale.X,
                rect.Size.Y * sight.Scale.Y);
            if (parts.Opacity is { IsEnabled: true } opacity)
                sight.Alpha *= Math.Clamp(opacity.alpha, 0, 1);
            if (parts.Control is { interactable: false } control)
                sight.Alpha *= control.disabledColor.A;
            if (parts.Mask is { IsEnabled: true })
                sight.Clip = sight.Clip.Intersect(area);
            foreach (var graphic in parts.Graphics)
                Add(graphic, area, sight);
        }
        foreach (var child in shown.ChildList)
        {
            var place = child.Transform.LocalPosition;
            Show(child, sight with
            {
                Origin = sight.Origin + Flat(place) * sight.Scale,
                Scale = sight.Scale * Flat(child.Transform.LocalScale),
            });
        }
    }

    private void Add(Graphic graphic, Rect area, Sight sight)
    {
        if (!graphic.IsEnabled || sight.Clip.Intersect(area) is { Width: <= 0 } or { Height: <= 0 })
            return;
        var color = graphic.color * graphic.Tint;
        var item = new DrawItem(graphic, area, sight.Clip, color with { A = color.A * sight.Alpha }, sight.Scale.X);
        if (item.Color.A > 0)
            items.Add(item);
        if (graphic.pointerTarget)
            targets.Add(item);
    }

    private record struct Sight(Vector2 Origin, Vector2 Scale, Rect Clip, float Alpha);
}
