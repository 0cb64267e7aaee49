namespace Vantrel.Game.Presentation;

/// <summary>How the steps of one way to move sound.</summary>
public sealed class FootstepSettings
{
    public FootstepSoundData soundData = new();

    /// <summary>Seconds from step to step while the legs move as fast as they were drawn.</summary>
    public float stepDelay = 0.35f;

    /// <summary>Unused; accepted so that content that sets it still loads.</summary>
    public float stepThreshold = 0.1f;
    public float randomVolumeMin = 0.75f;
    public float randomVolumeMax = 1;
    public float randomPitchMin = 0.75f;
    public float randomPitchMax = 1;
}
