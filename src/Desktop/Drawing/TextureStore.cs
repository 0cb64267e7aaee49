using Raylib_cs;
using Image = Raylib_cs.Image;
using Texture = Vantrel.Engine.Rendering.Texture;

namespace Vantrel.Desktop.Drawing;

/// <summary>
/// The engine's textures on the GPU, decoded on first use. Render targets have the same orientation as other textures.
/// </summary>
internal sealed class TextureStore : IDisposable
{
    private readonly Dictionary<Texture, Texture2D> pictures = [];
    private readonly Dictionary<Texture, RenderTexture2D> targets = [];

    /// <summary>A file that can't be decoded gives a white texture and a warning.</summary>
    public Texture2D Get(Texture texture)
    {
        if (pictures.TryGetValue(texture, out var found))
            return found;
        return texture.File.IsEmpty ? GetTarget(texture).Texture : pictures[texture] = Upload(texture);
    }

    public RenderTexture2D GetTarget(Texture texture)
    {
        if (!targets.TryGetValue(texture, out var target))
        {
            targets[texture] = target = Raylib.LoadRenderTexture(texture.Width, texture.Height);
            Raylib.SetTextureFilter(target.Texture, TextureFilter.Bilinear);
        }
        return target;
    }

    /// <summary>Frees a texture that is no longer needed.</summary>
    public void Forget(Texture texture)
    {
        if (pictures.Remove(texture, out var picture))
            Raylib.UnloadTexture(picture);
        if (targets.Remove(texture, out var target))
            Raylib.UnloadRenderTexture(target);
    }

    public void Dispose()
    {
        foreach (var picture in pictures.Values)
            Raylib.UnloadTexture(picture);
        foreach (var target in targets.Values)
            Raylib.UnloadRenderTexture(target);
    }

    /// <summary>To be unloaded by the caller. White when the file can't be decoded.</summary>
    public static Image Decode(Texture texture)
    {
        byte[] file = texture.File.ToArray();
        string ending = file.FirstOrDefault() switch { 0xFF => ".jpg", (byte)'G' => ".gif", _ => ".png" };
        var image = Raylib.LoadImageFromMemory(ending, file);
        if (image.Width > 0)
            return image;
        Log.Warning(nameof(TextureStore), $"A picture of {texture.Width} x {texture.Height} can't be decoded.");
        return Raylib.GenImageColor(texture.Width, texture.Height, Raylib_cs.Color.White);
    }

    private static Texture2D Upload(Texture texture)
    {
        var image = Decode(texture);
        var uploaded = Raylib.LoadTextureFromImage(image);
        Raylib.UnloadImage(image);
        Raylib.SetTextureFilter(uploaded, TextureFilter.Bilinear);
        return uploaded;
    }
}
