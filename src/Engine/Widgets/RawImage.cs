namespace Vantrel.Engine.Widgets;

/// <summary>A whole picture: a download, or what a camera draws.</summary>
public sealed class RawImage : Graphic
{
    [Authored] public Texture? texture { get; set => Draw(ref field, value); }
}
