/*
 * Sorts visible mesh parts and mesh particles into four groups, which later passes draw
 * separately. After Clear, the public Add methods cull, choose the mesh and material and build a
 * GpuCopy for each part. Solid copies are stored in their DrawnMesh and drawn together by Draw;
 * transparent, fading and veil copies stay in lists here and are drawn one at a time.
 * CollectFading reports the fading objects with their distances, so that a caller can order them
 * and pass each to DrawFading and DrawVeils.
 */
using System.Runtime.InteropServices;

namespace Vantrel.Desktop.Drawing;

/// <summary>Draws rigid meshes, instanced.</summary>
internal sealed class ThingPainter(MeshStore meshes)
{
    /// <summary>Objects whose radius is below this fraction of their distance are culled.</summary>
    private const float SMALLEST = 0.008f;

    private readonly List<DrawnMesh> filled = [];
    private readonly List<(float Distance, DrawnMesh Mesh, int Part, GpuCopy Copy)> transparent = [];
    private readonly List<(float Distance, SceneObject Fader, DrawnMesh Mesh, int Part, GpuCopy Copy)> fading = [];
    private readonly List<(SceneObject? Fader, DrawnMesh Mesh, int Part, GpuCopy Copy)> veils = [];

    /// <summary>1 at night.</summary>
    public float LampsLit { private get; set; } = 1;

    public void Clear()
    {
        // Forget must run before the list is emptied: a mesh that kept its copies would still
        // report HasCopies, so Add wouldn't list it again and Draw would miss it.
        foreach (var mesh in filled)
            mesh.Forget();
        filled.Clear();
        transparent.Clear();
        fading.Clear();
        veils.Clear();
    }

    /// <param name="opacity">Opacity, from 0 to 1.</param>
    /// <param name="fader">The object with which it fades; null when it is solid.</param>
    public void Add(MeshRenderer renderer, in SceneView view, Quality quality, float opacity, SceneObject? fader)
    {
        if (renderer.mesh is not { } mesh)
            return;
        var place = renderer.Transform;
        var scale = place.Scale;
        var drawn = meshes.Get(mesh);
        // The largest axis counts, whatever its sign: a scale of (1, -3, 2) triples the radius.
        float radius = drawn.Radius * MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z)));
        var center = place.ToWorld(mesh.Bounds.Center);
        float distance = Vector3.Distance(center, view.Eye);
        // At distance 100 a radius below 0.8 is too small to draw. Reach grows with size: if it
        // were 50, an object of radius 4 would stay until its near side was 200 away, while radii
        // below 1 count as 1.
        if (radius < distance * SMALLEST || distance - radius > quality.Reach * MathF.Max(radius, 1)
            || !view.Sees(center, radius))
            return;
        // Swapped after culling, so visibility depends on the near mesh's radius. The far mesh may
        // have other parts, hence the loop below counts those of the mesh chosen here.
        if (mesh.Far != null && distance > quality.DetailReach * MathF.Max(radius, 1))
            drawn = meshes.Get(mesh.Far);
        var matrix = place.Matrix;
        for (int part = 0; part < drawn.Source.Parts.Length; part++)
        {
            var material = MaterialOf(renderer, part);
            float unlit = material.isPane ? 1 - LampsLit : 0;
            var color = material.color with { A = material.color.A * opacity };
            if (material.isVeil)
                AddVeil(drawn, part, matrix, color, fader);
            else
                Add(drawn, part, matrix, color, new Vector4(material.glow, material.sway, 0, unlit), distance, fader);
        }
    }

    /// <summary>Adds particles that are drawn as meshes.</summary>
    public void Add(ParticleSystem system, in SceneView view)
    {
        if (system.Particles.IsEmpty || !view.Sees(system))
            return;
        var drawn = meshes.Get(system.mesh!);
        float scale = system.Transform.Scale.Y;
        foreach (ref readonly var particle in system.Particles)
        {
            // PutInFront works relative to the eye, so the eye is added back for the matrix, and
            // the length of place is the distance for sorting.
            var (place, share) = view.PutInFront(particle.Position - view.Eye, system.inFront);
            // With an endSize of 3, a particle of age 0.5 is drawn at twice its size, before scale
            // and share.
            float size = particle.Size * float.Lerp(1, system.endSize, particle.Age) * scale * share;
            var matrix = Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(particle.Turn + particle.Age * 5)
                * Matrix4x4.CreateTranslation(place + view.Eye);
            Add(drawn, 0, matrix, system.color.Evaluate(particle.Age), new Vector4(system.glow, 0, 0, 0), place.Length());
        }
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
        // Farthest first, so that nearer surfaces blend over those behind them.
        transparent.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        program.Use();
        foreach (ref var entry in CollectionsMarshal.AsSpan(transparent))
            entry.Mesh.DrawPart(entry.Part, new ReadOnlySpan<GpuCopy>(in entry.Copy));
    }

    public void CollectFading(List<(float Distance, SceneObject Fader)> found)
    {
        // An object is added once for each of its fading parts, so the caller must expect
        // duplicates.
        foreach (ref var entry in CollectionsMarshal.AsSpan(fading))
            found.Add((entry.Distance, entry.Fader));
    }

    /// <summary>Draws what fades with this object.</summary>
    public void DrawFading(GpuProgram program, SceneObject fader)
    {
        program.Use();
        foreach (ref var entry in CollectionsMarshal.AsSpan(fading))
        {
            if (entry.Fader == fader)
                entry.Mesh.DrawPart(entry.Part, new ReadOnlySpan<GpuCopy>(in entry.Copy));
        }
    }

    /// <param name="fader">Draws only what fades with this object; null for all that doesn't fade.</param>
    public void DrawVeils(GpuProgram program, SceneLight light, in SceneView view, SceneObject? fader = null)
    {
        foreach (ref var entry in CollectionsMarshal.AsSpan(veils))
        {
            // With a null fader this keeps the veils that have none.
            if (entry.Fader != fader)
                continue;
            light.Set(program, view);
            entry.Mesh.DrawPart(entry.Part, new ReadOnlySpan<GpuCopy>(in entry.Copy));
        }
    }

    /// <summary>
    /// The last material serves the remaining parts: with two materials, part 3 uses index 1.
    /// </summary>
    private static Material MaterialOf(MeshRenderer renderer, int part) => renderer.materials.Count switch
    {
        0 => MeshStore.Plain,
        var count => renderer.materials[Math.Min(part, count - 1)],
    };

    private void AddVeil(DrawnMesh mesh, int part, in Matrix4x4 place, Color color, SceneObject? fader)
    {
        // Veils carry the middle and half size of the mesh's box in X and Y where other copies
        // carry glow and sway. A mesh from X 0 to 4 gives 2 and 2.
        var (middle, half) = (mesh.Source.Bounds.Center, mesh.Source.Bounds.Size / 2);
        var tint = new Vector4(color.R, color.G, color.B, color.A);
        veils.Add((fader, mesh, part, new GpuCopy(place, tint, new Vector4(middle.X, middle.Y, half.X, half.Y))));
    }

    private void Add(
        DrawnMesh mesh, int part, in Matrix4x4 place, Color color, Vector4 shading, float distance,
        SceneObject? fader = null)
    {
        if (color.A <= 0)
            return;
        var copy = new GpuCopy(place, new Vector4(color.R, color.G, color.B, color.A), shading);
        // Tested before alpha, so a part with a fader goes to the fading list even while it is
        // fully opaque.
        if (fader != null)
        {
            fading.Add((distance, fader, mesh, part, copy));
            return;
        }
        if (color.A < 1)
        {
            transparent.Add((distance, mesh, part, copy));
            return;
        }
        // This test must come before the copy is added, so that a mesh is listed with its first
        // copy and drawn once.
        if (!mesh.HasCopies)
            filled.Add(mesh);
        mesh.Add(part, copy);
    }
}
