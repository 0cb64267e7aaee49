using Raylib_cs;
using Font = Vantrel.Engine.Widgets.Font;

namespace Vantrel.Desktop.Widgets;

/// <param name="X">The offset from the pen position; <paramref name="Y"/> is measured from the top of the line.</param>
internal readonly record struct DrawnLetter(AtlasPlace Place, int X, int Y);

/// <summary>
/// A font's glyphs, rasterized at one pixel height. Each height has its own set, since scaled glyphs blur.
/// </summary>
internal sealed unsafe class DrawnLetters(Font font, int pixelHeight, Atlas atlas)
{
    private const int REPLACEMENT = 0xFFFD;

    private readonly DrawnLetter?[] common = new DrawnLetter?[0x500];
    private readonly Dictionary<int, DrawnLetter> rare = [];

    public DrawnLetter Get(int code)
    {
        if (code < common.Length)
            return common[code] ??= Draw(code);
        if (!rare.TryGetValue(code, out var letter))
            rare[code] = letter = Draw(code);
        return letter;
    }

    private DrawnLetter Draw(int code)
    {
        if (font.Glyph(code) == 0)
            code = font.Glyph(REPLACEMENT) == 0 ? '?' : REPLACEMENT;
        GlyphInfo* drawn;
        fixed (byte* file = font.File.Span)
            drawn = Raylib.LoadFontData(file, font.File.Length, pixelHeight, &code, 1, FontType.Default);
        if (drawn == null)
            return default;
        var image = drawn->Image;
        bool isEmpty = image.Data == null || char.IsWhiteSpace((char)code);
        var shades = new ReadOnlySpan<byte>(image.Data, isEmpty ? 0 : image.Width * image.Height);
        var pixels = new uint[shades.Length];
        for (int i = 0; i < pixels.Length; i++)
            pixels[i] = (uint)shades[i] << 24 | 0xFFFFFF;
        var place = isEmpty ? default : atlas.Add(image.Width, image.Height, pixels);
        var letter = new DrawnLetter(place, drawn->OffsetX, drawn->OffsetY);
        Raylib.UnloadFontData(drawn, 1);
        return letter;
    }
}
