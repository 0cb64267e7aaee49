using System.Globalization;

namespace Vantrel.Engine.Widgets;

/// <summary>
/// The colour tags of texts: <c>&lt;color=red&gt;</c> or <c>&lt;color=#rrggbbaa&gt;</c> up to <c>&lt;/color&gt;</c>. They
/// nest, and an unclosed tag runs to the end. Anything else in angle brackets is shown literally.
/// </summary>
public static class Markup
{
    private const string OPENING = "<color=";
    private const string CLOSING = "</color>";

    /// <summary>Makes tags harmless: without it a chat line can pose as a system line.</summary>
    public static string Escape(string? text) => text?.Replace("<", "<\u200B") ?? "";

    /// <summary>Reads the tag at the beginning of a text.</summary>
    /// <param name="colors">The open colours: a tag pushes or pops one.</param>
    /// <returns>Its length; 0 when there is none.</returns>
    internal static int ReadTag(ReadOnlySpan<char> text, Stack<Color> colors)
    {
        if (text.StartsWith(CLOSING))
            return colors.TryPop(out _) ? CLOSING.Length : 0;
        int end = text.IndexOf('>');
        if (end < 0 || !text.StartsWith(OPENING) || !TryReadColor(text[OPENING.Length..end], out var color))
            return 0;
        colors.Push(color);
        return end + 1;
    }

    /// <summary>The named colours are shades that are readable on a dark background.</summary>
    private static bool TryReadColor(ReadOnlySpan<char> name, out Color color)
    {
        uint? value = name switch
        {
            "white" => 0xFFFFFFFF,
            "green" => 0x8FD46AFF,
            "cyan" => 0x7FE0DCFF,
            "blue" => 0x7FB0FFFF,
            "orange" => 0xFFA94DFF,
            "red" => 0xFF6B5AFF,
            "yellow" => 0xFFDD66FF,
            _ => null,
        };
        if (value == null && name.Length is 7 or 9 && name[0] == '#'
            && uint.TryParse(name[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint number))
            value = name.Length == 7 ? number << 8 | 0xFF : number;
        color = value is { } bytes
            ? new Color((bytes >> 24) / 255f, (bytes >> 16 & 0xFF) / 255f, (bytes >> 8 & 0xFF) / 255f, (bytes & 0xFF) / 255f)
            : default;
        return value != null;
    }
}
