namespace Vantrel.Engine.Rendering;

public class MeshRenderer : Renderer
{
    public Mesh? mesh;

    /// <summary>
    /// One for each part of the mesh; the last serves those that are missing. Replace the whole list to change them for
    /// this object alone.
    /// </summary>
    public List<Material> materials = [];

    public override Bounds Bounds =>
        mesh == null ? new Bounds(Transform.Position, default) : mesh.Bounds.Transform(Transform.Matrix);
}
