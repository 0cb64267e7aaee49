namespace Vantrel.Game.Network;

/// <summary>Caches the cells that a shape covers on one grid.</summary>
public readonly struct CachedShape(IGridDimensions2D grid, IConvex2D shape) : IConvex2D
{
    private readonly (int X, int Y)[] supercover = [.. shape.Supercover(grid)];

    public float DistanceSquared(Vector2 position) => shape.DistanceSquared(position);

    /// <summary>Returns the cached cells, whatever grid is passed.</summary>
    public Supercover Supercover(IGridDimensions2D grid) => new(supercover);

    public bool NoContactCertainty<TShape>(TShape other) where TShape : IConvex2D => shape.NoContactCertainty(other);

    public void Project(Vector2 normal, out float min, out float max) => shape.Project(normal, out min, out max);
}
