namespace Vantrel.Game.Control;

/// <summary>Sorts sprites on a 2D map by Y: lower ones are drawn in front.</summary>
public sealed class ObjectSorter : Component, IComparable<ObjectSorter>
{
    /// <summary>Steps in a unit of height.</summary>
    public int precision = 100;
    public int offset;

    /// <summary>The alpha of what hides the player.</summary>
    public float fadeFactor = 0.5f;

    private SpriteRenderer? spriteRenderer;
    private Color defaultColor;

    public int Order => spriteRenderer?.sortingOrder ?? 0;

    /// <summary>How many players it hides.</summary>
    private int Hidden
    {
        get;
        set
        {
            field = Math.Max(value, 0);
            spriteRenderer?.color = field > 0 ? defaultColor with { A = fadeFactor } : defaultColor;
        }
    }

    public int CompareTo(ObjectSorter? other) => Order.CompareTo(other?.Order ?? int.MinValue);

    public void FadeOut() => Hidden++;

    /// <summary>Once for each time that it was faded out.</summary>
    public void FadeIn() => Hidden--;

    protected override void OnBegin()
    {
        spriteRenderer = SceneObject.Get<SpriteRenderer>();
        defaultColor = spriteRenderer?.color ?? default;
        // A zone may ask for the order before the first frame.
        OnAfterFrame();
    }

    /// <summary>A rider has only now reached the place of its seat.</summary>
    protected override void OnAfterFrame() =>
        spriteRenderer?.sortingOrder = (int)MathF.Round(-(Transform.Position.Y + offset) * precision);
}
