namespace Vantrel.Game.Control;

/// <summary>Gives the lamp on its object another brightness now and then.</summary>
public sealed class FlickeringLight : Component
{
    // Seconds from one change to the next.
    public float minTime;
    public float maxTime;
    public float minIntensity;
    public float maxIntensity;

    private Light? lamp;
    private float timer;

    protected override void OnBegin()
    {
        lamp = SceneObject.Get<Light>();
        timer = World.Random.Float(minTime, maxTime);
    }

    protected override void OnFrame()
    {
        timer -= World.DeltaTime;
        if (timer > 0)
            return;
        timer = World.Random.Float(minTime, maxTime);
        lamp?.intensity = World.Random.Float(minIntensity, maxIntensity);
    }
}
