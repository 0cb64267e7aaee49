using Vantrel.Desktop.Drawing;

namespace Vantrel.Desktop;

/// <summary>
/// Something that joins the world to the window: devices, loudspeakers, the widgets on the screen. Made when the window is
/// open, disposed before it closes.
/// </summary>
internal abstract class WindowPart : IDisposable
{
    /// <summary>
    /// Several times a frame, each time after the window has looked at the devices: a look forgets what the last one found,
    /// and a short click would be lost between two frames. Fills <see cref="InputState.Next"/>.
    /// </summary>
    public virtual void ReadDevices(World world) { }

    /// <summary>After each of the world's frames, before anything is drawn.</summary>
    public virtual void Follow(World world) { }

    /// <summary>For signs that stand in the scene; with blending on and depth tested but not written.</summary>
    public virtual void DrawInScene(World world, Camera camera, SceneView view) { }

    /// <summary>In pixels, over the picture of the scene.</summary>
    public virtual void Draw(World world) { }

    public virtual void Dispose() { }
}
