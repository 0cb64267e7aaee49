namespace Vantrel.Engine.Rendering;

public enum PictureQuality
{
    /// <summary>Chosen to suit the graphics card.</summary>
    Automatic,
    Low,
    Medium,
    High,
}
