namespace Vantrel.Game.Character;

internal static class RecordList
{
    /// <summary>Takes over the records, not the list. They may come from the very list that they go into.</summary>
    public static void ReplaceAll<T>(this IList<T> list, IEnumerable<T> records)
    {
        T[] taken = [.. records];
        list.Clear();
        foreach (var record in taken)
            list.Add(record);
    }
}
