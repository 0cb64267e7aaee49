namespace Vantrel.Engine.Rendering;

/// <summary>A flat picture that stands on its object, or round it.</summary>
public sealed class SpriteRenderer : Renderer
{
    public Sprite? sprite;
    public Color color = Color.White;
    public bool flipX;
    public bool flipY;

    /// <summary>Where in the picture its object is, from the left bottom corner to the right top one: the feet of a figure.</summary>
    public Vector2 pivot = new(0.5f);

    /// <summary>The higher lies in front.</summary>
    public int sortingOrder;

    public override Bounds Bounds
    {
        get
        {
            var size = sprite?.Size ?? default;
            return new Bounds(new Vector3((new Vector2(0.5f) - pivot) * size, 0), new Vector3(size, 0)).Transform(Transform.Matrix);
        }
    }
}
