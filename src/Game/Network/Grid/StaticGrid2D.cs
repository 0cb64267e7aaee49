namespace Vantrel.Game.Network;

/// <summary>Its units stay where they are until all go.</summary>
public sealed class StaticGrid2D<T, TShape>(GridDimensions2D dimensions) : GridBase2D<T, TShape>(dimensions)
    where T : class
    where TShape : IConvex2D
{
    public void Add(T unit, TShape shape)
    {
        Put(new UnitWrapper(unit, shape));
        Count++;
    }
}
