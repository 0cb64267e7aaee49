using System.Formats.Nrbf;

namespace Vantrel.Game.Character;

/// <summary>
/// Reads the members of one record in a save file. The caller decides which type is created, never the file: its type
/// names are only compared.
/// </summary>
internal sealed class SaveReader(ClassRecord record) : SaveMembers
{
    public override bool IsReading => true;

    /// <summary>Throws <see cref="InvalidDataException"/> for whatever is wrong with the file.</summary>
    public static T Read<T>(byte[] file) where T : new()
    {
        try
        {
            return Make<T>(NrbfDecoder.DecodeClassRecord(new MemoryStream(file)));
        }
        catch (Exception fault) when (fault is not OutOfMemoryException)
        {
            throw new InvalidDataException(fault.Message, fault);
        }
    }

    public override bool Has(string name) => record.HasMember(name);

    public override int Value(string name, int value) => record.GetInt32(name);

    public override short Value(string name, short value) => record.GetInt16(name);

    public override byte Value(string name, byte value) => record.GetByte(name);

    public override float Value(string name, float value) => record.GetSingle(name) is var number && float.IsFinite(number)
        ? number
        : throw new InvalidDataException($"{name} is {number}.");

    public override bool Value(string name, bool value) => record.GetBoolean(name);

    public override string Value(string name, string value) => record.GetString(name) ?? "";

    public override List<int> Value(string name, List<int> value) =>
        record.GetClassRecord(name) is { } list ? [.. Elements<int>(list)] : [];

    public override Dictionary<int, int> Value(string name, Dictionary<int, int> value)
    {
        var table = new Dictionary<int, int>();
        if (record.GetClassRecord(name)?.GetArrayRecord("KeyValuePairs") is not SZArrayRecord<SerializationRecord> pairs)
            return table;
        foreach (var pair in pairs.GetArray().OfType<ClassRecord>())
            table[pair.GetInt32("key")] = pair.GetInt32("value");
        return table;
    }

    public override T Value<T>(string name, T value) =>
        Make<T>(record.GetClassRecord(name) ?? throw new InvalidDataException($"{name} is missing."));

    public override IList<T> List<T>(string name, IList<T> list)
    {
        var read = new List<T>();
        if (Has(CountName(name)))
        {
            for (int i = record.GetInt32(CountName(name)); read.Count < i;)
                read.Add(Value(ElementName(name, read.Count), new T()));
        }
        else if (Has(name) && record.GetClassRecord(name) is { } whole)
        {
            // Older files store the whole list as one member.
            read.AddRange(Elements<SerializationRecord>(whole).Cast<ClassRecord>().Select(Make<T>));
        }
        return read;
    }

    /// <summary>The elements of a serialized List, whose backing array may be longer than its size.</summary>
    private static IEnumerable<T> Elements<T>(ClassRecord list) =>
        ((SZArrayRecord<T>)list.GetArrayRecord("_items")!).GetArray().Take(list.GetInt32("_size"))!;

    private static T Make<T>(ClassRecord record) where T : new()
    {
        var (name, exchange) = SaveForms.All.Get<T>();
        string found = record.TypeName.FullName;
        if (found != name && found != $"Vantrel.{name}")
            throw new InvalidDataException($"{found} where {name} belongs.");
        return exchange(new T(), new SaveReader(record));
    }
}
