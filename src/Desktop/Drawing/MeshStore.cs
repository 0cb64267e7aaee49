namespace Vantrel.Desktop.Drawing;

/// <summary>The GPU buffers of the engine's meshes, uploaded on first use.</summary>
internal sealed class MeshStore : IDisposable
{
    public static readonly Material Plain = new();

    private readonly Dictionary<Mesh, DrawnMesh> meshes = new(ReferenceEqualityComparer.Instance);
    private readonly List<Matrix4x4[]> skeletons = [];

    public DrawnMesh Get(Mesh mesh)
    {
        if (!meshes.TryGetValue(mesh, out var drawn))
            meshes.Add(mesh, drawn = new DrawnMesh(mesh, FindSkeleton(mesh.InverseBindMatrices)));
        return drawn;
    }

    public void Dispose()
    {
        foreach (var mesh in meshes.Values)
            mesh.Dispose();
    }

    /// <summary>Meshes with the same bind pose get the same number, even when they come from different files.</summary>
    private int FindSkeleton(Matrix4x4[] binds)
    {
        int found = skeletons.FindIndex(known => known.AsSpan().SequenceEqual(binds));
        if (found >= 0)
            return found;
        skeletons.Add(binds);
        return skeletons.Count - 1;
    }
}
