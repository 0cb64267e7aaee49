namespace Vantrel.Engine.Rendering;

/// <summary>
/// A level water surface, centred on the object. Purely visual: swimming is detected by a trigger on the water layer.
/// </summary>
public sealed class Water : Renderer
{
    /// <summary>Along x and z.</summary>
    public Vector2 size = new(10);
    public Color color = new(0.24f, 0.42f, 0.42f, 0.85f);

    public override Bounds Bounds => new Bounds(default, new Vector3(size.X, 0.2f, size.Y)).Transform(Transform.Matrix);
}
