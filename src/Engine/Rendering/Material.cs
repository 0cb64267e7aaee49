namespace Vantrel.Engine.Rendering;

/// <summary>How a surface takes the light, on top of the colours that its mesh carries.</summary>
public sealed class Material : DataAsset
{
    /// <summary>Less than full alpha lets through what lies behind.</summary>
    public Color color = Color.White;

    /// <summary>0 to 1: how much of its colour shows without any light.</summary>
    public float glow;

    /// <summary>How much the wind moves it: 1 for leaves and reeds.</summary>
    public float sway;

    /// <summary>Glass with a light behind it that is turned up at dusk: by day it is duller.</summary>
    public bool isPane;

    /// <summary>A sheet of light that shimmers in the material's colour, as in a portal.</summary>
    public bool isVeil;

    /// <summary>For one object that fades: others keep the original.</summary>
    public Material Copy() =>
        new() { Name = Name, color = color, glow = glow, sway = sway, isPane = isPane, isVeil = isVeil };
}
