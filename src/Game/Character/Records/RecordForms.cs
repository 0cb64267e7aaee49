namespace Vantrel.Game.Character;

// Forms that several records share.
internal static class RecordForms
{
    /// <summary>A count in one byte. A longer list is a fault of whoever made it: cut or wrapped it would lose things.</summary>
    public static void SmallCount(this ByteWriter writer, int count) => writer.Byte(
        count <= byte.MaxValue ? (byte)count : throw new InvalidOperationException($"{count} elements; 255 can be written."));

    public static void MediumCount(this ByteWriter writer, int count) => writer.Int16(
        count <= short.MaxValue ? (short)count : throw new InvalidOperationException($"{count} elements; 32767 can be written."));

    public static void WriteAll<T>(this ByteWriter writer, IList<T> records) where T : NetSerializable
    {
        foreach (var record in records)
            record.Serialize(writer);
    }

    /// <param name="smallest">Bytes that a record takes at least.</param>
    public static List<T> ReadAll<T>(this ByteReader reader, int count, int smallest) where T : NetSerializable, new()
    {
        var records = new List<T>(reader.Checked(count, smallest));
        for (int i = 0; i < count; i++)
        {
            var record = new T();
            record.Deserialize(reader);
            records.Add(record);
        }
        return records;
    }

    /// <summary>Numbers as one text, each followed by a semicolon, for storage elsewhere.</summary>
    public static string WriteNumbers(IEnumerable<int> numbers) => string.Concat(numbers.Select(number => $"{number};"));

    /// <summary>What was read before a part that is no number stays in the list.</summary>
    public static List<int> ReadNumbers(List<int> numbers, string text)
    {
        numbers.Clear();
        foreach (string part in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
            numbers.Add(int.Parse(part));
        return numbers;
    }
}
