namespace Vantrel.Engine.Widgets;

/// <summary>Without a sprite a plain rectangle.</summary>
public sealed class Image : Graphic
{
    [Authored] public Sprite? sprite { get; set => Draw(ref field, value); }

    /// <summary>The share that is shown, from the left; kept between 0 and 1.</summary>
    [Authored] public float fill { get; set => Draw(ref field, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>Nine-slice border: pixels at each edge that keep their size while the middle stretches.</summary>
    [Authored] public int border { get; set => Draw(ref field, value); }
    [Authored] public bool keepAspect { get; set => Draw(ref field, value); }
}
