using System.Buffers.Binary;
using System.Text;

namespace Vantrel.Engine.Widgets;

/// <summary>
/// Glyph metrics from a TrueType file, the same with and without a window. Font sizes are rounded to whole pixels, as the
/// renderer does, so text is measured exactly as it is drawn.
/// </summary>
public sealed class Font
{
    private const string LIBRARY = "fonts/Inter.dll";
    private const int PAIR_ADJUSTMENT = 2;

    /// <summary>
    /// Code points below this (Latin, Greek, Cyrillic) are looked up in an array instead of a dictionary.
    /// </summary>
    private const int COMMON = 0x500;

    private static readonly Lazy<Font> RegularFile = new(() => Load("Inter-Medium"));
    private static readonly Lazy<Font> BoldFile = new(() => Load("Inter-Bold"));

    private readonly byte[] file;
    private readonly ushort[] common = new ushort[COMMON];
    private readonly Dictionary<int, ushort> rare = [];
    private readonly ushort[] widths;
    private readonly Dictionary<uint, short> pairs = [];
    private readonly List<KerningClasses> kerning = [];
    private readonly int unitsPerEm;
    private readonly int ascent;
    private readonly int height;

    public Font(byte[] file)
    {
        this.file = file;
        var tables = new Dictionary<string, int>();
        for (int i = 0, count = U16(4); i < count; i++)
            tables[Encoding.ASCII.GetString(file, 12 + i * 16, 4)] = I32(12 + i * 16 + 8);
        int header = tables["hhea"];
        ascent = I16(header + 4);
        height = ascent - I16(header + 6);
        unitsPerEm = U16(tables["head"] + 18);
        widths = ReadWidths(tables["hmtx"], U16(header + 34), U16(tables["maxp"] + 4));
        ReadLetters(tables["cmap"]);
        if (tables.TryGetValue("GPOS", out int positions))
            ReadKerning(positions);
    }

    public static Font Regular => RegularFile.Value;

    public static Font Bold => BoldFile.Value;

    public ReadOnlyMemory<byte> File => file;

    /// <summary>From ascent to descent, which is also the line height.</summary>
    public int PixelHeight(float size) => Math.Max(1, (int)MathF.Round(size * height / unitsPerEm));

    /// <summary>Pixels per font unit.</summary>
    public float Scale(int pixelHeight) => (float)pixelHeight / height;

    /// <summary>0 for a letter that the font lacks.</summary>
    public int Glyph(int letter) => letter < COMMON ? common[letter] : rare.GetValueOrDefault(letter);

    /// <summary>In font units, like <see cref="Kerning"/>.</summary>
    public int Width(int glyph) => widths[glyph];

    /// <summary>The adjustment of the advance between two glyphs.</summary>
    public int Kerning(int left, int right)
    {
        if (pairs.TryGetValue((uint)left << 16 | (uint)right, out short value))
            return value;
        foreach (var classes in kerning)
        {
            int first = classes.First[left];
            if (first != KerningClasses.NOT_COVERED)
                return classes.Values[first, classes.Second[right]];
        }
        return 0;
    }

    private static Font Load(string name) => new(FontFiles.Read(Path.Combine(AppContext.BaseDirectory, LIBRARY), name));

    private static int ValueSize(int format) => 2 * BitOperations.PopCount((uint)format);

    private int U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(file.AsSpan(at));

    private short I16(int at) => BinaryPrimitives.ReadInt16BigEndian(file.AsSpan(at));

    private int I32(int at) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(at));

    /// <summary>The last width applies to all remaining glyphs.</summary>
    private ushort[] ReadWidths(int table, int given, int glyphs)
    {
        var read = new ushort[glyphs];
        for (int i = 0; i < glyphs; i++)
            read[i] = (ushort)U16(table + Math.Min(i, given - 1) * 4);
        return read;
    }

    private void ReadLetters(int table)
    {
        const int ALL_LETTERS = 12;
        for (int i = 0, count = U16(table + 2); i < count; i++)
        {
            int map = table + I32(table + 8 + i * 8);
            if (U16(map) != ALL_LETTERS)
                continue;
            for (int group = 0, groups = I32(map + 12); group < groups; group++)
            {
                int at = map + 16 + group * 12, start = I32(at), end = I32(at + 4), glyph = I32(at + 8);
                for (int letter = start; letter <= end; letter++)
                {
                    if (letter < COMMON)
                        common[letter] = (ushort)(glyph + letter - start);
                    else
                        rare[letter] = (ushort)(glyph + letter - start);
                }
            }
            return;
        }
        throw new InvalidDataException("The font has no table of all its letters.");
    }

    private void ReadKerning(int positions)
    {
        int lookups = positions + U16(positions + 8);
        for (int i = 0, count = U16(lookups); i < count; i++)
        {
            int lookup = lookups + U16(lookups + 2 + i * 2);
            if (U16(lookup) != PAIR_ADJUSTMENT)
                continue;
            for (int part = 0, parts = U16(lookup + 4); part < parts; part++)
                ReadPairs(lookup + U16(lookup + 6 + part * 2));
        }
    }

    /// <summary>A table of single pairs, or of pairs of classes. Only the first glyph's width matters.</summary>
    private void ReadPairs(int table)
    {
        const int WIDTH = 4;
        int firstFormat = U16(table + 4), secondFormat = U16(table + 6);
        if ((firstFormat & WIDTH) == 0)
            return;
        int width = ValueSize(firstFormat & (WIDTH - 1)), size = ValueSize(firstFormat) + ValueSize(secondFormat);
        var covered = ReadCoverage(table + U16(table + 2));
        if (U16(table) == 1)
        {
            for (int i = 0; i < covered.Count; i++)
            {
                int set = table + U16(table + 10 + i * 2);
                for (int pair = 0, count = U16(set); pair < count; pair++)
                {
                    int at = set + 2 + pair * (2 + size);
                    pairs[(uint)covered[i] << 16 | (uint)U16(at)] = I16(at + 2 + width);
                }
            }
            return;
        }

        var values = new short[U16(table + 12), U16(table + 14)];
        for (int first = 0; first < values.GetLength(0); first++)
        {
            for (int second = 0; second < values.GetLength(1); second++)
                values[first, second] = I16(table + 16 + (first * values.GetLength(1) + second) * size + width);
        }
        var firstClasses = ReadClasses(table + U16(table + 8));
        var coveredClasses = new ushort[widths.Length];
        Array.Fill(coveredClasses, KerningClasses.NOT_COVERED);
        foreach (int glyph in covered)
            coveredClasses[glyph] = firstClasses[glyph];
        kerning.Add(new KerningClasses(coveredClasses, ReadClasses(table + U16(table + 10)), values));
    }

    private List<int> ReadCoverage(int table)
    {
        var glyphs = new List<int>();
        for (int i = 0, count = U16(table + 2); i < count; i++)
        {
            if (U16(table) == 1)
                glyphs.Add(U16(table + 4 + i * 2));
            else
                for (int glyph = U16(table + 4 + i * 6); glyph <= U16(table + 6 + i * 6); glyph++)
                    glyphs.Add(glyph);
        }
        return glyphs;
    }

    private ushort[] ReadClasses(int table)
    {
        var classes = new ushort[widths.Length];
        if (U16(table) == 1)
        {
            for (int i = 0, count = U16(table + 4); i < count; i++)
                classes[U16(table + 2) + i] = (ushort)U16(table + 6 + i * 2);
            return classes;
        }
        for (int i = 0, count = U16(table + 2); i < count; i++)
        {
            for (int glyph = U16(table + 4 + i * 6); glyph <= U16(table + 6 + i * 6); glyph++)
                classes[glyph] = (ushort)U16(table + 8 + i * 6);
        }
        return classes;
    }

    /// <summary>Class-based kerning: each glyph's class on either side, and the adjustment per pair of classes.</summary>
    private sealed record KerningClasses(ushort[] First, ushort[] Second, short[,] Values)
    {
        public const ushort NOT_COVERED = ushort.MaxValue;
    }
}
