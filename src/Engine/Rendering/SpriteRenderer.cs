namespace Vantrel.Engine.Rendering;

/// <summary>Draws a sprite at its object.</summary>
public sealed class SpriteRenderer : Renderer
{
    public Sprite? sprite;
    public Color color = Color.White;
    public bool flipX;
    public bool flipY;

    /// <summary>
    /// The object's position within the sprite, 0 to 1 from the bottom left: a character's feet, for example.
    /// </summary>
    public Vector2 pivot = new(0.5f);

    /// <summary>The higher lies in front.</summary>
    public int sortingOrder;

    public override Bounds Bounds
    {
        get
        {
            var size = sprite?.Size ?? default;
            return new Bounds(new Vector3((new Vector2(0.5f) - pivot) * size, 0), new Vector3(size, 0))
                .Transform(Transform.Matrix);
        }
    }
}
