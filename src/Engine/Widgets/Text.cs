namespace Vantrel.Engine.Widgets;

public sealed class Text : Graphic
{
    private readonly TextLayout layout = new();
    private float laidOutWidth = float.NaN;
    private float naturalWidth;
    private Vector2 measured;
    private bool isStale = true;

    /// <summary>Writing the same again costs nothing.</summary>
    [Authored] public string text { get; set => Write(ref field, value ?? ""); } = "";
    [Authored] public float size { get; set => Write(ref field, value); } = 16;
    [Authored] public bool bold { get; set => Write(ref field, value); }
    [Authored] public Alignment align { get; set => Draw(ref field, value); } = Alignment.MiddleLeft;

    /// <summary>Word wrap. In a layout group such a text is at most as wide as authored.</summary>
    [Authored] public bool wrap { get; set => Write(ref field, value); }

    /// <summary>A line that is too long ends in an ellipsis.</summary>
    [Authored] public bool cut { get; set => Write(ref field, value); }

    /// <summary>Enables colour tags. Pass player input through <see cref="Markup.Escape"/> first.</summary>
    [Authored] public bool markup { get; set => Write(ref field, value); } = true;

    /// <summary>A drop shadow, for texts over the world.</summary>
    [Authored] public Color shadow { get; set => Draw(ref field, value); } = new(0, 0, 0, 0);

    /// <summary>Draws the shadow as an outline, for texts that must be readable on any background.</summary>
    [Authored] public bool outline { get; set => Draw(ref field, value); }

    public TextLayout Layout
    {
        get
        {
            float width = wrap || cut ? Rect.Size.X : float.PositiveInfinity;
            if (isStale)
            {
                SetLayout(float.PositiveInfinity);
                naturalWidth = layout.Width;
                isStale = false;
            }
            // No new layout is needed if the text fits both the old and the new width.
            if (width != laidOutWidth && (width < naturalWidth || laidOutWidth < naturalWidth))
                SetLayout(width);
            return layout;
        }
    }

    /// <summary>The lower left corner of a line, relative to that of the rectangle.</summary>
    /// <param name="area">The size of the rectangle.</param>
    public Vector2 LineStart(int line, Vector2 area)
    {
        float free = area.Y - Layout.Height;
        return new Vector2(
            (area.X - Layout.Lines[line].Width) * ((int)align % 3) / 2f,
            area.Y - free * ((int)align / 3) / 2f - (line + 1) * Layout.PixelHeight);
    }

    internal float Measure(int axis)
    {
        if (text.Length == 0)
            return measured[axis] = 0;
        float height = Layout.Height;
        if (axis == 1)
            return measured.Y = height;
        bool hasLimit = wrap && Rect.anchorMin.X == Rect.anchorMax.X && Rect.sizeDelta.X > 0;
        return measured.X = MathF.Ceiling(hasLimit ? MathF.Min(naturalWidth, Rect.sizeDelta.X) : naturalWidth);
    }

    private void SetLayout(float width)
    {
        layout.Set(text, bold ? Font.Bold : Font.Regular, size, markup, width, wrap);
        laidOutWidth = width;
    }

    private void Write<T>(ref T field, T value)
    {
        if (!Draw(ref field, value))
            return;
        isStale = true;
        if (!IsActivated || !(LayoutGroup.IsArranged(Rect) || Rect.Parts.Fit != null))
            return;
        var before = measured;
        if (Measure(0) != before.X || Measure(1) != before.Y)
            Rect.ChangeContent();
    }
}
