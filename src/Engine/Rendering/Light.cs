namespace Vantrel.Engine.Rendering;

public enum LightKind
{
    /// <summary>
    /// The sun, which shines along its object's forward direction. The sky takes its hour from it: pitch 0 is six in the
    /// morning, 90 is noon. Below the horizon the moon takes over its colour.
    /// </summary>
    Directional,

    /// <summary>A point light with a range: a candle, a fire, the lamp of a 2D map.</summary>
    Lamp,
}

public sealed class Light : Component
{
    public LightKind kind;
    public Color color = Color.White;
    public float intensity = 1;

    /// <summary>Of a lamp.</summary>
    public float range = 5;

    protected internal override void OnActivated() => World.Rendering.Add(this);

    protected internal override void OnDeactivated() => World.Rendering.Remove(this);
}
