namespace Vantrel.Game.Core;

/// <summary>Plays one of several clips at its channel's volume.</summary>
public sealed class AudioSourceSetter : AudioComponent
{
    public PlayMode playMode;
    public bool playOnAwake = true;
    public bool playOnEnable;

    /// <summary>When empty, the audio source's own clip is played.</summary>
    public List<SoundClip> randomClips = [];

    private AudioSource? source;
    private bool isAwaken;

    public enum PlayMode
    {
        PlayClipAtAudioSource = 0,

        /// <summary>Plays once at the component's position, and continues when the component is destroyed.</summary>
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
            // Otherwise it would start by itself, without the channel's volume.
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
