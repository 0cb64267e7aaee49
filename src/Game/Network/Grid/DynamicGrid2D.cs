namespace Vantrel.Game.Network;

/// <summary>A spatial grid whose units can be moved and removed by key.</summary>
public class DynamicGrid2D<TKey, T, TShape>(GridDimensions2D dimensions) : GridBase2D<T, TShape>(dimensions)
    where TKey : notnull
    where T : class
    where TShape : IConvex2D
{
    private readonly Dictionary<TKey, UnitWrapper> wrappers = [];

    public T this[TKey key] => wrappers[key].Unit;

    public IEnumerable<T> Units => wrappers.Values.Select(static wrapper => wrapper.Unit);

    /// <returns>False, and nothing changes, when the key is there already.</returns>
    public bool Add(TKey key, T unit, TShape shape)
    {
        var wrapper = new UnitWrapper(unit, shape);
        if (!wrappers.TryAdd(key, wrapper))
            return false;
        Put(wrapper);
        Count++;
        return true;
    }

    public bool Remove(TKey key)
    {
        if (!wrappers.Remove(key, out var wrapper))
            return false;
        Take(wrapper);
        Count--;
        return true;
    }

    /// <summary>Moves a unit, if the key is there.</summary>
    public void Update(TKey key, TShape shape)
    {
        if (!wrappers.TryGetValue(key, out var wrapper))
            return;
        Take(wrapper);
        wrapper.Shape = shape;
        Put(wrapper);
    }

    public override void Clear()
    {
        base.Clear();
        wrappers.Clear();
    }
}
