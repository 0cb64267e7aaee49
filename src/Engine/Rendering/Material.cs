namespace Vantrel.Engine.Rendering;

/// <summary>How a surface is shaded, on top of its mesh's vertex colours.</summary>
public sealed class Material : DataAsset
{
    /// <summary>Alpha below 1 makes it translucent.</summary>
    public Color color = Color.White;

    /// <summary>0 to 1: how much of its colour shows without any light.</summary>
    public float glow;

    /// <summary>How much the wind moves it: 1 for leaves and reeds.</summary>
    public float sway;

    /// <summary>A window pane that lights up at dusk and is duller by day.</summary>
    public bool isPane;

    /// <summary>A sheet of light that shimmers in the material's colour, as in a portal.</summary>
    public bool isVeil;

    /// <summary>A copy for changing one object, such as a fade, without affecting others.</summary>
    public Material Copy() =>
        new() { Name = Name, color = color, glow = glow, sway = sway, isPane = isPane, isVeil = isVeil };
}
