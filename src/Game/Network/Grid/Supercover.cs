namespace Vantrel.Game.Network;

/// <summary>Cells of a grid, by column and row, found one after another so that a search may stop early.</summary>
public struct Supercover
{
    private readonly (int X, int Y)[]? known;
    private readonly (int X, int Y) first;
    private readonly (int X, int Y) last;
    private readonly bool isLine;
    private Line.Walk walk;
    private int next;

    /// <summary>Enumerates cached cells.</summary>
    internal Supercover((int X, int Y)[] known) => this.known = known;

    internal Supercover(Line.Walk walk) => (this.walk, isLine) = (walk, true);

    private Supercover(Vector2 first, Vector2 last)
    {
        this.first = ((int)first.X, (int)first.Y);
        this.last = ((int)last.X, (int)last.Y);
        Current = (this.first.X, this.first.Y - 1);
    }

    public (int X, int Y) Current { get; private set; }

    public readonly Supercover GetEnumerator() => this;

    public bool MoveNext()
    {
        if (known != null)
        {
            if (next == known.Length)
                return false;
            Current = known[next++];
            return true;
        }
        if (isLine)
        {
            bool isFound = walk.MoveNext();
            Current = walk.Current;
            return isFound;
        }
        // Column by column.
        Current = Current.Y < last.Y ? (Current.X, Current.Y + 1) : (Current.X + 1, first.Y);
        return Current.X <= last.X && first.Y <= last.Y;
    }

    /// <summary>The cells of an axis-aligned box, clipped to the grid.</summary>
    /// <param name="from">Relative to the grid's corner, like <paramref name="to"/>.</param>
    internal static Supercover Box(IGridDimensions2D grid, Vector2 from, Vector2 to) =>
        new(Vector2.Max(from / grid.CellSize, Vector2.Zero), Vector2.Min(to / grid.CellSize, LastCell(grid)));

    /// <summary>The one that holds a point, or the nearest to it.</summary>
    internal static Supercover Cell(IGridDimensions2D grid, Vector2 position)
    {
        var cell = Vector2.Min(Vector2.Max((position - grid.TopLeft) / grid.CellSize, Vector2.Zero), LastCell(grid));
        return new Supercover(cell, cell);
    }

    private static Vector2 LastCell(IGridDimensions2D grid) => new(grid.Columns - 1, grid.Rows - 1);
}
