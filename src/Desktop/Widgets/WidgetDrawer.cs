using Vantrel.Desktop.Drawing;
using Font = Vantrel.Engine.Widgets.Font;
using Image = Vantrel.Engine.Widgets.Image;
using Rect = Vantrel.Engine.Maths.Rect;
using Texture = Vantrel.Engine.Rendering.Texture;

namespace Vantrel.Desktop.Widgets;

/// <summary>Turns what a canvas shows into quads.</summary>
internal sealed class WidgetDrawer(Atlas atlas, TextureStore textures) : IDisposable
{
    private const float TEXELS = 16;

    private static readonly Vector2[] ShadowOffsets = [new(1, 1)];
    private static readonly Vector2[] OutlineOffsets = [new(-1, 0), new(1, 0), new(0, -1), new(0, 1), new(1, 1), new(-1, 1)];

    private readonly PictureBook pictures = new(atlas);
    private readonly Dictionary<(Font, int), DrawnLetters> letters = [];
    private Quads quads = null!;
    private Vector2 origin;
    private float scale;
    private float depth;

    /// <param name="origin">Where the canvas's own zero lies on the screen, counted from its top left.</param>
    /// <param name="scale">Pixels for each of its units.</param>
    /// <param name="depth">From -1 to 1, for world-space canvases.</param>
    public void Draw(
        IReadOnlyList<DrawItem> items, Quads quads, Vector2 origin, float scale, float depth, float opacity = 1)
    {
        (this.quads, this.origin, this.scale, this.depth) = (quads, origin, scale, depth);
        for (int i = 0; i < items.Count; i++)
        {
            var item = items[i];
            if (opacity < 1)
                item = item with { Color = item.Color with { A = item.Color.A * opacity } };
            switch (item.Graphic)
            {
                case Text text:
                    Draw(text, item);
                    break;
                case Image image:
                    Draw(image, item);
                    break;
                case RawImage { texture: { } texture }:
                    Draw(
                        texture, new Rect(0, 0, texture.Width, texture.Height), ToBox(item.Area), ToBox(item.Clip),
                        GpuPoint.Pack(item.Color));
                    break;
            }
        }
    }

    /// <summary>Clears a full atlas. World-space canvases fill it over time, as they are drawn at many sizes.</summary>
    /// <returns>True when all quads have to be rebuilt.</returns>
    public bool StartOverIfFull()
    {
        if (!atlas.IsFull)
            return false;
        atlas.Clear();
        pictures.Clear();
        letters.Clear();
        return true;
    }

    public void Dispose() => pictures.Dispose();

    /// <summary>Whole pixels, or edges would be blurred and gaps would come and go.</summary>
    private Box ToBox(Rect area) => new(
        MathF.Round(origin.X + area.X * scale),
        MathF.Round(origin.Y - (area.Y + area.Height) * scale),
        MathF.Round(origin.X + (area.X + area.Width) * scale),
        MathF.Round(origin.Y - area.Y * scale));

    private void Draw(Image image, DrawItem item)
    {
        var (box, clip, color) = (ToBox(item.Area), ToBox(item.Clip), GpuPoint.Pack(item.Color));
        if (image.fill <= 0 || box.Width <= 0 || box.Height <= 0)
            return;
        float right = box.Left + box.Width * image.fill;
        if (image.sprite is not { } sprite)
        {
            Add(atlas.White, box with { Right = right }, clip, color);
            return;
        }
        if (image.border > 0)
        {
            // A short gauge keeps its round ends for as long as they fit.
            float width = MathF.Max(right - box.Left, MathF.Min(box.Width, 2 * image.border * scale));
            var filled = clip.Intersect(box with { Right = right });
            DrawFrame(sprite, image.border, box with { Right = box.Left + width }, filled, color);
            return;
        }
        if (image.keepAspect)
            box = Fit(sprite.Area, box);
        clip = clip.Intersect(box with { Right = box.Left + box.Width * image.fill });
        if (pictures.Find(sprite, (int)box.Width, (int)box.Height) is { } place)
            Add(place, box, clip, color);
        else
            Draw(sprite.Texture, sprite.Area, box, clip, color);
    }

    private static Box Fit(Rect picture, Box box)
    {
        float share = MathF.Min(box.Width / picture.Width, box.Height / picture.Height);
        float width = MathF.Round(picture.Width * share), height = MathF.Round(picture.Height * share);
        float left = MathF.Round(box.Left + (box.Width - width) / 2), top = MathF.Round(box.Top + (box.Height - height) / 2);
        return new Box(left, top, left + width, top + height);
    }

    /// <summary>Corners keep their size, edges stretch in one direction.</summary>
    private void DrawFrame(Sprite sprite, int border, Box box, Box clip, uint color)
    {
        if (pictures.Find(sprite, 0, 0) is not { } place)
            return;
        float edge = MathF.Min(border * scale, MathF.Min(box.Width, box.Height) / 2);
        ReadOnlySpan<float> xs = [box.Left, box.Left + edge, box.Right - edge, box.Right];
        ReadOnlySpan<float> ys = [box.Top, box.Top + edge, box.Bottom - edge, box.Bottom];
        ReadOnlySpan<int> us = [0, border, place.Width - border, place.Width];
        ReadOnlySpan<int> vs = [0, border, place.Height - border, place.Height];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                Add(
                    new AtlasPlace(
                        place.X + us[column], place.Y + vs[row], us[column + 1] - us[column], vs[row + 1] - vs[row]),
                    new Box(xs[column], ys[row], xs[column + 1], ys[row + 1]), clip, color);
            }
        }
    }

    private void Draw(Text text, DrawItem item)
    {
        var layout = text.Layout;
        float size = scale * item.Scale;
        int height = size == 1 ? layout.PixelHeight : (int)MathF.Round(layout.PixelHeight * size);
        if (height < 6)
            return;
        var drawn = Find(layout.Font, height);
        var clip = ToBox(item.Clip);
        uint color = GpuPoint.Pack(item.Color);
        // The copies of an outline add up, and would show through letters that fade.
        float fade = text.outline ? MathF.Pow(item.Color.A, 3) : item.Color.A;
        uint shadow = GpuPoint.Pack(text.shadow with { A = text.shadow.A * fade });
        for (int i = 0; i < layout.Lines.Count; i++)
        {
            var line = layout.Lines[i];
            var start = text.LineStart(i, new Vector2(item.Area.Width, item.Area.Height) / item.Scale) * item.Scale;
            float left = origin.X + (item.Area.X + start.X) * scale;
            float top = MathF.Round(origin.Y - (item.Area.Y + start.Y) * scale - height);
            var shown = layout.Letters.Slice(line.First, line.Count);
            if (shadow >> 24 != 0)
            {
                foreach (var offset in text.outline ? OutlineOffsets : ShadowOffsets)
                {
                    foreach (var letter in shown)
                        Add(drawn, letter, left + offset.X, top + offset.Y, size, clip, shadow);
                }
            }
            foreach (var letter in shown)
            {
                uint tagged = letter.Color is { } own ? GpuPoint.Pack(own with { A = own.A * item.Color.A }) : color;
                Add(drawn, letter, left, top, size, clip, tagged);
            }
        }
    }

    private void Add(DrawnLetters drawn, in Letter letter, float left, float top, float size, in Box clip, uint color)
    {
        if (letter.Width == 0 || letter.Code == ' ')
            return;
        var (place, x, y) = drawn.Get(letter.Code);
        if (place.Width == 0)
            return;
        float at = MathF.Round(left + letter.X * size) + x;
        Add(place, new Box(at, top + y, at + place.Width, top + y + place.Height), clip, color);
    }

    private void Add(AtlasPlace from, in Box box, in Box clip, uint color) => quads.Add(
        0, box, clip,
        new Box(from.X * TEXELS, from.Y * TEXELS, (from.X + from.Width) * TEXELS, (from.Y + from.Height) * TEXELS),
        depth, color);

    private void Draw(Texture texture, Rect part, Box box, Box clip, uint color)
    {
        float width = ushort.MaxValue / (float)texture.Width, height = ushort.MaxValue / (float)texture.Height;
        float top = texture.Height - part.Y - part.Height;
        quads.Add(
            textures.Get(texture).Id, box, clip,
            new Box(part.X * width, top * height, (part.X + part.Width) * width, (top + part.Height) * height),
            depth, color);
    }

    private DrawnLetters Find(Font font, int height)
    {
        if (!letters.TryGetValue((font, height), out var drawn))
            letters[(font, height)] = drawn = new DrawnLetters(font, height, atlas);
        return drawn;
    }
}
