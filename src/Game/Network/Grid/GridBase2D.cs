namespace Vantrel.Game.Network;

/// <summary>
/// A spatial grid: stores units in the cells that their shapes cover, so that queries test only nearby ones. Not
/// thread-safe.
/// </summary>
/// <typeparam name="TShape">
/// The units' shape type. A struct avoids boxing; <see cref="IConvex2D"/> allows mixed shapes.
/// </typeparam>
public abstract partial class GridBase2D<T, TShape>(GridDimensions2D dimensions) : IGrid2D<T>
    where T : class where TShape : IConvex2D
{
    private List<UnitWrapper>?[,] cells = new List<UnitWrapper>?[dimensions.Columns, dimensions.Rows];
    private int queryNumber;

    public GridDimensions2D Dimensions => dimensions;

    public virtual int Count { get; private protected set; }

    /// <summary>In the last <see cref="ContactWhich"/> that went to its end.</summary>
    public float AverageUnitsPerCell { get; private set; }

    /// <summary>A moving average in which the latest query has half the weight.</summary>
    public float AverageCellsSearched { get; private set; }

    /// <summary>Cells that hold a unit or have held one.</summary>
    public int OpenCells => cells.Cast<object?>().Count(static cell => cell != null);

    private float Diagonal => new Vector2(dimensions.Width, dimensions.Height).Length();

    /// <summary>The first unit found that touches a shape.</summary>
    public virtual T? FirstContact<TQuery>(TQuery shape) where TQuery : IConvex2D
    {
        var contacts = Contact(shape).GetEnumerator();
        if (contacts.MoveNext())
            return contacts.Current;
        CountCells(contacts.CellsSearched);
        return null;
    }

    public virtual T? FirstContactWhich<TQuery>(TQuery shape, Predicate<T> predicate) where TQuery : IConvex2D
    {
        foreach (var unit in new Contacts<TQuery>(this, shape, predicate))
            return unit;
        return null;
    }

    /// <summary>Lazily enumerates the units that touch a shape. Queries can't be nested or interleaved.</summary>
    public virtual Contacts<TQuery> Contact<TQuery>(TQuery shape) where TQuery : IConvex2D => new(this, shape, null);

    public virtual Contacts<TQuery> ContactWhich<TQuery>(TQuery shape, Predicate<T> predicate) where TQuery : IConvex2D =>
        new(this, shape, predicate) { IsCounted = true };

    /// <summary>The unit whose shape is nearest to a point; of equally near ones the first found.</summary>
    public virtual T? GetNearest(Vector2 position) => GetNearest(position, Diagonal);

    public virtual T? GetNearest(Vector2 position, float maxDistance) => FindNearest(position, maxDistance, null);

    public virtual T? GetNearestWhich(Vector2 position, Predicate<T> predicate) =>
        GetNearestWhich(position, Diagonal, predicate);

    public virtual T? GetNearestWhich(Vector2 position, float maxDistance, Predicate<T> predicate) =>
        FindNearest(position, maxDistance, predicate);

    public virtual void Clear()
    {
        cells = new List<UnitWrapper>?[dimensions.Columns, dimensions.Rows];
        Count = 0;
    }

    IEnumerable<T> IGrid2D<T>.Contact<TQuery>(TQuery shape) => Enumerate(Contact(shape));

    IEnumerable<T> IGrid2D<T>.ContactWhich<TQuery>(TQuery shape, Predicate<T> predicate) =>
        Enumerate(ContactWhich(shape, predicate));

    private static IEnumerable<T> Enumerate<TQuery>(Contacts<TQuery> contacts) where TQuery : IConvex2D
    {
        foreach (var unit in contacts)
            yield return unit;
    }

    private protected void Put(UnitWrapper unit)
    {
        foreach (var (x, y) in unit.Shape.Supercover(dimensions))
            (cells[x, y] ??= []).Add(unit);
    }

    private protected void Take(UnitWrapper unit)
    {
        foreach (var (x, y) in unit.Shape.Supercover(dimensions))
            cells[x, y]!.Remove(unit);
    }

    /// <summary>Doubles the search radius until a unit is found.</summary>
    private T? FindNearest(Vector2 position, float maxDistance, Predicate<T>? predicate)
    {
        T? nearest = null;
        float radius = MathF.Min(dimensions.CellSize.X, dimensions.CellSize.Y) / 2;
        do
        {
            radius = MathF.Min(radius * 2, maxDistance);
            float nearestSquared = radius * radius;
            foreach (var (x, y) in new Circle(position, radius).Supercover(dimensions))
            {
                if (cells[x, y] is not { } cell)
                    continue;
                foreach (var unit in cell)
                {
                    float distanceSquared = unit.Shape.DistanceSquared(position);
                    if (distanceSquared < nearestSquared && predicate?.Invoke(unit.Unit) != false)
                        (nearest, nearestSquared) = (unit.Unit, distanceSquared);
                }
            }
        }
        while (nearest == null && radius < maxDistance);
        return nearest;
    }

    private void CountCells(int searched) => AverageCellsSearched = (AverageCellsSearched + searched) / 2;

    /// <summary>One for each unit, in all cells that it lies in.</summary>
    private protected sealed class UnitWrapper(T unit, TShape shape)
    {
        private int lastQueryNumber;

        public T Unit => unit;

        public TShape Shape { get; set; } = shape;

        /// <summary>True the first time that a query visits the unit.</summary>
        public bool Once(int queryNumber)
        {
            bool isNew = queryNumber != lastQueryNumber;
            lastQueryNumber = queryNumber;
            return isNew;
        }
    }

    /// <summary>A query's results, for <c>foreach</c>. Can be enumerated repeatedly.</summary>
    public struct Contacts<TQuery> where TQuery : IConvex2D
    {
        private readonly GridBase2D<T, TShape> grid;
        private readonly TQuery shape;
        private readonly Predicate<T>? predicate;
        private Supercover cells;
        private List<UnitWrapper>? cell;
        private int queryNumber;
        private int next;
        private int unitsSearched;

        internal Contacts(GridBase2D<T, TShape> grid, TQuery shape, Predicate<T>? predicate) =>
            (this.grid, this.shape, this.predicate) = (grid, shape, predicate);

        public T Current { get; private set; } = null!;

        internal bool IsCounted { get; init; }

        internal int CellsSearched { get; private set; }

        public readonly Contacts<TQuery> GetEnumerator() =>
            this with { cells = shape.Supercover(grid.Dimensions), queryNumber = ++grid.queryNumber };

        public bool MoveNext()
        {
            while (true)
            {
                while (next < cell?.Count)
                {
                    var unit = cell[next++];
                    if (!unit.Once(queryNumber)
                        || shape.NoContactCertainty(unit.Shape) || unit.Shape.NoContactCertainty(shape)
                        || predicate?.Invoke(unit.Unit) == false)
                    {
                        continue;
                    }
                    Current = unit.Unit;
                    return true;
                }
                if (!cells.MoveNext())
                    break;
                cell = grid.cells[cells.Current.X, cells.Current.Y];
                next = 0;
                CellsSearched++;
                unitsSearched += cell?.Count ?? 0;
            }
            if (IsCounted)
            {
                grid.CountCells(CellsSearched);
                grid.AverageUnitsPerCell = (float)unitsSearched / Math.Max(CellsSearched, 1);
            }
            return false;
        }
    }
}
