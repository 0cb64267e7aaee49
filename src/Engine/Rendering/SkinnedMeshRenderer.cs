namespace Vantrel.Engine.Rendering;

/// <summary>
/// A mesh that bends with bones. Armour takes the list of the figure that wears it, and finds its bones in it by number:
/// every piece is made on the same skeleton.
/// </summary>
public sealed class SkinnedMeshRenderer : MeshRenderer
{
    public List<Transform> bones = [];
    public Transform? rootBone;

    /// <summary>
    /// Round the bones as they stand, with room for the flesh around them: rather too wide than too narrow.
    /// </summary>
    public override Bounds Bounds
    {
        get
        {
            if (mesh == null || bones.Count == 0)
                return base.Bounds;
            var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            foreach (var bone in bones)
            {
                var position = bone.Position;
                (min, max) = (Vector3.Min(min, position), Vector3.Max(max, position));
            }
            var room = new Vector3(mesh.Reach) * bones[0].Scale;
            return new Bounds((min + max) / 2, max - min + room * 2);
        }
    }
}
