namespace Vantrel.Desktop.Drawing;

/// <summary>
/// A graphics preset. In software rendering triangles cost most: low-detail meshes and rare shadow passes help there, a
/// lower resolution hardly does.
/// </summary>
internal sealed record Quality
{
    public static readonly Quality Low = new() { Name = "low", DetailReach = 7, GrassReach = 15, Reach = 44 };
    public static readonly Quality Medium =
        new() { Name = "medium", ShadowSize = 1024, DetailReach = 14, GrassReach = 28, Reach = 200 };
    public static readonly Quality High = new()
    {
        Name = "high",
        Scale = 2,
        ShadowSize = 2048,
        HasFigureShadows = true,
        DetailReach = 25,
        GrassReach = 45,
        Reach = 400,
    };

    public static readonly IReadOnlyList<Quality> All = [Low, Medium, High];

    public required string Name { get; init; }

    /// <summary>The render scale; 2 is supersampling.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>The shadow map's size in texels; 0 draws blob shadows instead.</summary>
    public int ShadowSize { get; init; }

    /// <summary>
    /// When false, the shadow map holds only scenery and is redrawn when the light or the view has moved; characters get
    /// blob shadows.
    /// </summary>
    public bool HasFigureShadows { get; init; }

    /// <summary>The distance beyond which the low-detail mesh is used.</summary>
    public float DetailReach { get; init; }

    public float GrassReach { get; init; }

    /// <summary>The draw distance of small objects; it grows with an object's radius.</summary>
    public float Reach { get; init; }

    /// <param name="renderer">The GL renderer string, which decides when the quality is automatic.</param>
    public static Quality For(PictureQuality wanted, string renderer)
    {
        bool Is(params string[] names) => names.Any(name => renderer.Contains(name, StringComparison.OrdinalIgnoreCase));
        return wanted switch
        {
            PictureQuality.Low => Low,
            PictureQuality.Medium => Medium,
            PictureQuality.High => High,
            _ when Is("llvmpipe", "softpipe", "SwiftShader", "Basic Render") => Low,
            _ when Is("Intel", "Mali", "Adreno") => Medium,
            _ => High,
        };
    }
}
