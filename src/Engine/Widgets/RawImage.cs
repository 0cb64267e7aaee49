namespace Vantrel.Engine.Widgets;

/// <summary>Shows a whole texture: a download or a camera's render target.</summary>
public sealed class RawImage : Graphic
{
    [Authored] public Texture? texture { get; set => Draw(ref field, value); }
}
