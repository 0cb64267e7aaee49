/*
 * Collects sprites and tile maps and draws them as textured quads. Clear empties the list, the
 * public Add methods fill it, and Draw sorts it, sets up the shader and turns each entry into
 * quads. The private Add methods work out where a quad lies and which part of the texture it
 * shows, then put it into a shared stream. Flush sends that stream when the texture changes and
 * once more at the end of Draw, so the quads in it share one texture.
 */
using Raylib_cs;
using Color = Vantrel.Engine.Maths.Color;
using Texture = Vantrel.Engine.Rendering.Texture;

namespace Vantrel.Desktop.Drawing;

/// <summary>Draws sprites and tile maps in sorting order, one call for each run of the same texture.</summary>
internal sealed class SpritePainter(TextureStore textures) : IDisposable
{
    private readonly GpuStream stream = new();
    private readonly GpuProgram program = new("sprites", Shaders.SPRITE, Shaders.SpriteLight);
    /// <summary>
    /// Depth is read when the renderer is added, so a later move changes where it is drawn but not
    /// its place in the order.
    /// </summary>
    private readonly List<(int Order, float Depth, Renderer Renderer)> entries = [];
    private Texture2D picture;

    public void Clear() => entries.Clear();

    public void Add(SpriteRenderer renderer) =>
        entries.Add((renderer.sortingOrder, renderer.Transform.Position.Z, renderer));

    public void Add(TileMap map) => entries.Add((map.sortingOrder, map.Transform.Position.Z, map));

    /// <param name="isLit">Off for signs and marks, which show their own colours.</param>
    public void Draw(SceneLight light, in SceneView view, Color ambient, bool isLit)
    {
        if (entries.Count == 0)
            return;
        // Lower orders come first and, within an order, larger Z, so that later quads cover
        // earlier ones. List.Sort isn't stable, so the instance id settles ties; otherwise equal
        // entries could swap places between frames.
        entries.Sort(static (a, b) =>
            a.Order != b.Order ? a.Order.CompareTo(b.Order)
            : a.Depth != b.Depth
                ? b.Depth.CompareTo(a.Depth)
                : a.Renderer.SceneObject.InstanceId.CompareTo(b.Renderer.SceneObject.InstanceId));
        light.Set(program, view);
        program.Set("uAmbient", isLit ? new Vector3(ambient.R, ambient.G, ambient.B) : Vector3.One);
        GpuCalls.Do(Rlgl.DisableBackfaceCulling);
        foreach (var (_, _, renderer) in entries)
        {
            if (renderer is SpriteRenderer { sprite: { } sprite } shown)
                Add(shown, sprite, view);
            else if (renderer is TileMap map)
                Add(map, view);
        }
        Flush();
        GpuCalls.Do(Rlgl.EnableBackfaceCulling);
    }

    public void Dispose()
    {
        stream.Dispose();
        program.Dispose();
    }

    private void Add(SpriteRenderer renderer, Sprite sprite, in SceneView view)
    {
        var size = sprite.Size;
        var area = sprite.Area;
        // A negative width mirrors the picture: X 16 with width 16 becomes X 32 with width -16,
        // read from right to left.
        if (renderer.flipX)
            area = new Rect(area.X + area.Width, area.Y, -area.Width, area.Height);
        if (renderer.flipY)
            area = new Rect(area.X, area.Y + area.Height, area.Width, -area.Height);
        Add(sprite.Texture, area, renderer.Transform.Matrix, -size * renderer.pivot, size, renderer.color, view);
    }

    private void Add(TileMap map, in SceneView view)
    {
        var matrix = map.Transform.Matrix;
        if (map.painting is { } painting)
            Add(painting.Texture, painting.Area, matrix, default, map.Size, map.color, view);
        // The last of the rows has y 0 and lies at the bottom of the map.
        for (int y = 0; y < map.rows.Count; y++)
        {
            for (int x = 0; x < map.rows[^(y + 1)].Length; x++)
            {
                if (map.At(x, y)?.sprite is { } sprite
                    && view.Sees(Vector3.Transform(new Vector3(x + 0.5f, y + 0.5f, 0), matrix), 1))
                    Add(sprite.Texture, sprite.Area, matrix, new Vector2(x, y), Vector2.One, map.color, view);
            }
        }
    }

    private void Add(
        Texture texture, Rect area, in Matrix4x4 place, Vector2 corner, Vector2 size, Color color, in SceneView view)
    {
        var next = textures.Get(texture);
        // Flush binds the current picture, so waiting quads must go out before it is replaced.
        if (next.Id != picture.Id)
        {
            Flush();
            picture = next;
        }
        // Textures are stored top row first, so V is flipped.
        var eye = view.Eye;
        // A local function can't capture an in parameter, so At uses copies.
        var matrix = place;
        uint tint = GpuPoint.Pack(color);
        // Inset by half a pixel, or neighbours on the sprite sheet would bleed in.
        var (inset, span) =
            (new Vector2(MathF.Sign(area.Width), MathF.Sign(area.Height)) / 2, new Vector2(area.Width, area.Height));
        StreamPoint At(float x, float y)
        {
            // X 16 with width 16 runs from 16.5 to 31.5; the mirrored 32 with -16 runs from 31.5
            // to 16.5.
            var spot = new Vector2(area.X, area.Y) + inset + (span - inset * 2) * new Vector2(x, y);
            return new StreamPoint(
                Vector3.Transform(new Vector3(corner + size * new Vector2(x, y), 0), matrix) - eye, tint,
                new Vector2(spot.X / texture.Width, 1 - spot.Y / texture.Height), 0);
        }
        stream.Add(At(0, 0), At(1, 0), At(1, 1), At(0, 1));
    }

    private void Flush()
    {
        if (stream.IsEmpty)
            return;
        GpuCalls.Do(() => Rlgl.ActiveTextureSlot(0));
        GpuCalls.Do(() => Rlgl.EnableTexture(picture.Id));
        program.Set("uPicture", 0);
        stream.Flush();
        GpuCalls.Do(Rlgl.DisableTexture);
    }
}
