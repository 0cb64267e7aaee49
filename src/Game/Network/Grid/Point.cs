namespace Vantrel.Game.Network;

/// <summary>A point. It covers exactly one cell: the nearest, when it is outside the grid.</summary>
public readonly record struct Point(float X, float Y) : IConvex2D
{
    public Point(Vector2 position) : this(position.X, position.Y) { }

    private Vector2 Position => new(X, Y);

    public float DistanceSquared(Vector2 position) => Vector2.DistanceSquared(position, Position);

    public Supercover Supercover(IGridDimensions2D grid) => Network.Supercover.Cell(grid, Position);

    public bool NoContactCertainty<TShape>(TShape shape) where TShape : IConvex2D => shape.DistanceSquared(Position) > 0;

    public void Project(Vector2 normal, out float min, out float max) => min = max = Vector2.Dot(normal, Position);
}
