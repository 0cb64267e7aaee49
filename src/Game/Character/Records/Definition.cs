namespace Vantrel.Game.Character;

/// <summary>
/// Caches the game data that a record refers to by id. Screens and stat sums read it constantly, so it is looked up
/// again only when the id has changed. Id 0 means none.
/// </summary>
internal struct Definition<T> where T : class
{
    private int dataId;
    private T? found;

    /// <param name="table">Pass a static lambda, or each call allocates a delegate.</param>
    public T? Get(int id, Func<OrderedDictionary<int, T>> table) =>
        dataId == id && found != null ? found : id == 0 ? null : Find(id, table());

    public T? Find(int id, OrderedDictionary<int, T> table)
    {
        (dataId, found) = (id, id != 0 && table.TryGetValue(id, out var value) ? value : null);
        return found;
    }
}
