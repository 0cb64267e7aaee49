namespace Vantrel.Engine.Rendering;

/// <summary>The shape of a model's part. The arrays are shared: nobody changes them.</summary>
public sealed class Mesh : IContentFile<Mesh>
{
    /// <summary>What the weakest graphics cards that we support take.</summary>
    public const int MOST_BONES = 64;

    private Bounds? bounds;
    private float? reach;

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

    /// <summary>How far a point may lie from the bone that moves it most.</summary>
    internal float Reach => reach ??= FindReach();

    public static Mesh Read(ContentFile file) => file.Pick(file.Whole<Model>().Meshes, static mesh => mesh.Name);

    private float FindReach()
    {
        var joints = InverseBindMatrices.Select(static bind => Matrix4x4.Invert(bind, out var joint) ? joint.Translation : default).ToArray();
        float farthest = 0;
        for (int i = 0; i < Positions.Length && joints.Length > 0; i++)
            farthest = MathF.Max(farthest, Vector3.Distance(Positions[i], joints[Joints[i * 4]]));
        return farthest;
    }
}
