namespace Vantrel.Engine.Rendering;

/// <summary>A flat picture, centred on its object.</summary>
public sealed class SpriteRenderer : Renderer
{
    public Sprite? sprite;
    public Color color = Color.White;
    public bool flipX;
    public bool flipY;

    /// <summary>The higher lies in front.</summary>
    public int sortingOrder;

    public override Bounds Bounds =>
        new Bounds(default, new Vector3(sprite?.Size ?? default, 0)).Transform(Transform.Matrix);
}
