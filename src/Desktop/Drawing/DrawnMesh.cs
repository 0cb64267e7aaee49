namespace Vantrel.Desktop.Drawing;

/// <summary>An engine mesh with its GPU buffers and the instances to draw in this frame.</summary>
internal sealed class DrawnMesh : IDisposable
{
    private readonly List<GpuCopy>[] copies;

    public DrawnMesh(Mesh mesh, int skeleton)
    {
        (Source, Skeleton) = (mesh, skeleton);
        var points = new GpuPoint[mesh.Positions.Length];
        for (int i = 0; i < points.Length; i++)
        {
            points[i] = new GpuPoint
            {
                Position = mesh.Positions[i],
                Color = GpuPoint.Pack(mesh.Colors[i]),
                Joints = mesh.Joints.Length == 0 ? 0 : BitConverter.ToUInt32(mesh.Joints, i * 4),
                Weights = mesh.Weights.Length == 0 ? 0 : BitConverter.ToUInt32(mesh.Weights, i * 4),
            };
        }
        Gpu = new GpuMesh(points, [.. mesh.Indices.Select(static index => (ushort)index)]);
        Radius = mesh.Bounds.Size.Length() / 2;
        copies = [.. mesh.Parts.Select(static _ => new List<GpuCopy>())];
    }

    public Mesh Source { get; }
    public GpuMesh Gpu { get; }

    /// <summary>Equal for meshes with the same bind pose.</summary>
    public int Skeleton { get; }

    /// <summary>Of the bounding sphere.</summary>
    public float Radius { get; }

    public bool HasCopies { get; private set; }

    public void Add(int part, in GpuCopy copy)
    {
        copies[part].Add(copy);
        HasCopies = true;
    }

    public void DrawCopies()
    {
        for (int part = 0; part < copies.Length; part++)
        {
            if (copies[part].Count > 0)
                DrawPart(part, System.Runtime.InteropServices.CollectionsMarshal.AsSpan(copies[part]));
        }
    }

    public void DrawPart(int part, ReadOnlySpan<GpuCopy> drawn)
    {
        int first = Source.Parts[part], end = part + 1 < Source.Parts.Length ? Source.Parts[part + 1] : Gpu.IndexCount;
        Gpu.Draw(drawn, first, end - first);
    }

    public void Forget()
    {
        foreach (var list in copies)
            list.Clear();
        HasCopies = false;
    }

    public void Dispose() => Gpu.Dispose();
}
