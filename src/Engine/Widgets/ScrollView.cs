namespace Vantrel.Engine.Widgets;

/// <summary>Scrolls content that is larger than its view, by dragging or by the wheel.</summary>
public sealed class ScrollView : Widget
{
    private const float WHEEL_STEP = 60;

    private Vector2 lastContent;
    private Vector2 lastPointer;

    /// <summary>The scrolled rectangle; its parent is the viewport.</summary>
    [Authored] public RectTransform? content { get; set; }

    /// <summary>0 at the bottom, 1 at the top. Content smaller than the view stays at the top.</summary>
    [Authored] public float vertical { get; set => Set(ref field, value); } = 1;
    [Authored] public float horizontal { get; set => Set(ref field, value); }

    /// <summary>Shows how much is seen, and moves the content when it is dragged.</summary>
    [Authored] public ScrollBar? bar { get; set; }

    /// <summary>Whether there is more above or below than the view shows.</summary>
    internal bool IsLong => content.IsAlive() && Hidden.Y > 0;

    private RectTransform View => content?.Parent ?? Rect;

    private Vector2 ViewSize => View.Size;

    /// <summary>How far the content exceeds the view.</summary>
    private Vector2 Hidden => Vector2.Max(Vector2.Zero, content!.Size - ViewSize);

    /// <param name="pixels">To the right and down.</param>
    public void Scroll(Vector2 pixels)
    {
        if (!content.IsAlive())
            return;
        var hidden = Hidden;
        if (hidden.Y > 0)
            vertical -= pixels.Y / hidden.Y;
        if (hidden.X > 0)
            horizontal += pixels.X / hidden.X;
    }

    internal void OnWheel(float steps) => Scroll(new Vector2(0, -steps * WHEEL_STEP));

    /// <summary>Whether a point of the screen lies in the view.</summary>
    internal bool Shows(Vector2 point) => View.Contains(point);

    /// <summary>Scrolls up or down just far enough to show a rectangle of the screen.</summary>
    internal void Reveal(Vector2 center, Vector2 size)
    {
        float fromBottom = View.Transform.ToLocal(new Vector3(center, 0)).Y + View.pivot.Y * ViewSize.Y;
        float below = size.Y / 2 - fromBottom, above = fromBottom + size.Y / 2 - ViewSize.Y;
        Scroll(new Vector2(0, MathF.Max(below, 0) - MathF.Max(above, 0)));
    }

    internal void Arrange()
    {
        if (!content.IsAlive())
            return;
        var hidden = Hidden;
        // Keeps the visible part in place when lines are added below.
        float hiddenBefore = lastContent.Y - ViewSize.Y;
        if (lastContent.Y != content.Size.Y && vertical is > 0 and < 1 && hidden.Y > 0 && hiddenBefore > 0)
            vertical = 1 - (1 - vertical) * hiddenBefore / hidden.Y;
        lastContent = content.Size;
        content.GivePlace(0, -horizontal * hidden.X);
        content.GivePlace(1, ViewSize.Y - content.Size.Y + (1 - vertical) * hidden.Y);
        if (bar.IsAlive())
            bar.Show(vertical, content.Size.Y > 0 ? ViewSize.Y / content.Size.Y : 1);
    }

    protected internal override void OnActivated() => World.Ui.Add(this);

    protected internal override void OnDeactivated() => World.Ui.Remove(this);

    protected internal override void OnBeginDrag(PointerEvent pointer) => lastPointer = pointer.Position;

    protected internal override void OnDrag(PointerEvent pointer)
    {
        var move = pointer.Position - lastPointer;
        lastPointer = pointer.Position;
        Scroll(new Vector2(-move.X, move.Y));
    }

    private void Set(ref float field, float value)
    {
        field = Math.Clamp(value, 0, 1);
        if (IsActivated)
            Arrange();
    }
}
