using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vantrel.Desktop.Widgets;

/// <summary>
/// Textured quads, batched into one draw call for each run of the same texture. They stay on the GPU until they are rebuilt.
/// </summary>
internal sealed unsafe class Quads : IDisposable
{
    /// <summary>Limited by 16-bit indices.</summary>
    private const int MOST_AT_ONCE = 16000;
    private const int UNSIGNED_SHORT = 0x1403;

    private readonly List<Corner> corners = [];
    private readonly List<(uint Texture, int End)> runs = [];
    private readonly List<(uint Array, uint Buffer)> pages = [];
    private readonly uint indices;
    private bool isSent;

    /// <param name="indices">From <see cref="MakeIndices"/>; shared by all.</param>
    public Quads(uint indices)
    {
        this.indices = indices;
    }

    public int Count => corners.Count / 4;

    /// <summary>The order in which two triangles use four corners.</summary>
    public static uint MakeIndices()
    {
        var list = new ushort[MOST_AT_ONCE * 6];
        ReadOnlySpan<int> order = [0, 1, 2, 0, 2, 3];
        for (int i = 0; i < list.Length; i++)
            list[i] = (ushort)(i / 6 * 4 + order[i % 6]);
        fixed (ushort* data = list)
            return Rlgl.LoadVertexBufferElement(data, list.Length * sizeof(ushort), false);
    }

    public void Clear()
    {
        corners.Clear();
        runs.Clear();
        isSent = false;
    }

    /// <param name="texture">0: the atlas.</param>
    /// <param name="area">On the screen, counted from its top.</param>
    /// <param name="from">
    /// Left, top, right and bottom in the texture: sixteenths of a pixel for the atlas, otherwise 0 to 65535.
    /// </param>
    public void Add(uint texture, in Box area, in Box clip, in Box from, float depth, uint color)
    {
        var seen = area.Intersect(clip);
        if (seen.Left >= seen.Right || seen.Top >= seen.Bottom)
            return;
        float across = (from.Right - from.Left) / (area.Right - area.Left);
        float down = (from.Bottom - from.Top) / (area.Bottom - area.Top);
        ushort left = Texel(from.Left + (seen.Left - area.Left) * across);
        ushort right = Texel(from.Right - (area.Right - seen.Right) * across);
        ushort top = Texel(from.Top + (seen.Top - area.Top) * down);
        ushort bottom = Texel(from.Bottom - (area.Bottom - seen.Bottom) * down);
        corners.Add(new Corner(seen.Left, seen.Top, depth, left, top, color));
        corners.Add(new Corner(seen.Left, seen.Bottom, depth, left, bottom, color));
        corners.Add(new Corner(seen.Right, seen.Bottom, depth, right, bottom, color));
        corners.Add(new Corner(seen.Right, seen.Top, depth, right, top, color));
        if (runs.Count > 0 && runs[^1].Texture == texture)
            runs[^1] = (texture, Count);
        else
            runs.Add((texture, Count));
    }

    /// <param name="bind">Binds a run's texture.</param>
    public void Draw(Action<uint> bind)
    {
        Send();
        int at = 0;
        foreach (var (texture, end) in runs)
        {
            bind(texture);
            while (at < end)
            {
                int page = at / MOST_AT_ONCE, count = Math.Min(end, (page + 1) * MOST_AT_ONCE) - at;
                Rlgl.EnableVertexArray(pages[page].Array);
                Rlgl.DrawVertexArrayElements(at % MOST_AT_ONCE * 6, count * 6, null);
                at += count;
            }
        }
        Rlgl.DisableVertexArray();
    }

    public void Dispose()
    {
        foreach (var (array, buffer) in pages)
        {
            Rlgl.UnloadVertexArray(array);
            Rlgl.UnloadVertexBuffer(buffer);
        }
    }

    private static ushort Texel(float value) => (ushort)Math.Clamp(value, 0, ushort.MaxValue);

    private void Send()
    {
        if (isSent)
            return;
        isSent = true;
        var all = CollectionsMarshal.AsSpan(corners);
        for (int page = 0; page * MOST_AT_ONCE < Count; page++)
        {
            if (page == pages.Count)
                pages.Add(MakePage());
            var part = all[(page * MOST_AT_ONCE * 4)..Math.Min(all.Length, (page + 1) * MOST_AT_ONCE * 4)];
            fixed (Corner* data = part)
                Rlgl.UpdateVertexBuffer(pages[page].Buffer, data, part.Length * sizeof(Corner), 0);
        }
    }

    private (uint Array, uint Buffer) MakePage()
    {
        uint array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        uint buffer = Rlgl.LoadVertexBuffer(null, MOST_AT_ONCE * 4 * sizeof(Corner), true);
        Rlgl.EnableVertexBufferElement(indices);
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, sizeof(Corner), 0);
        Rlgl.SetVertexAttribute(1, 2, UNSIGNED_SHORT, false, sizeof(Corner), 12);
        Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(Corner), 16);
        for (uint i = 0; i < 3; i++)
            Rlgl.EnableVertexAttribute(i);
        return (array, buffer);
    }

    [StructLayout(LayoutKind.Sequential, Pack = 4)]
    private readonly record struct Corner(float X, float Y, float Depth, ushort U, ushort V, uint Color);
}

/// <summary>A rectangle with y pointing down.</summary>
internal readonly record struct Box(float Left, float Top, float Right, float Bottom)
{
    public float Width => Right - Left;

    public float Height => Bottom - Top;

    public Box Intersect(in Box other) => new(
        MathF.Max(Left, other.Left), MathF.Max(Top, other.Top),
        MathF.Min(Right, other.Right), MathF.Min(Bottom, other.Bottom));
}
