using System.Runtime.InteropServices;

namespace Vantrel.Engine.Rendering;

/// <summary>The shape of a model's part. The arrays are shared: nobody changes them.</summary>
public sealed class Mesh : IContentFile<Mesh>
{
    /// <summary>What the weakest graphics cards that we support take.</summary>
    public const int MOST_BONES = 64;

    private Bounds? bounds;
    private Bounds?[]? boneBounds;

    public string Name { get; init; } = "";
    public Vector3[] Positions { get; init; } = [];

    /// <summary>One for each point; less than full alpha makes it glow by itself, down to 0 for a flame.</summary>
    public Color[] Colors { get; init; } = [];

    /// <summary>Three for each triangle, anticlockwise for who looks at its front.</summary>
    public int[] Indices { get; init; } = [];

    /// <summary>Where each part begins in <see cref="Indices"/>: every part has a material of its own.</summary>
    public int[] Parts { get; init; } = [0];

    /// <summary>Four bones and their weights for each point, for meshes that bend.</summary>
    public byte[] Joints { get; init; } = [];
    public byte[] Weights { get; init; } = [];
    public Matrix4x4[] InverseBindMatrices { get; init; } = [];

    /// <summary>The same shape with fewer triangles, drawn from some distance on.</summary>
    public Mesh? Far { get; init; }

    /// <summary>As the mesh lies in its file, unbent.</summary>
    public Bounds Bounds => bounds ??= Bounds.Around(Positions);

    /// <summary>For each bone the box, in its own space, round the points that it moves most; none for idle bones.</summary>
    internal Bounds?[] BoneBounds => boneBounds ??= FindBoneBounds();

    public static Mesh Read(ContentFile file) => file.Pick(file.Whole<Model>().Meshes, static mesh => mesh.Name);

    private Bounds?[] FindBoneBounds()
    {
        var points = InverseBindMatrices.Select(static _ => new List<Vector3>()).ToArray();
        for (int i = 0; i < Positions.Length && points.Length > 0; i++)
            points[Joints[i * 4]].Add(Vector3.Transform(Positions[i], InverseBindMatrices[Joints[i * 4]]));
        return [.. points.Select(static found => found.Count == 0 ? (Bounds?)null : Bounds.Around(CollectionsMarshal.AsSpan(found)))];
    }
}
