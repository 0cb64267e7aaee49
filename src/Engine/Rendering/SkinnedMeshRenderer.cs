namespace Vantrel.Engine.Rendering;

/// <summary>
/// A mesh that bends with bones. Armour takes the list of the figure that wears it, and finds its bones in it by number:
/// every piece is made on the same skeleton.
/// </summary>
public sealed class SkinnedMeshRenderer : MeshRenderer
{
    public List<Transform> bones = [];
    public Transform? rootBone;

    /// <summary>Round the figure in its present pose.</summary>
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
