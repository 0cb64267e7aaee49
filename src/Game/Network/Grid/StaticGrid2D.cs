namespace Vantrel.Game.Network;

/// <summary>A spatial grid whose units can't be moved or removed, only cleared.</summary>
public class StaticGrid2D<T, TShape>(GridDimensions2D dimensions) : GridBase2D<T, TShape>(dimensions)
    where T : class
    where TShape : IConvex2D
{
    public void Add(T unit, TShape shape)
    {
        Put(new UnitWrapper(unit, shape));
        Count++;
    }
}
