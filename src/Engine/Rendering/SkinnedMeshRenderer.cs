namespace Vantrel.Engine.Rendering;

/// <summary>
/// A mesh deformed by bones. Armour takes its wearer's bone list and indexes into it, so every piece must be made on the
/// same skeleton.
/// </summary>
public sealed class SkinnedMeshRenderer : MeshRenderer
{
    public List<Transform> bones = [];
    public Transform? rootBone;

    /// <summary>The bounds of the current pose.</summary>
    public override Bounds Bounds
    {
        get
        {
            Bounds? all = null;
            for (int i = 0; mesh != null && i < Math.Min(bones.Count, mesh.BoneBounds.Length); i++)
            {
                if (mesh.BoneBounds[i] is { } own && own.Transform(bones[i].Matrix) is var placed)
                    all = all?.Encapsulate(placed) ?? placed;
            }
            return all ?? base.Bounds;
        }
    }
}
