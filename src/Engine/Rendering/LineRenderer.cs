namespace Vantrel.Engine.Rendering;

/// <summary>A camera-facing strip along some points: tracers, ropes, threads of light.</summary>
public sealed class LineRenderer : Renderer
{
    /// <summary>In local space.</summary>
    public List<Vector3> points = [];
    public float width = 0.1f;
    public Color color = Color.White;

    /// <summary>1 is unlit; 0 is lit by the scene, like a rope.</summary>
    public float glow = 1;

    /// <summary>The last point is joined to the first.</summary>
    public bool loop;

    public override Bounds Bounds
    {
        get
        {
            var bounds = Bounds.Around(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(points));
            return new Bounds(bounds.Center, bounds.Size + new Vector3(width)).Transform(Transform.Matrix);
        }
    }
}
