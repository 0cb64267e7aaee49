/*
 * Collects quads in a list and draws them from one vertex buffer with a fixed index buffer. The
 * constructor fills the indices once, Add appends four corners per quad, and Flush uploads the
 * points in batches, draws them and empties the list. The caller enables the program first, as
 * Flush only binds the vertex array. While GpuCalls is recording, Flush also stores a copy to draw
 * again on replay.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vantrel.Desktop.Drawing;

/// <param name="Spot">Texture coordinates, or -1 to 1 across a soft particle.</param>
/// <param name="Ways">Softness and glow, a byte each.</param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal readonly record struct StreamPoint(Vector3 Position, uint Color, Vector2 Spot, uint Ways);

/// <summary>A dynamic vertex buffer for quads that are rebuilt every frame.</summary>
internal sealed unsafe class GpuStream : IDisposable
{
    /// <summary>The limit of 16-bit indices.</summary>
    private const int MOST_QUADS = 16_383;

    private readonly List<StreamPoint> points = [];
    private readonly uint array;
    private readonly uint buffer;
    private readonly uint indices;

    public GpuStream()
    {
        var order = new ushort[MOST_QUADS * 6];
        for (int i = 0; i < MOST_QUADS; i++)
        {
            // Each quad becomes the triangles 0-1-2 and 0-2-3 on its own four points, so quad 2
            // gets 8, 9, 10, 8, 10, 11. The last index is 16,383 * 4 - 1 = 65,531, which still
            // fits a ushort.
            for (int corner = 0; corner < 6; corner++)
                order[i * 6 + corner] = (ushort)(i * 4 + "\0\u0001\u0002\0\u0002\u0003"[corner]);
        }
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        buffer = Rlgl.LoadVertexBuffer(null, MOST_QUADS * 4 * sizeof(StreamPoint), true);
        fixed (ushort* first = order)
            indices = Rlgl.LoadVertexBufferElement(first, order.Length * sizeof(ushort), false);
        // The offsets follow the layout of StreamPoint, 12 + 4 + 8 + 4 = 28 bytes; change both
        // together.
        GpuMesh.Describe(0, 3, Rlgl.FLOAT, false, sizeof(StreamPoint), 0);
        GpuMesh.Describe(1, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(StreamPoint), 12);
        GpuMesh.Describe(2, 2, Rlgl.FLOAT, false, sizeof(StreamPoint), 16);
        GpuMesh.Describe(3, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(StreamPoint), 24);
        Rlgl.DisableVertexArray();
    }

    public bool IsEmpty => points.Count == 0;

    /// <summary>Corners in their order round the quad.</summary>
    public void Add(in StreamPoint a, in StreamPoint b, in StreamPoint c, in StreamPoint d)
    {
        points.Add(a);
        points.Add(b);
        points.Add(c);
        points.Add(d);
    }

    /// <summary>Draws the added quads with the current program and clears them.</summary>
    public void Flush()
    {
        var added = CollectionsMarshal.AsSpan(points);
        // The list is cleared below, so the replay needs its own array.
        if (GpuCalls.IsRecording)
            Record(added.ToArray());
        Draw(added);
        points.Clear();
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(buffer);
        Rlgl.UnloadVertexBuffer(indices);
    }

    private void Record(StreamPoint[] added) => GpuCalls.Add(() => Draw(added));

    private void Draw(ReadOnlySpan<StreamPoint> left)
    {
        Rlgl.EnableVertexArray(array);
        while (left.Length > 0)
        {
            // Batches hold whole quads, as points come in fours: 20,000 quads are 80,000 points,
            // sent as 65,532 and then 14,468.
            var sent = left[..Math.Min(left.Length, MOST_QUADS * 4)];
            left = left[sent.Length..];
            fixed (StreamPoint* first = sent)
                Rlgl.UpdateVertexBuffer(buffer, first, sent.Length * sizeof(StreamPoint), 0);
            Rlgl.DrawVertexArrayElements(0, sent.Length / 4 * 6, null);
        }
    }
}
