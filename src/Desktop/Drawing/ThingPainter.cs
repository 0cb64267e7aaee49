using System.Runtime.InteropServices;

namespace Vantrel.Desktop.Drawing;

/// <summary>Draws rigid meshes, all copies of one in a single call.</summary>
internal sealed class ThingPainter(MeshStore meshes)
{
    /// <summary>A thing as wide as its distance × this is a few pixels high: nobody misses it.</summary>
    private const float SMALLEST = 0.008f;

    private readonly List<DrawnMesh> filled = [];
    private readonly List<(float Distance, DrawnMesh Mesh, int Part, GpuCopy Copy)> transparent = [];

    public void Clear()
    {
        foreach (var mesh in filled)
            mesh.Forget();
        filled.Clear();
        transparent.Clear();
    }

    public void Add(MeshRenderer renderer, in SceneView view, Quality quality)
    {
        if (renderer.mesh is not { } mesh)
            return;
        var place = renderer.Transform;
        var scale = place.Scale;
        var drawn = meshes.Get(mesh);
        float radius = drawn.Radius * MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z)));
        var center = place.ToWorld(mesh.Bounds.Center);
        float distance = Vector3.Distance(center, view.Eye);
        if (radius < distance * SMALLEST || distance - radius > quality.Reach * MathF.Max(radius, 1)
            || !view.Sees(center, radius))
            return;
        if (mesh.Far != null && distance > quality.DetailReach * MathF.Max(radius, 1))
            drawn = meshes.Get(mesh.Far);
        var matrix = place.Matrix;
        for (int part = 0; part < drawn.Source.Parts.Length; part++)
            Add(drawn, part, matrix, MaterialOf(renderer, part), distance);
    }

    public void Draw(GpuProgram program)
    {
        program.Use();
        foreach (var mesh in filled)
            mesh.DrawCopies();
    }

    public void DrawTransparent(GpuProgram program)
    {
        if (transparent.Count == 0)
            return;
        transparent.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        program.Use();
        foreach (ref var entry in CollectionsMarshal.AsSpan(transparent))
            entry.Mesh.DrawPart(entry.Part, new ReadOnlySpan<GpuCopy>(in entry.Copy));
    }

    private static Material MaterialOf(MeshRenderer renderer, int part) => renderer.materials.Count switch
    {
        0 => MeshStore.Plain,
        var count => renderer.materials[Math.Min(part, count - 1)],
    };

    private void Add(DrawnMesh mesh, int part, in Matrix4x4 place, Material material, float distance)
    {
        var color = material.color;
        if (color.A <= 0)
            return;
        var copy = new GpuCopy(
            place, new Vector4(color.R, color.G, color.B, color.A), new Vector4(material.glow, material.sway, 0, 0));
        if (color.A < 1)
        {
            transparent.Add((distance, mesh, part, copy));
            return;
        }
        if (!mesh.HasCopies)
            filled.Add(mesh);
        mesh.Add(part, copy);
    }
}
