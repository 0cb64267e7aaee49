using Raylib_cs;

namespace Vantrel.Desktop.Widgets;

/// <summary>In pixels of the <see cref="Atlas"/>.</summary>
internal readonly record struct AtlasPlace(int X, int Y, int Width, int Height);

/// <summary>
/// One texture for glyphs, frames and icons, filled on first use. It grows downwards, so existing entries never move.
/// </summary>
internal sealed unsafe class Atlas : IDisposable
{
    public const int WIDTH = 1024;

    /// <summary>Texture coordinates reach 4096; the rest is headroom for what a single frame may add.</summary>
    private const int FULL_HEIGHT = 3072;

    /// <summary>Pictures of about one height share a row.</summary>
    private readonly List<(int Y, int Height, int Used)> rows = [];
    private uint[] pixels = new uint[WIDTH * 512];
    private int bottom;

    public Atlas()
    {
        Upload();
        AddWhite();
    }

    public int Height => pixels.Length / WIDTH;

    public uint Texture { get; private set; }

    public AtlasPlace White { get; private set; }

    public bool IsFull => bottom > FULL_HEIGHT;

    /// <summary>Invalidates all entries.</summary>
    public void Clear()
    {
        rows.Clear();
        (pixels, bottom) = (new uint[WIDTH * 512], 0);
        Upload();
        AddWhite();
    }

    /// <param name="picture">From top to bottom, red in the lowest byte.</param>
    public AtlasPlace Add(int width, int height, ReadOnlySpan<uint> picture)
    {
        int row = rows.FindIndex(row => row.Height > height && row.Height <= height * 5 / 4 + 4 && row.Used + width < WIDTH);
        if (row < 0)
        {
            row = rows.Count;
            rows.Add((bottom, (height + 4) / 4 * 4, 0));
            bottom += rows[row].Height;
        }
        var (y, room, x) = rows[row];
        rows[row] = (y, room, x + width + 1);

        bool grows = bottom > Height;
        while (bottom > Height)
            Array.Resize(ref pixels, pixels.Length * 2);
        for (int line = 0; line < height; line++)
            picture.Slice(line * width, width).CopyTo(pixels.AsSpan((y + line) * WIDTH + x));
        if (grows)
            Upload();
        else
            fixed (uint* data = picture)
                Rlgl.UpdateTexture(Texture, x, y, width, height, PixelFormat.UncompressedR8G8B8A8, data);
        return new AtlasPlace(x, y, width, height);
    }

    public void Dispose() => Rlgl.UnloadTexture(Texture);

    /// <summary>Uses the centre of a 3 × 3 patch, or neighbouring entries would bleed in.</summary>
    private void AddWhite()
    {
        var patch = Add(3, 3, [.. Enumerable.Repeat(uint.MaxValue, 9)]);
        White = new AtlasPlace(patch.X + 1, patch.Y + 1, 1, 1);
    }

    private void Upload()
    {
        if (Texture != 0)
            Rlgl.UnloadTexture(Texture);
        fixed (uint* data = pixels)
            Texture = Rlgl.LoadTexture(data, WIDTH, Height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
    }
}
