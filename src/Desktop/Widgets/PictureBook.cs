using Raylib_cs;
using Vantrel.Desktop.Drawing;
using Image = Raylib_cs.Image;
using Rect = Vantrel.Engine.Maths.Rect;
using Texture = Vantrel.Engine.Rendering.Texture;

namespace Vantrel.Desktop.Widgets;

/// <summary>
/// The UI's sprites in the atlas. Those shown below their size are downscaled on the CPU first, since the GPU's minification
/// would alias.
/// </summary>
internal sealed unsafe class PictureBook(Atlas atlas)
{
    /// <summary>Larger ones stay textures of their own.</summary>
    private const int LARGEST = 256;

    /// <summary>A picture that grows and shrinks all the time needn't be kept in every size.</summary>
    private const int MOST_SIZES = 8;

    private readonly Dictionary<Texture, Image> decoded = [];
    private readonly Dictionary<(Texture, Rect), List<AtlasPlace>> places = [];

    /// <param name="width">In pixels of the screen; 0 for a frame, whose edges keep their size.</param>
    /// <returns>Null for a sprite that is too large.</returns>
    public AtlasPlace? Find(Sprite sprite, int width, int height)
    {
        var area = sprite.Area;
        bool shrinks = width > 0 && height > 0 && (width < area.Width || height < area.Height);
        var (wantedWidth, wantedHeight) = shrinks ? (width, height) : ((int)area.Width, (int)area.Height);
        if (wantedWidth > LARGEST || wantedHeight > LARGEST)
            return null;
        var key = (sprite.Texture, area);
        if (!places.TryGetValue(key, out var sizes))
            places[key] = sizes = [];
        foreach (var place in sizes)
        {
            if (place.Width == wantedWidth && place.Height == wantedHeight)
                return place;
        }
        if (sizes.Count == MOST_SIZES)
            return sizes[0];
        var made = Add(sprite, wantedWidth, wantedHeight);
        sizes.Add(made);
        return made;
    }

    /// <summary>Puts all pictures into the atlas anew when they are next shown.</summary>
    public void Clear() => places.Clear();

    public void Dispose()
    {
        foreach (var image in decoded.Values)
            Raylib.UnloadImage(image);
    }

    private AtlasPlace Add(Sprite sprite, int width, int height)
    {
        var area = sprite.Area;
        var part = Raylib.ImageFromImage(
            Decode(sprite.Texture),
            new Rectangle(area.X, sprite.Texture.Height - area.Y - area.Height, area.Width, area.Height));
        if (part.Width != width || part.Height != height)
            Raylib.ImageResize(ref part, width, height);
        var place = atlas.Add(width, height, new ReadOnlySpan<uint>(part.Data, width * height));
        Raylib.UnloadImage(part);
        return place;
    }

    private Image Decode(Texture texture)
    {
        if (decoded.TryGetValue(texture, out var image))
            return image;
        image = TextureStore.Decode(texture);
        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        return decoded[texture] = image;
    }
}
