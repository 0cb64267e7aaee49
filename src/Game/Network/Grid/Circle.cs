namespace Vantrel.Game.Network;

public readonly record struct Circle(Vector2 Center, float Radius) : IConvex2D
{
    public Circle(float x, float y, float radius) : this(new Vector2(x, y), radius) { }

    public float DistanceSquared(Vector2 position)
    {
        float distance = MathF.Max(0, Vector2.Distance(position, Center) - Radius);
        return distance * distance;
    }

    /// <summary>The cells of its bounding box.</summary>
    public Supercover Supercover(IGridDimensions2D grid)
    {
        var (center, reach) = (Center - grid.TopLeft, new Vector2(Radius));
        return Network.Supercover.Box(grid, center - reach, center + reach);
    }

    public bool NoContactCertainty<TShape>(TShape shape) where TShape : IConvex2D =>
        shape.DistanceSquared(Center) > Radius * Radius;

    public void Project(Vector2 normal, out float min, out float max)
    {
        float center = Vector2.Dot(normal, Center);
        (min, max) = (center - Radius, center + Radius);
    }
}
