using SharpGLTF.Schema2;

namespace Vantrel.Engine.Rendering;

/// <summary>
/// Reads glTF files, which are right-handed, and mirrors x, so a model's front stays +z. The winding is kept, since a
/// mirrored model seen by a mirrored camera gives the same image.
/// </summary>
internal sealed class ModelReader
{
    private const string FAR = "Far";
    private const string COLLISION = "Collision";
    private const string PANE = "Pane";

    private readonly List<Node> sources = [];
    private readonly List<ModelNode> nodes = [];

    /// <summary>By their index in the file: names may be absent or the same.</summary>
    private readonly Dictionary<int, Mesh> meshes = [];

    public static Model Read(string path)
    {
        ModelRoot file;
        try
        {
            file = ModelRoot.Load(path, new ReadSettings { Validation = SharpGLTF.Validation.ValidationMode.Skip });
        }
        catch (Exception fault) when (fault is not IOException)
        {
            throw new InvalidDataException($"{Path.GetFileName(path)} is no glTF model: {fault.Message}", fault);
        }
        return new ModelReader().Read(file, Path.GetFileNameWithoutExtension(path));
    }

    private Model Read(ModelRoot file, string name)
    {
        foreach (var top in file.DefaultScene?.VisualChildren ?? [])
            AddNode(top, -1);
        // Low-detail meshes first: a mesh looks its own up when it is created.
        var drawn = sources.Select(static (source, i) => (Source: source, Index: i))
            .Where(static entry => entry.Source.Mesh != null)
            .OrderByDescending(static entry => NameOf(entry.Source.Mesh).EndsWith(FAR)).ToArray();
        foreach (var (source, index) in drawn)
            AddMesh(source, nodes[index]);
        foreach (var (source, index) in drawn)
            AttachHelperMesh(source, nodes[index]);
        return new Model(name, nodes, [.. meshes.Values], ClipReader.Read(file));
    }

    /// <summary>Its own, else one made of its index, by which content and clips can still name it.</summary>
    public static string NameOf(LogicalChildOfRoot part) => part.Name ?? $"{part.GetType().Name}{part.LogicalIndex}";

    private void AddNode(Node source, int parent)
    {
        int index = nodes.Count;
        sources.Add(source);
        var rest = BonePose.Mirrored(source.LocalTransform);
        nodes.Add(new ModelNode { Name = NameOf(source), Parent = parent, Rest = rest });
        foreach (var child in source.VisualChildren)
            AddNode(child, index);
    }

    private void AddMesh(Node source, ModelNode node)
    {
        if (!meshes.TryGetValue(source.Mesh.LogicalIndex, out var mesh))
            meshes.Add(source.Mesh.LogicalIndex, mesh = ReadMesh(source.Mesh, source.Skin, FindPlace(source)));
        node.Mesh = mesh;
        node.Materials = [.. source.Mesh.Primitives.Select(static part => ReadMaterial(part.Material))];
        if (source.Skin is { } skin)
        {
            if (skin.JointsCount > Mesh.MOST_BONES)
                throw new InvalidDataException($"{mesh.Name} has {skin.JointsCount} bones; {Mesh.MOST_BONES} is the most.");
            node.Joints = [.. Enumerable.Range(0, skin.JointsCount).Select(i => sources.IndexOf(skin.GetJoint(i).Joint))];
        }
    }

    /// <summary>
    /// Removes a low-detail or collision mesh from its own node; the latter goes to the node of the main mesh.
    /// </summary>
    private void AttachHelperMesh(Node source, ModelNode node)
    {
        if (FindOwner(source) is not { } owner)
            return;
        if (NameOf(source.Mesh).EndsWith(COLLISION))
            nodes[sources.IndexOf(owner)].Collision = node.Mesh;
        node.Mesh = null;
    }

    /// <summary>The node of the main mesh; null if this isn't a low-detail or collision mesh.</summary>
    private Node? FindOwner(Node source)
    {
        string name = NameOf(source.Mesh);
        string suffix = name.EndsWith(FAR) ? FAR : name.EndsWith(COLLISION) ? COLLISION : "";
        return suffix.Length == 0
            ? null
            : sources.Find(other => other.Mesh != null && NameOf(other.Mesh) == name[..^suffix.Length]);
    }

    /// <summary>Where a low-detail or collision mesh is on its main mesh's node, for its own one may be elsewhere.</summary>
    private Matrix4x4 FindPlace(Node source) =>
        source.Skin == null && FindOwner(source) is { Skin: null } owner && owner.WorldMatrix != source.WorldMatrix
        && Matrix4x4.Invert(owner.WorldMatrix, out var toOwner)
            ? source.WorldMatrix * toOwner
            : Matrix4x4.Identity;

    private Mesh ReadMesh(SharpGLTF.Schema2.Mesh source, Skin? skin, Matrix4x4 place)
    {
        var (positions, colors, indices) = (new List<Vector3>(), new List<Color>(), new List<int>());
        var (joints, weights, parts) = (new List<byte>(), new List<byte>(), new List<int>());
        foreach (var part in source.Primitives)
        {
            int first = positions.Count;
            var points = part.GetVertexAccessor("POSITION").AsVector3Array();
            parts.Add(indices.Count);
            indices.AddRange(part.GetTriangleIndices()
                .SelectMany(triangle => (int[])[triangle.A + first, triangle.B + first, triangle.C + first]));
            positions.AddRange(points.Select(point => BonePose.Mirrored(Vector3.Transform(point, place))));
            colors.AddRange(part.GetVertexAccessor("COLOR_0")?.AsColorArray(1).Select(FromLinear)
                ?? Enumerable.Repeat(Color.White, points.Count));
            var bones = part.GetVertexAccessor("JOINTS_0")?.AsVector4Array() ?? Enumerable.Empty<Vector4>();
            var shares = part.GetVertexAccessor("WEIGHTS_0")?.AsVector4Array() ?? Enumerable.Empty<Vector4>();
            foreach (var (joint, weight) in bones.Zip(shares, PutLargestFirst))
            {
                joints.AddRange([(byte)joint.X, (byte)joint.Y, (byte)joint.Z, (byte)joint.W]);
                weights.AddRange(ToBytes(weight));
            }
        }
        string name = NameOf(source);
        if (positions.Count > Mesh.MOST_POINTS)
        {
            throw new InvalidDataException(
                $"{name} has {positions.Count} points; {Mesh.MOST_POINTS} is the most: make several meshes of it.");
        }
        return new Mesh
        {
            Name = name,
            Positions = [.. positions],
            Colors = [.. colors],
            Indices = [.. indices],
            Parts = [.. parts],
            Joints = [.. joints],
            Weights = [.. weights],
            InverseBindMatrices = skin == null
                ? []
                : [.. Enumerable.Range(0, skin.JointsCount).Select(i => Mirror(skin.GetJoint(i).InverseBindMatrix))],
            Far = meshes.Values.FirstOrDefault(mesh => mesh.Name == name + FAR),
        };
    }

    private static Material ReadMaterial(SharpGLTF.Schema2.Material? source)
    {
        if (source?.FindChannel("BaseColor")?.Color is not { } color)
            return new Material();
        var emitted = source.FindChannel("Emissive")?.Color ?? default;
        return new Material
        {
            Name = source.Name ?? "",
            color = FromLinear(color),
            isPane = source.Name == PANE,
            glow = Math.Clamp(MathF.Max(emitted.X, MathF.Max(emitted.Y, emitted.Z)), 0, 1),
        };
    }

    private static Matrix4x4 Mirror(Matrix4x4 matrix)
    {
        (matrix.M12, matrix.M13, matrix.M21, matrix.M31, matrix.M41) =
            (-matrix.M12, -matrix.M13, -matrix.M21, -matrix.M31, -matrix.M41);
        return matrix;
    }

    private static Color FromLinear(Vector4 color)
    {
        static float Channel(float value) =>
            Math.Clamp(value <= 0.0031308f ? value * 12.92f : 1.055f * MathF.Pow(value, 1 / 2.4f) - 0.055f, 0, 1);
        return new Color(Channel(color.X), Channel(color.Y), Channel(color.Z), color.W);
    }

    /// <summary>Many exporters sort a vertex's bones by weight, but not all.</summary>
    private static (Vector4 Joint, Vector4 Weight) PutLargestFirst(Vector4 joint, Vector4 weight)
    {
        for (int i = 1; i < 4; i++)
        {
            if (weight[i] > weight[0])
                (joint[0], joint[i], weight[0], weight[i]) = (joint[i], joint[0], weight[i], weight[0]);
        }
        return (joint, weight);
    }

    /// <summary>The bytes sum to 255: the first, which is the largest, absorbs the rounding.</summary>
    private static byte[] ToBytes(Vector4 weight)
    {
        weight /= MathF.Max(weight.X + weight.Y + weight.Z + weight.W, 1e-6f);
        byte[] rest =
            [(byte)MathF.Round(weight.Y * 255), (byte)MathF.Round(weight.Z * 255), (byte)MathF.Round(weight.W * 255)];
        return [(byte)(255 - rest.Sum(static part => part)), .. rest];
    }
}
