namespace Vantrel.Engine.Widgets;

/// <summary>The caret and the selection of the field that is edited, and the bars that show them over its text.</summary>
internal sealed class TextCursor
{
    private const double BLINK_SECONDS = 1;
    private static readonly Color SelectionColor = new(1, 0.72f, 0.3f, 0.35f);

    private readonly List<Image> selectionBars = [];
    private Image? caret;
    private int anchor;
    private double movedAt;

    public int At { get; private set; }

    public int From => Math.Min(anchor, At);

    public int To => Math.Max(anchor, At);

    public bool HasSelection => anchor != At;

    /// <summary>Steps over surrogate pairs, which the caret must not split.</summary>
    public static int Before(string text, int at) =>
        Math.Max(0, at > 1 && char.IsLowSurrogate(text[at - 1]) ? at - 2 : at - 1);

    public static int After(string text, int at) =>
        Math.Min(text.Length, at < text.Length && char.IsHighSurrogate(text[at]) ? at + 2 : at + 1);

    public static int OnOtherLine(TextLayout layout, int at, int lines)
    {
        var (line, x) = layout.FindPlace(at);
        int next = line + lines;
        return next < 0 || next >= layout.Lines.Count ? at : layout.FindIndex(next, x);
    }

    /// <param name="point">From the text's lower left corner.</param>
    public static int IndexAt(Text text, Vector2 point)
    {
        var size = text.Rect.Size;
        int line = 0;
        while (line < text.Layout.Lines.Count - 1 && point.Y < text.LineStart(line, size).Y)
            line++;
        return text.Layout.FindIndex(line, point.X - text.LineStart(line, size).X);
    }

    public void MoveTo(int to, string text, bool select)
    {
        At = Math.Clamp(to, 0, text.Length);
        if (!select)
            anchor = At;
    }

    public void Hide()
    {
        if (caret.IsAlive())
            caret.IsEnabled = false;
        selectionBars.ForEach(bar => bar.IsEnabled = false);
    }

    public void ShowOn(Text text, double now)
    {
        movedAt = now;
        if (!caret.IsAlive())
            caret = MakeBar(text, text.color);
        var (line, x) = text.Layout.FindPlace(At);
        Shift(text, text.LineStart(line, text.Rect.Size).X + x);
        Place(caret, text, line, x - 1, x + 1);
        ShowSelection(text);
    }

    public void Blink(double now)
    {
        if (caret.IsAlive())
            caret.IsEnabled = (now - movedAt) % BLINK_SECONDS < BLINK_SECONDS / 2;
    }

    private static Image MakeBar(Text text, Color color)
    {
        var bar = new SceneObject("Cursor", text.SceneObject).Add<Image>();
        bar.Rect.anchorMin = bar.Rect.anchorMax = bar.Rect.pivot = Vector2.Zero;
        bar.color = color;
        return bar;
    }

    private static void Place(Image bar, Text text, int line, float from, float to)
    {
        bar.IsEnabled = true;
        bar.Rect.anchoredPosition = text.LineStart(line, text.Rect.Size) + new Vector2(from, 0);
        bar.Rect.sizeDelta = new Vector2(to - from, text.Layout.PixelHeight);
    }

    /// <summary>Scrolls a line that is longer than its field until the caret is visible.</summary>
    private static void Shift(Text text, float x)
    {
        if (text.wrap || text.Rect.Parent is not { } view)
            return;
        float shift = text.Rect.anchoredPosition.X, room = view.Size.X - 2, hidden = text.Layout.Width - text.Rect.Size.X;
        shift = hidden <= 0 ? 0 : Math.Clamp(shift, -x, MathF.Max(-x, room - x));
        text.Rect.anchoredPosition = text.Rect.anchoredPosition with { X = shift };
    }

    private void ShowSelection(Text text)
    {
        int used = 0;
        var (first, from) = text.Layout.FindPlace(From);
        var (last, to) = text.Layout.FindPlace(To);
        for (int line = first; HasSelection && line <= last; line++)
        {
            if (used == selectionBars.Count)
                selectionBars.Add(MakeBar(text, SelectionColor));
            Place(
                selectionBars[used++], text, line,
                line == first ? from : 0,
                line == last ? to : text.Layout.Lines[line].Width);
        }
        for (; used < selectionBars.Count; used++)
            selectionBars[used].IsEnabled = false;
    }
}
