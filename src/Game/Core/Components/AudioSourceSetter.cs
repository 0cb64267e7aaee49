namespace Vantrel.Game.Core;

/// <summary>Plays one of several sounds, as loud as its channel is.</summary>
public sealed class AudioSourceSetter : AudioComponent
{
    public PlayMode playMode;
    public bool playOnAwake = true;
    public bool playOnEnable;

    /// <summary>None: what the source has.</summary>
    public List<SoundClip> randomClips = [];

    private AudioSource? source;
    private bool isAwaken;

    public enum PlayMode
    {
        PlayClipAtAudioSource = 0,

        /// <summary>Once, where the component is, and on though it goes.</summary>
        PlayClipAtPoint = 1,
    }

    /// <summary>The master level scales all sound at the output, so it must not count here too.</summary>
    private float Volume =>
        type == AudioComponentSettingType.Master ? 1 : AudioManager.Singleton?.GetVolumeLevel(SettingId) ?? 0;

    public void Play()
    {
        var clip = randomClips.Count > 0 ? World.Random.Pick(randomClips) : source?.clip;
        if (clip == null)
            return;
        if (playMode == PlayMode.PlayClipAtPoint)
        {
            World.Audio.PlayAt(clip, Transform.Position, Volume);
            return;
        }
        source?.clip = clip;
        source?.volume = Volume;
        source?.Play();
    }

    protected override void OnCreate()
    {
        if (playMode == PlayMode.PlayClipAtAudioSource)
        {
            source = SceneObject.GetOrAdd<AudioSource>();
            // It would begin by itself, and louder than the player wants.
            source.playOnCreate = false;
            source.Stop();
        }
    }

    protected override void OnActivated()
    {
        // A sound needs its object to be active, so the first one waits until here too.
        bool shouldPlay = playOnEnable || playOnAwake && !isAwaken;
        // A source that comes after this component is not active yet, and has to start by itself.
        source?.playOnCreate = shouldPlay;
        if (shouldPlay)
            Play();
        isAwaken = true;
    }

    protected override void OnFrame() => source?.volume = Volume;
}
