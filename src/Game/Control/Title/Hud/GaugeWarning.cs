namespace Vantrel.Game.Control;

/// <summary>The warning objects and sounds of one gauge.</summary>
public sealed class GaugeWarning
{
    public bool isOn = true;
    public Image? imageGage;

    // Shares of a full gauge.
    public float lowWarningAt = 0.25f;
    public float critWarningAt = 0.1f;

    /// <summary>Hidden while the critical warning is shown.</summary>
    public SceneObject? warning_Low;
    public SceneObject? warning_Crit;
    public AudioSource? warning_SFX_Low;
    public AudioSource? warning_SFX_Crit;

    private bool wasLow;
    private bool wasCritical;

    internal void Update()
    {
        if (!isOn || !imageGage.IsAlive())
            return;
        bool isCritical = imageGage.fill <= critWarningAt, isLow = imageGage.fill <= lowWarningAt;
        warning_Low?.SetActive(isLow && !isCritical);
        warning_Crit?.SetActive(isCritical);
        Sound(warning_SFX_Low, isLow, wasLow);
        Sound(warning_SFX_Crit, isCritical, wasCritical);
        (wasLow, wasCritical) = (isLow, isCritical);
    }

    /// <summary>
    /// Plays on entering the range and repeats when the clip ends, so the clip's length sets the interval.
    /// </summary>
    private static void Sound(AudioSource? source, bool isWarning, bool wasWarning)
    {
        if (isWarning && source != null && (!wasWarning || !source.IsPlaying))
            source.Play();
    }
}
