namespace Vantrel.Game.Presentation;

/// <summary>Plays footstep sounds in time with the move animation. On clients.</summary>
public sealed class CharacterFootstepSoundComponent : BaseGameEntityComponent<BaseGameEntity>
{
    public AudioSource? audioSource;
    public FootstepSettings moveFootstepSettings = new();
    public FootstepSettings sprintFootstepSettings = new();
    public FootstepSettings crouchFootstepSettings = new();
    public FootstepSettings crawlFootstepSettings = new();
    public FootstepSettings swimFootstepSettings = new();

    // Legacy single-gait settings; see MigrateSettings.
    [Authored] private FootstepSoundData soundData = new();
    [Authored] private float stepDelay = 0.35f;
    [Authored] private float stepThreshold = 0.1f;
    [Authored] private float randomVolumeMin = 0.75f;
    [Authored] private float randomVolumeMax = 1;
    [Authored] private float randomPitchMin = 0.75f;
    [Authored] private float randomPitchMax = 1;

    private float delayCounter;

    private FootstepSettings CurrentFootstepSettings =>
        CacheEntity.MovementState.Has(MovementState.IsUnderWater)
            ? swimFootstepSettings
            : CacheEntity.ExtraMovementState switch
            {
                ExtraMovementState.IsCrawling => crawlFootstepSettings,
                ExtraMovementState.IsCrouching => crouchFootstepSettings,
                ExtraMovementState.IsSprinting => sprintFootstepSettings,
                _ => moveFootstepSettings,
            };

    public override void EntityAwake() => MigrateSettings();

    public override void EntityUpdate()
    {
        if (!CacheEntity.IsClient || audioSource == null)
            return;
        audioSource.mute = AudioManager.Singleton is { sfxVolumeSetting.IsOn: false };
        if ((CacheEntity.MovementState & MovementState.Directions) == 0)
        {
            delayCounter = 0;
            return;
        }
        delayCounter += World.DeltaTime;
        if (delayCounter < CurrentFootstepSettings.stepDelay / CacheEntity.MoveAnimationSpeedMultiplier)
            return;
        delayCounter = 0;
        if ((CacheEntity.MovementState & (MovementState.IsGrounded | MovementState.IsUnderWater)) != 0)
            PlaySound();
    }

    public void PlaySound()
    {
        if (audioSource == null || CacheEntity.MuteFootstepSound || CacheEntity.PassengingVehicleEntity != null)
            return;
        var settings = CurrentFootstepSettings;
        audioSource.clip = settings.soundData.GetRandomedAudioClip();
        audioSource.pitch = World.Random.Float(settings.randomPitchMin, settings.randomPitchMax);
        audioSource.volume = World.Random.Float(settings.randomVolumeMin, settings.randomVolumeMax)
            * (AudioManager.Singleton?.sfxVolumeSetting.Level ?? 1);
        audioSource.Play();
    }

    /// <returns>Whether the older fields were taken over.</returns>
    public bool MigrateSettings()
    {
        if (soundData.randomAudioClips.Count == 0 || moveFootstepSettings.soundData.randomAudioClips.Count > 0)
            return false;
        Log.Warning(
            this, "Migration run to setup old footstep settings to new footstep settings due to codes structure changes");
        moveFootstepSettings = new FootstepSettings
        {
            soundData = soundData,
            stepDelay = stepDelay,
            stepThreshold = stepThreshold,
            randomVolumeMin = randomVolumeMin,
            randomVolumeMax = randomVolumeMax,
            randomPitchMin = randomPitchMin,
            randomPitchMax = randomPitchMax,
        };
        return true;
    }
}
