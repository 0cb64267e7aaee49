namespace Vantrel.Networking.Tests.Wire;

public class WireFormTests
{
    private enum Slot : byte
    {
        Head,
        Hand = 7,
    }

    /// <summary>Peers and save files rely on every byte of these.</summary>
    [TestCaseSource(nameof(Forms))]
    public void ValuesHaveAFixedWireFormat(
        string bytes, Action<ByteWriter> write, Func<ByteReader, object?> read, object? expected)
    {
        var writer = new ByteWriter();
        write(writer);
        Assert.That(Convert.ToHexString(writer.Written), Is.EqualTo(bytes.Replace(" ", "")));
        var reader = new ByteReader(writer.Written.ToArray());
        Assert.That(read(reader), Is.EqualTo(expected));
        Assert.That(reader.Remaining, Is.Zero);
    }

    [TestCase(0ul, 1)]
    [TestCase(240ul, 1)]
    [TestCase(241ul, 2)]
    [TestCase(2287ul, 2)]
    [TestCase(2288ul, 3)]
    [TestCase(67823ul, 3)]
    [TestCase(67824ul, 4)]
    [TestCase(0xFFFFFFul, 4)]
    [TestCase(0x1000000ul, 5)]
    [TestCase(ulong.MaxValue, 9)]
    public void PackedIntegersTakeFewBytesAndReadBack(ulong value, int size)
    {
        var writer = new ByteWriter();
        writer.PackedUInt(value);
        writer.PackedInt((long)value);
        var reader = new ByteReader(writer.Written.ToArray());
        Assert.That(reader.PackedUInt(), Is.EqualTo(value));
        Assert.That(writer.Length - reader.Remaining, Is.EqualTo(size));
        Assert.That(reader.PackedInt(), Is.EqualTo((long)value));
    }

    private static IEnumerable<TestCaseData> Forms()
    {
        yield return Fixed("01", w => w.Bool(true), r => r.Bool(), true);
        yield return Fixed("FEFF", w => w.Int16(-2), r => r.Int16(), (short)-2);
        yield return Fixed("01020304", w => w.Int32(0x04030201), r => r.Int32(), 0x04030201);
        yield return Fixed(
            "0000803F 00000040 00004040", w => w.Vector3(new(1, 2, 3)), r => r.Vector3(), new Vector3(1, 2, 3));
        yield return Fixed("03000000 68C3B6", w => w.Text("hö"), r => r.Text(), "hö");
        yield return Fixed("00000000", w => w.Text(null), r => r.Text(), "");
        yield return ByType("03", (short)-2);
        yield return ByType("F101", 241u);
        yield return ByType("F90000", 1144);
        yield return ByType("FA F00801", 67824ul);
        yield return ByType("07", Slot.Hand);
        yield return ByType("0000803F", 1f);
        yield return ByType("00000000 00000000 00000000 0000803F", Quaternion.Identity);
        yield return ByType("02000000 02 03", new List<int> { 1, -2 });
        yield return ByType("01000000 01000000 61 02", new Dictionary<string, long> { ["a"] = 1 });
        yield return ByType("64 CE", (PackedDirection2)new Vector2(1, -0.509f));
        yield return Fixed("00000000", w => w.Value<int[]?>(null), r => r.Value<int[]?>(), Array.Empty<int>());
    }

    private static TestCaseData Fixed<T>(string bytes, Action<ByteWriter> write, Func<ByteReader, T> read, T expected) =>
        new TestCaseData(bytes, write, (Func<ByteReader, object?>)(reader => read(reader)), expected)
            .SetArgDisplayNames(bytes);

    private static TestCaseData ByType<T>(string bytes, T value) =>
        Fixed(bytes, writer => writer.Value(value), reader => reader.Value<T>(), value);
}
