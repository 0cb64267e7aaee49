namespace Vantrel.Engine.Rendering;

public enum PictureQuality
{
    /// <summary>What suits the graphics card.</summary>
    Automatic,
    Low,
    Medium,
    High,
}

/// <summary>For the buttons of a settings screen: <c>call="SetQuality" arg="High"</c>. The choice is kept.</summary>
public sealed class PictureSettings : Component
{
    public void SetQuality(PictureQuality quality) => World.Rendering.Quality = quality;
}
