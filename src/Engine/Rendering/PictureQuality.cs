namespace Vantrel.Engine.Rendering;

public enum PictureQuality
{
    /// <summary>What suits the graphics card.</summary>
    Automatic,
    Low,
    Medium,
    High,
}
