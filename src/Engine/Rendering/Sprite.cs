using System.Globalization;

namespace Vantrel.Engine.Rendering;

/// <summary>A rectangle of a texture.</summary>
public sealed class Sprite : IContentFile<Sprite>
{
    /// <summary>So many pixels of a sprite are one unit of the world.</summary>
    public const float PIXELS_PER_UNIT = 64;

    public required Texture Texture { get; init; }

    /// <summary>In pixels from the picture's left bottom corner.</summary>
    public Rect Area { get; init; }

    /// <summary>Its size in a 2D world.</summary>
    public Vector2 Size => new Vector2(Area.Width, Area.Height) / PIXELS_PER_UNIT;

    public static Sprite Read(ContentFile file) =>
        Cut(file.Whole<Texture>(), file.Part) ?? throw new InvalidDataException($"the picture has no part {file.Part}");

    /// <summary>
    /// The whole texture, or the part that a content file names after a colon, measured from the top left: "64,0,32,48" is
    /// 64 pixels from the left, at the top, 32 wide and 48 high. Null for an invalid part.
    /// </summary>
    public static Sprite? Cut(Texture texture, string part)
    {
        if (part.Length == 0)
            return new Sprite { Texture = texture, Area = new Rect(0, 0, texture.Width, texture.Height) };
        int[] numbers = [.. part.Split(',')
            .Select(text => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : -1)];
        if (numbers is not [>= 0 and var x, >= 0 and var y, > 0 and var width, > 0 and var height]
            || x + width > texture.Width || y + height > texture.Height)
            return null;
        return new Sprite { Texture = texture, Area = new Rect(x, texture.Height - y - height, width, height) };
    }
}
