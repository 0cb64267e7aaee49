namespace Vantrel.Game.Network;

/// <summary>Lights a scene by the hour of the game's day. On every peer.</summary>
public sealed class SampleDayNightTimeApplyer : Component
{
    /// <summary>Over the day, from midnight to midnight.</summary>
    public ColorGradient ambientColor = new();
    public ColorGradient directionalColor = new();

    /// <summary>The sun. It rises at six.</summary>
    public Light? directionalLight;

    /// <summary>The share of the day that is shown as long as no network runs.</summary>
    public float timeOfDayPercent = 0.5f;

    protected override void OnFrame()
    {
        if (World.Singleton<BaseGameNetworkManager>() is { IsNetworkActive: true })
            timeOfDayPercent = GameInstance.Singleton.DayNightTimeUpdater.TimeOfDay / 24;
        World.Rendering.AmbientColor = ambientColor.Evaluate(timeOfDayPercent);
        if (!directionalLight.IsAlive())
            return;
        directionalLight.color = directionalColor.Evaluate(timeOfDayPercent);
        directionalLight.Transform.LocalRotation = MathEx.Euler(timeOfDayPercent * 360 - 90, 170, 0);
    }
}
