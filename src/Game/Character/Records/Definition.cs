namespace Vantrel.Game.Character;

/// <summary>
/// The game data that a record names by its id. Screens and stat sums ask for it all the time, so it is looked up again
/// only when the id has changed. Id 0 names nothing.
/// </summary>
internal struct Definition<T> where T : class
{
    private int dataId;
    private T? found;

    /// <param name="table">Static, or it would be made anew at each call.</param>
    public T? Get(int id, Func<OrderedDictionary<int, T>> table) =>
        dataId == id && found != null ? found : id == 0 ? null : Find(id, table());

    public T? Find(int id, OrderedDictionary<int, T> table)
    {
        (dataId, found) = (id, id != 0 && table.TryGetValue(id, out var value) ? value : null);
        return found;
    }
}
