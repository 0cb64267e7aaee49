namespace Vantrel.Desktop.Drawing;

/// <summary>
/// Draws skinned meshes. The parts of one character (body, hair, coat) share a skeleton, so they are drawn in a row and the
/// bone matrices are computed and uploaded once.
/// </summary>
internal sealed class FigurePainter(MeshStore meshes)
{
    private readonly List<Part> parts = [];
    private readonly Vector4[] rows = new Vector4[Mesh.MOST_BONES * 3];
    private readonly Matrix4x4[] places = new Matrix4x4[Mesh.MOST_BONES];

    public void Clear() => parts.Clear();

    /// <param name="opacity">Opacity, from 0 to 1.</param>
    /// <param name="fader">The object with which it fades; null when it is solid.</param>
    public void Add(SkinnedMeshRenderer renderer, in SceneView view, float opacity, SceneObject? fader)
    {
        if (renderer.mesh is not { InverseBindMatrices.Length: > 0 } mesh
            || renderer.bones.Count < mesh.InverseBindMatrices.Length || !renderer.bones[0].IsAlive())
            return;
        var root = renderer.bones[0];
        // Whatever the pose, a figure stays about as near to its root as its mesh is.
        float radius = (mesh.Bounds.Center.Length() + mesh.Bounds.Size.Length() / 2) * root.Scale.Y;
        if (view.Sees(root.Position, radius))
            parts.Add(new Part(renderer, mesh, root, Vector3.DistanceSquared(root.Position, view.Eye), opacity, fader));
    }

    /// <summary>Front to back, to reduce overdraw.</summary>
    public void Sort() => parts.Sort(static (a, b) =>
        a.Distance != b.Distance
            ? a.Distance.CompareTo(b.Distance)
            : a.Root.SceneObject.InstanceId.CompareTo(b.Root.SceneObject.InstanceId));

    /// <param name="isTransparent">Draws only the transparent parts, or only the opaque ones.</param>
    /// <param name="fader">Draws only what fades with this object; null for all that doesn't fade.</param>
    public void Draw(GpuProgram program, float detailReach, bool isTransparent, SceneObject? fader = null)
    {
        program.Use();
        Transform? root = null;
        int skeleton = -1;
        foreach (ref var part in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(parts))
        {
            if (part.Fader != fader)
                continue;
            var material = part.Renderer.materials.Count > 0 ? part.Renderer.materials[0] : MeshStore.Plain;
            float alpha = material.color.A * part.Opacity;
            if (alpha < 1 != isTransparent || alpha <= 0)
                continue;
            var mesh = part.Distance > detailReach * detailReach ? part.Mesh.Far ?? part.Mesh : part.Mesh;
            var drawn = meshes.Get(mesh);
            if (root != part.Root || skeleton != drawn.Skeleton)
            {
                (root, skeleton) = (part.Root, drawn.Skeleton);
                program.Set("uBones", ComputeBoneRows(part.Renderer.bones, mesh.InverseBindMatrices));
            }
            program.Set("uTint", new Vector4(material.color.R, material.color.G, material.color.B, alpha));
            program.Set("uGlow", material.glow);
            drawn.Gpu.Draw();
        }
    }

    public void CollectFading(List<(float Distance, SceneObject Fader)> fading)
    {
        foreach (var part in parts)
        {
            if (part.Fader != null)
                fading.Add((MathF.Sqrt(part.Distance), part.Fader));
        }
    }

    /// <summary>Collects a blob shadow for each character.</summary>
    public void CollectFeet(List<GpuCopy> feet)
    {
        Transform? last = null;
        foreach (var part in parts)
        {
            if (part.Root == last)
                continue;
            last = part.Root;
            float radius = MathF.Min(part.Mesh.Bounds.Size.X, part.Mesh.Bounds.Size.Z) * 0.8f
                * part.Root.Scale.X * part.Opacity;
            var place =
                Matrix4x4.CreateScale(radius) * Matrix4x4.CreateTranslation(part.Root.Position + new Vector3(0, 0.04f, 0));
            feet.Add(new GpuCopy(place, Vector4.One, default));
        }
    }

    private ReadOnlySpan<Vector4> ComputeBoneRows(List<Transform> bones, Matrix4x4[] binds)
    {
        for (int i = 0; i < binds.Length; i++)
        {
            places[i] = binds[i] * bones[i].Matrix;
            ref var place = ref places[i];
            rows[i * 3] = new Vector4(place.M11, place.M21, place.M31, place.M41);
            rows[i * 3 + 1] = new Vector4(place.M12, place.M22, place.M32, place.M42);
            rows[i * 3 + 2] = new Vector4(place.M13, place.M23, place.M33, place.M43);
        }
        return rows.AsSpan(0, binds.Length * 3);
    }

    private readonly record struct Part(
        SkinnedMeshRenderer Renderer, Mesh Mesh, Transform Root, float Distance, float Opacity, SceneObject? Fader);
}
