using Vantrel.Desktop.Drawing;

namespace Vantrel.Desktop;

/// <summary>
/// Connects the world to the window: input, audio or UI. Created after the window opens, disposed before it closes.
/// </summary>
internal abstract class WindowPart : IDisposable
{
    /// <summary>
    /// Called after each input poll, several times a frame, since a poll discards the last one's events. Fills <see
    /// cref="InputState.Next"/>.
    /// </summary>
    public virtual void ReadDevices(World world) { }

    /// <summary>After each of the world's frames, before anything is drawn.</summary>
    public virtual void Follow(World world) { }

    /// <summary>Draws world-space UI, with blending on and depth tested but not written.</summary>
    public virtual void DrawInScene(World world, Camera camera, SceneView view) { }

    /// <summary>In pixels, over the picture of the scene.</summary>
    public virtual void Draw(World world) { }

    public virtual void Dispose() { }
}
