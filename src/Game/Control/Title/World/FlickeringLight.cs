namespace Vantrel.Game.Control;

/// <summary>Gives a light a random intensity at random intervals.</summary>
public sealed class FlickeringLight : Component
{
    /// <summary>Defaults to the light on its object.</summary>
    public Light? light2D;

    // Seconds from one change to the next.
    public float minTime;
    public float maxTime;
    public float minIntensity;
    public float maxIntensity;

    private float timer;

    protected override void OnBegin()
    {
        light2D ??= SceneObject.Get<Light>();
        timer = World.Random.Float(minTime, maxTime);
    }

    protected override void OnFrame()
    {
        timer -= World.DeltaTime;
        if (timer > 0)
            return;
        timer = World.Random.Float(minTime, maxTime);
        light2D?.intensity = World.Random.Float(minIntensity, maxIntensity);
    }
}
