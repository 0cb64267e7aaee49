using System.Buffers;

namespace Vantrel.Game.Character;

// Serialization helpers shared by the records. A list too long for its count throws, since truncating it would lose data.
internal static class RecordForms
{
    /// <summary>Up to 255 elements, counted in one byte.</summary>
    public static void SmallCount(this ByteWriter writer, int count) =>
        writer.Byte((byte)Checked(count, byte.MaxValue));

    public static void SmallList<T>(this ByteWriter writer, IList<T> records) where T : NetSerializable
    {
        writer.SmallCount(records.Count);
        writer.All(records);
    }

    public static List<T> SmallList<T>(this ByteReader reader) where T : NetSerializable, new() =>
        reader.All<T>(reader.Byte());

    /// <summary>Up to 32767 records, counted in two bytes.</summary>
    public static void MediumList<T>(this ByteWriter writer, IList<T> records) where T : NetSerializable
    {
        writer.Int16((short)Checked(records.Count, short.MaxValue));
        writer.All(records);
    }

    public static List<T> MediumList<T>(this ByteReader reader) where T : NetSerializable, new() =>
        reader.All<T>(reader.Int16());

    /// <summary>As <see cref="MediumList{T}(ByteWriter, IList{T})"/>, without the generic calls: bags are long.</summary>
    public static void Bag(this ByteWriter writer, IList<CharacterItem> items)
    {
        writer.Int16((short)Checked(items.Count, short.MaxValue));
        var copy = ArrayPool<CharacterItem>.Shared.Rent(items.Count);
        items.CopyTo(copy, 0);
        foreach (var item in copy.AsSpan(0, items.Count))
            item.Serialize(writer);
        ArrayPool<CharacterItem>.Shared.Return(copy, clearArray: true);
    }

    public static List<CharacterItem> Bag(this ByteReader reader)
    {
        int count = reader.Checked(reader.Int16());
        var (items, definitions) = (new List<CharacterItem>(count), GameInstance.Items);
        for (int i = 0; i < count; i++)
        {
            var item = new CharacterItem();
            item.Read(reader, definitions);
            items.Add(item);
        }
        return items;
    }

    /// <summary>The text form for external storage: each number followed by a semicolon.</summary>
    public static string WriteNumbers(IEnumerable<int> numbers) => string.Concat(numbers.Select(number => $"{number};"));

    /// <summary>Throws at a non-numeric part; the numbers before it stay in the list.</summary>
    public static List<int> ReadNumbers(List<int> numbers, string text)
    {
        numbers.Clear();
        foreach (string part in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
            numbers.Add(int.Parse(part));
        return numbers;
    }

    private static int Checked(int count, int most) =>
        count <= most ? count : throw new InvalidOperationException($"A list of {count} can't be written: {most} at most.");

    private static void All<T>(this ByteWriter writer, IList<T> records) where T : NetSerializable
    {
        for (int i = 0, count = records.Count; i < count; i++)
            records[i].Serialize(writer);
    }

    private static List<T> All<T>(this ByteReader reader, int count) where T : NetSerializable, new()
    {
        var records = new List<T>(reader.Checked(count));
        for (int i = 0; i < count; i++)
        {
            var record = new T();
            record.Deserialize(reader);
            records.Add(record);
        }
        return records;
    }
}
