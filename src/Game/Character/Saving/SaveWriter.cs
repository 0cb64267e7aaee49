using System.Text;

namespace Vantrel.Game.Character;

/// <summary>
/// Writes a record and its nested records as one MS-NRBF message into a reused buffer. Nested records are written
/// inline; number arrays follow the last record, as the format requires.
/// </summary>
internal class SaveWriter : SaveMembers
{
    private const int LIBRARY_ID = 1;
    private const string NUMBERS =
        "System.Int32, mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";
    private const string NUMBER_PAIR = $"System.Collections.Generic.KeyValuePair`2[[{NUMBERS}],[{NUMBERS}]]";
    private const string NUMBER_LIST = $"System.Collections.Generic.List`1[[{NUMBERS}]]";
    private const string NUMBER_TABLE = $"System.Collections.Generic.Dictionary`2[[{NUMBERS}],[{NUMBERS}]]";

    private readonly ByteWriter output = new();
    private readonly Dictionary<object, int> ids = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<string, int> classes = [];
    private readonly List<(int Id, object Numbers)> arrays = [];
    private readonly List<(string Name, MemberKind Kind)> members = [];

    /// <summary>
    /// True during the first pass, which only collects names: the format needs all names before the first value.
    /// </summary>
    private bool isNaming;
    private bool hasList;
    private int lastId;

    public override bool IsReading => false;

    /// <returns>Valid until the next message is written.</returns>
    public ReadOnlySpan<byte> Write<T>(T root) where T : new()
    {
        output.Clear();
        ids.Clear();
        classes.Clear();
        arrays.Clear();
        (lastId, isNaming) = (LIBRARY_ID, false);

        output.Byte((byte)RecordKind.Header);
        output.Int32(lastId + 1);
        output.Int32(-1);
        output.Int32(1);
        output.Int32(0);
        output.Byte((byte)RecordKind.Library);
        output.Int32(LIBRARY_ID);
        ShortText("Vantrel");
        Record(root);
        foreach (var (id, numbers) in arrays)
            Array(id, numbers);
        output.Byte((byte)RecordKind.End);
        return output.Written;
    }

    public override bool Has(string name) => true;

    public override int Value(string name, int value)
    {
        if (!Name(name, MemberKind.Int32))
            output.Int32(value);
        return value;
    }

    public override short Value(string name, short value)
    {
        if (!Name(name, MemberKind.Int16))
            output.Int16(value);
        return value;
    }

    public override byte Value(string name, byte value)
    {
        if (!Name(name, MemberKind.Byte))
            output.Byte(value);
        return value;
    }

    public override float Value(string name, float value)
    {
        // The reader refuses the whole file for such a number.
        if (!float.IsFinite(value))
            throw new InvalidDataException($"{name} is {value}.");
        if (!Name(name, MemberKind.Single))
            output.Single(value);
        return value;
    }

    public override bool Value(string name, bool value)
    {
        if (!Name(name, MemberKind.Boolean))
            output.Bool(value);
        return value;
    }

    public override string Value(string name, string value)
    {
        if (Name(name, MemberKind.Text))
            return value;
        output.Byte((byte)RecordKind.Text);
        output.Int32(++lastId);
        ShortText(value);
        return value;
    }

    public override List<int> Value(string name, List<int> value)
    {
        if (Name(name, MemberKind.Record))
            return value;
        Begin(NUMBER_LIST, ("_items", MemberKind.Numbers), ("_size", MemberKind.Int32), ("_version", MemberKind.Int32));
        DeferArray(value);
        output.Int32(value.Count);
        output.Int32(0);
        return value;
    }

    public override Dictionary<int, int> Value(string name, Dictionary<int, int> value)
    {
        if (Name(name, MemberKind.Record))
            return value;
        Begin(NUMBER_TABLE, ("Version", MemberKind.Int32), ("Comparer", MemberKind.Record), ("HashSize", MemberKind.Int32),
            ("KeyValuePairs", MemberKind.Record));
        output.Int32(0);
        output.Byte((byte)RecordKind.Null);
        output.Int32(value.Count);
        DeferArray(value);
        return value;
    }

    public override T Value<T>(string name, T value)
    {
        if (!Name(name, MemberKind.Record))
            Record(value);
        return value;
    }

    public override IList<T> List<T>(string name, IList<T> list)
    {
        if (isNaming)
        {
            hasList = true;
            members.Add((CountName(name), MemberKind.Int32));
            members.AddRange(list.Select((_, i) => (ElementName(name, i), MemberKind.Record)));
            return list;
        }
        output.Int32(list.Count);
        foreach (var record in list)
            Record(record);
        return list;
    }

    private bool Name(string name, MemberKind kind)
    {
        if (isNaming)
            members.Add((name, kind));
        return isNaming;
    }

    private void Record<T>(T record)
    {
        if (!typeof(T).IsValueType)
        {
            if (ids.TryGetValue(record!, out int known))
            {
                Reference(known);
                return;
            }
            ids.Add(record!, lastId + 1);
        }
        var (name, exchange) = SaveForms.All.Get<T>();
        if (!BeginKnown(name))
        {
            members.Clear();
            (isNaming, hasList) = (true, false);
            exchange(record, this);
            isNaming = false;
            BeginNew($"Vantrel.{name}", members.ToArray(), LIBRARY_ID);
            // Not reused for records with lists: another instance may have other lengths, and so other members.
            if (!hasList)
                classes.Add(name, lastId);
        }
        exchange(record, this);
    }

    private void Begin(string name, params ReadOnlySpan<(string Name, MemberKind Kind)> fields)
    {
        if (BeginKnown(name))
            return;
        BeginNew(name, fields, null);
        classes.Add(name, lastId);
    }

    private bool BeginKnown(string name)
    {
        if (!classes.TryGetValue(name, out int first))
            return false;
        output.Byte((byte)RecordKind.KnownClass);
        output.Int32(++lastId);
        output.Int32(first);
        return true;
    }

    private void BeginNew(string name, ReadOnlySpan<(string Name, MemberKind Kind)> fields, int? library)
    {
        output.Byte((byte)(library == null ? RecordKind.SystemClass : RecordKind.Class));
        output.Int32(++lastId);
        ShortText(name);
        output.Int32(fields.Length);
        foreach (var field in fields)
            ShortText(field.Name);
        foreach (var field in fields)
            output.Byte((byte)((int)field.Kind >> 8));
        foreach (var field in fields)
        {
            if ((byte)field.Kind != 0)
                output.Byte((byte)field.Kind);
        }
        if (library is { } id)
            output.Int32(id);
    }

    private void DeferArray(object numbers)
    {
        arrays.Add((++lastId, numbers));
        Reference(lastId);
    }

    private void Array(int id, object numbers)
    {
        if (numbers is List<int> list)
        {
            output.Byte((byte)RecordKind.NumberArray);
            output.Int32(id);
            output.Int32(list.Count);
            output.Byte((byte)MemberKind.Int32);
            foreach (int number in list)
                output.Int32(number);
            return;
        }
        var table = (Dictionary<int, int>)numbers;
        output.Byte((byte)RecordKind.RecordArray);
        output.Int32(id);
        output.Int32(table.Count);
        foreach (var (key, value) in table)
        {
            Begin(NUMBER_PAIR, ("key", MemberKind.Int32), ("value", MemberKind.Int32));
            output.Int32(key);
            output.Int32(value);
        }
    }

    private void Reference(int id)
    {
        output.Byte((byte)RecordKind.Reference);
        output.Int32(id);
    }

    /// <summary>Writes a string prefixed with its 7-bit encoded length.</summary>
    private void ShortText(string text)
    {
        int size = Encoding.UTF8.GetByteCount(text);
        uint left = (uint)size;
        for (; left >= 0x80; left >>= 7)
            output.Byte((byte)(left | 0x80));
        output.Byte((byte)left);
        Span<byte> bytes = size <= 256 ? stackalloc byte[size] : new byte[size];
        Encoding.UTF8.GetBytes(text, bytes);
        output.Bytes(bytes);
    }

    private enum RecordKind : byte
    {
        Header = 0,
        KnownClass = 1,
        SystemClass = 4,
        Class = 5,
        Text = 6,
        Reference = 9,
        Null = 10,
        End = 11,
        Library = 12,
        NumberArray = 15,
        RecordArray = 16,
    }

    /// <summary>The high byte is the format's binary type, the low byte its primitive type.</summary>
    private enum MemberKind
    {
        Boolean = 1,
        Byte = 2,
        Int16 = 7,
        Int32 = 8,
        Single = 11,
        Text = 1 << 8,
        Record = 2 << 8,
        Numbers = 7 << 8 | Int32,
    }
}
