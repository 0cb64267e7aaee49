namespace Vantrel.Engine.Widgets;

/// <summary>The cached draw list and hit targets of a root canvas, rebuilt when something on it changes.</summary>
internal sealed class Sheet(Canvas canvas)
{
    private static readonly Rect Everywhere = new(-1e6f, -1e6f, 2e6f, 2e6f);

    private readonly List<DrawItem> items = [];
    private readonly List<DrawItem> targets = [];
    private bool isStale = true;

    /// <summary>Counts the rebuilds.</summary>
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

    /// <summary>Back to front, transparent ones included.</summary>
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
        // Positions are relative to the screen's corner, or to the canvas itself for a world canvas.
        var origin = canvas.kind == CanvasKind.World ? Vector2.Zero : Flat(canvas.Transform.Position);
        var scale = canvas.kind == CanvasKind.World ? Vector2.One : Flat(canvas.Transform.Scale);
        Show(canvas.SceneObject, new DrawState(origin, scale, Everywhere, 1));
    }

    private static Vector2 Flat(Vector3 vector) => new(vector.X, vector.Y);

    /// <param name="state">The object's pivot position and the scale, clip and alpha that it inherits.</param>
    private void Show(SceneObject shown, DrawState state)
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
                state.Origin.X - rect.pivot.X * rect.Size.X * state.Scale.X,
                state.Origin.Y - rect.pivot.Y * rect.Size.Y * state.Scale.Y,
                rect.Size.X * state.Scale.X,
                rect.Size.Y * state.Scale.Y);
            if (parts.Opacity is { IsEnabled: true } opacity)
                state.Alpha *= Math.Clamp(opacity.alpha, 0, 1);
            if (parts.Control is { interactable: false } control)
                state.Alpha *= control.disabledColor.A;
            if (parts.Mask is { IsEnabled: true })
                state.Clip = state.Clip.Intersect(area);
            foreach (var graphic in parts.Graphics)
                Add(graphic, area, state);
        }
        foreach (var child in shown.ChildList)
        {
            var place = child.Transform.LocalPosition;
            Show(child, state with
            {
                Origin = state.Origin + Flat(place) * state.Scale,
                Scale = state.Scale * Flat(child.Transform.LocalScale),
            });
        }
    }

    private void Add(Graphic graphic, Rect area, DrawState state)
    {
        // A line that is longer than its rectangle may reach into view when the rectangle itself has scrolled out.
        var reach = graphic is Text { wrap: false, cut: false }
            ? area with { X = state.Clip.X, Width = state.Clip.Width }
            : area;
        if (!graphic.IsEnabled || state.Clip.Intersect(reach) is { Width: <= 0 } or { Height: <= 0 })
            return;
        var color = graphic.color * graphic.Tint;
        var item = new DrawItem(graphic, area, state.Clip, color with { A = color.A * state.Alpha }, state.Scale.X);
        if (item.Color.A > 0)
            items.Add(item);
        if (graphic.pointerTarget)
            targets.Add(item);
    }

    private record struct DrawState(Vector2 Origin, Vector2 Scale, Rect Clip, float Alpha);
}
