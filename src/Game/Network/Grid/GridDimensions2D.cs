namespace Vantrel.Game.Network;

/// <summary>How a grid divides the plane. The cell (0, 0) lies at the corner with the smallest x and y.</summary>
public sealed class GridDimensions2D : IGridDimensions2D
{
    public GridDimensions2D(Vector2 topLeft, float width, float height, Vector2 cellSize)
    {
        if (!(width > 0 && height > 0))
            throw new ArgumentException("Width and height must be greater than zero");
        if (!(cellSize.X > 0 && cellSize.Y > 0))
            throw new ArgumentException("Cell width and height must be greater than zero");
        if (float.IsInfinity(width) || float.IsInfinity(height))
            throw new ArgumentException("Width and height must can't be infinite");
        if (float.IsInfinity(cellSize.X) || float.IsInfinity(cellSize.Y))
            throw new ArgumentException("Cell size can't be infinte");
        (TopLeft, Width, Height, CellSize) = (topLeft, width, height, cellSize);
        (Columns, Rows) = ((int)MathF.Ceiling(width / cellSize.X), (int)MathF.Ceiling(height / cellSize.Y));
    }

    public GridDimensions2D(Vector2 topLeft, float width, float height, float cellSize)
        : this(topLeft, width, height, new Vector2(cellSize))
    {
    }

    public GridDimensions2D(Vector2 center, float radius, float cellSize)
        : this(center - new Vector2(radius), radius * 2, radius * 2, cellSize)
    {
    }

    public Vector2 TopLeft { get; }

    public float Width { get; }

    public float Height { get; }

    public Vector2 CellSize { get; }

    public int Columns { get; }

    public int Rows { get; }
}
