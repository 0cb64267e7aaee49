namespace Vantrel.Game.Character;

internal static class RecordList
{
    /// <summary>Replaces the contents with the given records, which may come from the list itself.</summary>
    public static void ReplaceAll<T>(this IList<T> list, IEnumerable<T> records)
    {
        T[] taken = [.. records];
        list.Clear();
        foreach (var record in taken)
            list.Add(record);
    }
}
