namespace Vantrel.Engine.Rendering;

/// <summary>
/// The surface of a pond or the sea, level and with the object in its middle. What swims in it is told by a trigger on the
/// water layer, not by this.
/// </summary>
public sealed class Water : Renderer
{
    /// <summary>Along x and z.</summary>
    public Vector2 size = new(10);
    public Color color = new(0.24f, 0.42f, 0.42f, 0.85f);

    public override Bounds Bounds => new Bounds(default, new Vector3(size.X, 0.2f, size.Y)).Transform(Transform.Matrix);
}
