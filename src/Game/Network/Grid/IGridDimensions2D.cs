namespace Vantrel.Game.Network;

/// <summary>What a shape needs to know of a grid to find the cells that it covers.</summary>
public interface IGridDimensions2D
{
    /// <summary>The corner with the smallest x and y.</summary>
    Vector2 TopLeft { get; }

    float Width { get; }

    float Height { get; }

    Vector2 CellSize { get; }

    int Columns { get; }

    int Rows { get; }
}
