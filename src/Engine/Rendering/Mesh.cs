using System.Runtime.InteropServices;

namespace Vantrel.Engine.Rendering;

/// <summary>The geometry of a model's part. The arrays are shared and must not be modified.</summary>
public sealed class Mesh : IContentFile<Mesh>
{
    /// <summary>The limit of the weakest graphics cards that we support.</summary>
    public const int MOST_BONES = 64;

    /// <summary>Graphics cards get 16-bit indices.</summary>
    public const int MOST_POINTS = ushort.MaxValue;

    private Bounds? bounds;

    public string Name { get; init; } = "";
    public Vector3[] Positions { get; init; } = [];

    /// <summary>Vertex colours; alpha below 1 makes a vertex emissive, down to 0 for a flame.</summary>
    public Color[] Colors { get; init; } = [];

    /// <summary>Three per triangle, anticlockwise as seen from the front.</summary>
    public int[] Indices { get; init; } = [];

    /// <summary>Where each part begins in <see cref="Indices"/>: every part has a material of its own.</summary>
    public int[] Parts { get; init; } = [0];

    /// <summary>Four bones and their weights per vertex, for skinned meshes.</summary>
    public byte[] Joints { get; init; } = [];
    public byte[] Weights { get; init; } = [];
    public Matrix4x4[] InverseBindMatrices { get; init; } = [];

    /// <summary>A lower level of detail, drawn at a distance.</summary>
    public Mesh? Far { get; init; }

    /// <summary>In the bind pose.</summary>
    public Bounds Bounds => bounds ??= Bounds.Around(Positions);

    /// <summary>Per bone, the bone-space bounds of the vertices that it influences most; null for unused bones.</summary>
    internal Bounds?[] BoneBounds => field ??= FindBoneBounds();

    public static Mesh Read(ContentFile file) => file.Pick(file.Whole<Model>().Meshes, static mesh => mesh.Name);

    private Bounds?[] FindBoneBounds()
    {
        var points = InverseBindMatrices.Select(static _ => new List<Vector3>()).ToArray();
        for (int i = 0; i < Positions.Length && points.Length > 0; i++)
            points[Joints[i * 4]].Add(Vector3.Transform(Positions[i], InverseBindMatrices[Joints[i * 4]]));
        return [.. points.Select(static found =>
            found.Count == 0 ? (Bounds?)null : Bounds.Around(CollectionsMarshal.AsSpan(found)))];
    }
}
