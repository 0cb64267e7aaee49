namespace Vantrel.Game.Control;

/// <summary>Shows and sounds that the player is hungry, thirsty, tired or hurt. It reads what the gauges on the screen show.</summary>
public sealed class Zerv_HUD_Warnings : Component
{
    public GaugeWarning hunger = new();
    public GaugeWarning thirst = new();
    public GaugeWarning stam = new();
    public GaugeWarning health = new();

    protected override void OnFrame()
    {
        hunger.Update();
        thirst.Update();
        stam.Update();
        health.Update();
    }
}

/// <summary>What one gauge warns with.</summary>
public sealed class GaugeWarning
{
    public bool isOn = true;
    public Image? imageGage;

    // Shares of a full gauge.
    public float lowWarningAt = 0.25f;
    public float critWarningAt = 0.1f;

    /// <summary>The critical one takes its place.</summary>
    public SceneObject? warning_Low;
    public SceneObject? warning_Crit;
    public AudioSource? warning_SFX_Low;
    public AudioSource? warning_SFX_Crit;

    internal void Update()
    {
        if (!isOn || !imageGage.IsAlive())
            return;
        bool isCritical = imageGage.fill <= critWarningAt, isLow = imageGage.fill <= lowWarningAt;
        warning_Low?.SetActive(isLow && !isCritical);
        warning_Crit?.SetActive(isCritical);
        Sound(warning_SFX_Low, isLow);
        Sound(warning_SFX_Crit, isCritical);
    }

    /// <summary>Again when it has ended, and not in every frame.</summary>
    private static void Sound(AudioSource? source, bool isWarning)
    {
        if (isWarning && source is { IsPlaying: false })
            source.Play();
    }
}
