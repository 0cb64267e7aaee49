using System.Text;

namespace Vantrel.Engine.Widgets;

/// <summary>The positions of a text's glyphs. Reuses its lists, so repeated layouts don't allocate.</summary>
public sealed class TextLayout
{
    private const int INVISIBLE = 0x200B;
    private const int ELLIPSIS = '…';

    private readonly List<Letter> letters = [];
    private readonly List<TextLine> lines = [];
    private readonly Stack<Color> colors = new();
    private Font font = null!;
    private float scale;

    public IReadOnlyList<TextLine> Lines => lines;

    public ReadOnlySpan<Letter> Letters => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(letters);

    public Font Font => font;

    /// <summary>The line height in whole pixels.</summary>
    public int PixelHeight { get; private set; }

    /// <summary>Of the longest line.</summary>
    public float Width { get; private set; }

    public float Height => lines.Count * PixelHeight;

    /// <param name="width">The maximum line width; infinite for no limit.</param>
    /// <param name="wraps">Longer lines break at a space, else they end in an ellipsis.</param>
    internal void Set(string text, Font font, float size, bool markup, float width, bool wraps)
    {
        this.font = font;
        PixelHeight = font.PixelHeight(size);
        scale = font.Scale(PixelHeight);
        Read(text, markup);
        Break(width, wraps);
        Width = 0;
        foreach (var line in lines)
            Width = MathF.Max(Width, line.Width);
    }

    /// <summary>The caret position before a text index: its line and its x from the line's start.</summary>
    internal (int Line, float X) FindPlace(int index)
    {
        for (int line = lines.Count - 1; line > 0; line--)
        {
            if (index >= lines[line].Index)
                return (line, FindX(lines[line], index));
        }
        return (0, FindX(lines[0], index));
    }

    /// <summary>The text index nearest to an x position on a line.</summary>
    internal int FindIndex(int line, float x)
    {
        var (first, count, _, index) = lines[Math.Clamp(line, 0, lines.Count - 1)];
        for (int i = first; i < first + count; i++)
        {
            if (x < letters[i].X + letters[i].Width / 2)
                return letters[i].Index;
            index = letters[i].Index + (letters[i].Code > char.MaxValue ? 2 : 1);
        }
        return index;
    }

    private float FindX(TextLine line, int index)
    {
        float x = 0;
        for (int i = line.First; i < line.First + line.Count && letters[i].Index < index; i++)
            x = letters[i].X + letters[i].Width;
        return x;
    }

    /// <summary>Lays out all letters on one line, before line breaking.</summary>
    private void Read(string text, bool markup)
    {
        letters.Clear();
        colors.Clear();
        float pen = 0;
        int last = 0;
        for (int i = 0; i < text.Length;)
        {
            if (markup && text[i] == '<' && Markup.ReadTag(text.AsSpan(i), colors) is var tag and > 0)
            {
                i += tag;
                continue;
            }
            Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out int used);
            int code = rune.Value, glyph = code is INVISIBLE or '\n' ? 0 : font.Glyph(code);
            if (glyph != 0 && last != 0)
                pen += font.Kerning(last, glyph) * scale;
            float width = code is INVISIBLE or '\n' or '\r' ? 0 : font.Width(glyph) * scale;
            letters.Add(new Letter(code, pen, width, i, colors.TryPeek(out var color) ? color : null));
            pen += width;
            last = glyph;
            i += used;
        }
    }

    private void Break(float width, bool wraps)
    {
        lines.Clear();
        int first = 0, lastSpace = -1;
        for (int i = 0; i < letters.Count; i++)
        {
            var letter = letters[i];
            if (letter.Code == '\n')
            {
                End(first, i, letter.Index);
                first = i + 1;
                lastSpace = -1;
                continue;
            }
            // Trailing spaces may overflow, since they are invisible.
            if (letter.Code == ' ')
                lastSpace = i;
            else if (letter.X + letter.Width - letters[first].X > width + 0.01f && i > first)
            {
                if (!wraps)
                {
                    CutOff(first, ref i, width);
                    first = i + 1;
                    continue;
                }
                int next = lastSpace >= 0 ? lastSpace + 1 : i;
                End(first, lastSpace >= 0 ? lastSpace : i, letters[first].Index);
                first = next;
                lastSpace = -1;
            }
        }
        if (lines.Count == 0 || first < letters.Count || letters[^1].Code == '\n')
            End(first, letters.Count, first < letters.Count ? letters[first].Index : EndOfText);
    }

    private int EndOfText => letters.Count == 0 ? 0 : letters[^1].Index + 1;

    /// <summary>Ends a line and makes its letters' positions relative to its start.</summary>
    private void End(int first, int end, int index)
    {
        float start = first < end ? letters[first].X : 0, length = 0;
        for (int i = first; i < end; i++)
        {
            letters[i] = letters[i] with { X = letters[i].X - start };
            if (letters[i].Code != ' ')
                length = letters[i].X + letters[i].Width;
        }
        lines.Add(new TextLine(first, end - first, length, first < end ? letters[first].Index : index));
    }

    /// <summary>Truncates the line with an ellipsis.</summary>
    private void CutOff(int first, ref int at, float width)
    {
        float room = font.Width(font.Glyph(ELLIPSIS)) * scale;
        while (at > first && letters[at].X - letters[first].X + room > width)
            at--;
        letters[at] = letters[at] with { Code = ELLIPSIS, Width = room };
        int end = letters.FindIndex(at, letter => letter.Code == '\n');
        letters.RemoveRange(at + 1, (end < 0 ? letters.Count : end) - at - 1);
        End(first, at + 1, letters[first].Index);
        if (end >= 0)
            at++;
    }
}

/// <param name="X">From the start of its line.</param>
/// <param name="Index">Its index in the text.</param>
/// <param name="Color">From the enclosing colour tag, if any.</param>
public readonly record struct Letter(int Code, float X, float Width, int Index, Color? Color);

/// <param name="First">The index of its first letter.</param>
/// <param name="Width">Without spaces at its end.</param>
/// <param name="Index">Where it begins in the text.</param>
public readonly record struct TextLine(int First, int Count, float Width, int Index);
