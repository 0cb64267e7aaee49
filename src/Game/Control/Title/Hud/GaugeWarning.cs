namespace Vantrel.Game.Control;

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

    /// <summary>On entering the range, and again when it has ended: the clip's length is the pace of the warning.</summary>
    private static void Sound(AudioSource? source, bool isWarning, bool wasWarning)
    {
        if (isWarning && source != null && (!wasWarning || !source.IsPlaying))
            source.Play();
    }
}
