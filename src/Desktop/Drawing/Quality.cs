namespace Vantrel.Desktop.Drawing;

/// <summary>
/// What a player's machine can afford. Without a graphics card triangles cost most: small meshes for far figures and a
/// shadow pass that is seldom repeated help there, fewer pixels hardly do.
/// </summary>
internal sealed record Quality
{
    public static readonly Quality Low = new() { Name = "low", DetailReach = 8, GrassReach = 17, Reach = 48 };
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

    /// <summary>The picture's size against the window's; 2 smooths the edges.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>0 draws dark discs under the figures instead.</summary>
    public int ShadowSize { get; init; }

    /// <summary>
    /// Off: the shadow map holds scenery only, is redrawn when the light or the view has moved, and figures have discs.
    /// </summary>
    public bool HasFigureShadows { get; init; }

    /// <summary>Beyond this many units figures take their small mesh.</summary>
    public float DetailReach { get; init; }

    public float GrassReach { get; init; }

    /// <summary>Of small things; large ones are seen from farther away.</summary>
    public float Reach { get; init; }

    /// <param name="renderer">The name of the graphics driver, for players who leave the choice to us.</param>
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
