using System.Runtime.InteropServices;
using Raylib_cs;
using Color = Vantrel.Engine.Maths.Color;

namespace Vantrel.Desktop.Drawing;

[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal struct GpuPoint
{
    public Vector3 Position;
    public uint Color;
    public uint Joints;
    public uint Weights;

    public static uint Pack(Color color) =>
        Channel(color.R) | Channel(color.G) << 8 | Channel(color.B) << 16 | Channel(color.A) << 24;

    private static uint Channel(float value) => (uint)MathF.Round(255 * Math.Clamp(value, 0, 1));
}

/// <summary>One instance of a mesh: matrix rows, tint, and shading parameters (glow, sway, upright, unlit).</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal readonly struct GpuCopy(in Matrix4x4 place, Vector4 tint, Vector4 ways)
{
    public readonly Vector4 X = new(place.M11, place.M21, place.M31, place.M41);
    public readonly Vector4 Y = new(place.M12, place.M22, place.M32, place.M42);
    public readonly Vector4 Z = new(place.M13, place.M23, place.M33, place.M43);
    public Vector4 Tint { get; init; } = tint;
    public readonly Vector4 Ways = ways;
}

/// <summary>A mesh in the graphics card's memory. Dispose it before the window closes, never later.</summary>
internal sealed unsafe class GpuMesh : IDisposable
{
    private readonly uint array;
    private readonly uint points;
    private readonly uint indices;
    private uint copies;
    private int capacity;

    public GpuMesh(ReadOnlySpan<GpuPoint> data, ReadOnlySpan<ushort> order)
    {
        IndexCount = order.Length;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (GpuPoint* first = data)
            points = Rlgl.LoadVertexBuffer(first, data.Length * sizeof(GpuPoint), false);
        fixed (ushort* first = order)
            indices = Rlgl.LoadVertexBufferElement(first, order.Length * sizeof(ushort), false);
        Describe(0, 3, Rlgl.FLOAT, false, sizeof(GpuPoint), 0);
        Describe(1, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(GpuPoint), 12);
        Describe(2, 4, Rlgl.UNSIGNED_BYTE, false, sizeof(GpuPoint), 16);
        Describe(3, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(GpuPoint), 20);
        Rlgl.DisableVertexArray();
    }

    public int IndexCount { get; }

    /// <summary>Sets and enables a vertex attribute of the bound vertex array.</summary>
    public static void Describe(uint place, int size, int type, bool isNormalized, int stride, int offset)
    {
        Rlgl.SetVertexAttribute(place, size, type, isNormalized, stride, offset);
        Rlgl.EnableVertexAttribute(place);
    }

    public void Draw()
    {
        if (GpuCalls.IsRecording)
            GpuCalls.Add(Draw);
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArrayElements(0, IndexCount, null);
    }

    public void Draw(ReadOnlySpan<GpuCopy> drawn, int first, int count)
    {
        if (GpuCalls.IsRecording)
            Record(drawn.ToArray(), first, count);
        Rlgl.EnableVertexArray(array);
        Send(drawn);
        Rlgl.DrawVertexArrayElementsInstanced(first, count, null, drawn.Length);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(points);
        Rlgl.UnloadVertexBuffer(indices);
        if (copies != 0)
            Rlgl.UnloadVertexBuffer(copies);
    }

    private void Record(GpuCopy[] drawn, int first, int count) => GpuCalls.Add(() => Draw(drawn, first, count));

    private void Send(ReadOnlySpan<GpuCopy> drawn)
    {
        fixed (GpuCopy* data = drawn)
        {
            if (drawn.Length <= capacity)
            {
                Rlgl.UpdateVertexBuffer(copies, data, drawn.Length * sizeof(GpuCopy), 0);
                return;
            }
            if (copies != 0)
                Rlgl.UnloadVertexBuffer(copies);
            capacity = Math.Max(drawn.Length, capacity * 2);
            copies = Rlgl.LoadVertexBuffer(null, capacity * sizeof(GpuCopy), true);
            Rlgl.UpdateVertexBuffer(copies, data, drawn.Length * sizeof(GpuCopy), 0);
        }
        for (uint i = 0; i < 5; i++)
        {
            Describe(4 + i, 4, Rlgl.FLOAT, false, sizeof(GpuCopy), (int)i * sizeof(Vector4));
            Rlgl.SetVertexAttributeDivisor(4 + i, 1);
        }
    }
}
