namespace Vantrel.Game.Network;

/// <summary>An axis-aligned box.</summary>
/// <param name="TopLeft">The minimum corner.</param>
/// <param name="BottomRight">The maximum corner.</param>
public readonly record struct AABB(Vector2 TopLeft, Vector2 BottomRight) : IConvex2D
{
    public AABB(Vector2 topLeft, float width, float height) : this(topLeft, topLeft + new Vector2(width, height)) { }

    public float DistanceSquared(Vector2 position) =>
        Vector2.DistanceSquared(position, Vector2.Max(Vector2.Min(position, BottomRight), TopLeft));

    public Supercover Supercover(IGridDimensions2D grid) =>
        Network.Supercover.Box(grid, TopLeft - grid.TopLeft, BottomRight - grid.TopLeft);

    public bool NoContactCertainty<TShape>(TShape shape) where TShape : IConvex2D =>
        IsApart(shape, Vector2.UnitY) || IsApart(shape, Vector2.UnitX);

    public void Project(Vector2 normal, out float min, out float max)
    {
        var (one, other) = (normal * TopLeft, normal * BottomRight);
        (min, max) = (Vector2.Sum(Vector2.Min(one, other)), Vector2.Sum(Vector2.Max(one, other)));
    }

    private bool IsApart<TShape>(TShape shape, Vector2 normal) where TShape : IConvex2D
    {
        shape.Project(normal, out float shapeMin, out float shapeMax);
        Project(normal, out float min, out float max);
        return IConvex2D.IntervalDistance(shapeMin, shapeMax, min, max) > 0;
    }
}
