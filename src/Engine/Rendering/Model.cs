namespace Vantrel.Engine.Rendering;

/// <summary>
/// What a model file holds: meshes, clips and a tree of objects to copy. It is read without a window and shared by all
/// worlds of the process, since nothing in it ever changes.
/// </summary>
public sealed class Model : IContentFile<Model>
{
    internal Model(string name, IReadOnlyList<ModelNode> nodes, IReadOnlyList<Mesh> meshes, IReadOnlyList<Clip> clips)
    {
        (Name, Nodes, Meshes, Clips) = (name, nodes, meshes, clips);
    }

    /// <summary>The file name without its extension.</summary>
    public string Name { get; }

    public IReadOnlyList<Mesh> Meshes { get; }

    public IReadOnlyList<Clip> Clips { get; }

    /// <summary>Parents before their children.</summary>
    internal IReadOnlyList<ModelNode> Nodes { get; }

    /// <summary>Throws <see cref="InvalidDataException"/> with the reason when it can't be read.</summary>
    public static Model Read(ContentFile file) => ModelReader.Read(file.FullPath);

    public Mesh? FindMesh(string name) => Meshes.FirstOrDefault(mesh => mesh.Name == name);

    public Clip? FindClip(string name) => Clips.FirstOrDefault(clip => clip.Name == name);

    /// <summary>
    /// Builds its objects as a template of the current world, with a renderer for each mesh and all bones as objects. A
    /// single top node becomes the root; several get a root named after the file, as does one that is turned, scaled or
    /// moved, since whoever places the root sets these anew. A mesh <c>HouseCollision</c> isn't drawn but becomes the
    /// collider of the object <c>House</c>.
    /// </summary>
    public SceneObject MakeTemplate()
    {
        var root = new SceneObject(Name, World.Current);
        bool isTopRoot = Nodes.Where(static node => node.Parent < 0).ToArray() is [{ Rest.IsPlain: true }];
        var made = new SceneObject[Nodes.Count];
        for (int i = 0; i < made.Length; i++)
        {
            var node = Nodes[i];
            var parent = node.Parent < 0 ? root : made[node.Parent];
            made[i] = node.Parent < 0 && isTopRoot ? root : new SceneObject(node.Name, parent);
            (made[i].Transform.LocalPosition, made[i].Transform.LocalRotation, made[i].Transform.LocalScale) = node.Rest;
        }
        for (int i = 0; i < made.Length; i++)
        {
            if (Nodes[i].Mesh is { } mesh)
                AddRenderer(made[i], mesh, Nodes[i], made);
            if (Nodes[i].Collision is { } collision)
                made[i].Add<MeshCollider>().mesh = collision;
        }
        return root;
    }

    private static void AddRenderer(SceneObject target, Mesh mesh, ModelNode node, SceneObject[] made)
    {
        var renderer = node.Joints.Length == 0 ? target.Add<MeshRenderer>() : target.Add<SkinnedMeshRenderer>();
        renderer.mesh = mesh;
        renderer.materials = [.. node.Materials];
        if (renderer is SkinnedMeshRenderer skinned)
        {
            skinned.bones = [.. node.Joints.Select(joint => made[joint].Transform)];
            skinned.rootBone = skinned.bones[0];
        }
    }
}

internal sealed class ModelNode
{
    public required string Name { get; init; }

    /// <summary>-1 for one at the top.</summary>
    public required int Parent { get; init; }
    public required BonePose Rest { get; init; }
    public Mesh? Mesh { get; set; }
    public Mesh? Collision { get; set; }
    public Material[] Materials { get; set; } = [];

    /// <summary>The nodes that are its skin's bones.</summary>
    public int[] Joints { get; set; } = [];
}
