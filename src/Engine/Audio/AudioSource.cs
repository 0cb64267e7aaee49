namespace Vantrel.Engine.Audio;

/// <summary>Plays one sound at a time at its object's position.</summary>
public sealed class AudioSource : Component
{
    public SoundClip? clip;

    /// <summary>Takes effect while playing.</summary>
    public float volume = 1;

    /// <summary>0 or less plays nothing.</summary>
    public float pitch = 1;

    /// <summary>When switched off during playback, the sound plays to its end.</summary>
    public bool loop;
    public bool mute;

    /// <summary>Audible range; 0 for non-positional sound such as music and button clicks.</summary>
    public float range;

    /// <summary>Also plays on each reactivation.</summary>
    public bool playOnCreate = true;

    private Voice? voice;

    public bool IsPlaying => voice is { HasEnded: false };

    /// <summary>Restarts the sound if it is already playing.</summary>
    public void Play()
    {
        Stop();
        if (clip != null && pitch > 0 && IsActivated)
            voice = World.Audio.Begin(new Voice(clip, this));
    }

    public void Stop()
    {
        if (voice != null)
            World.Audio.End(voice);
        voice = null;
    }

    protected internal override void OnActivated()
    {
        if (playOnCreate)
            Play();
    }

    protected internal override void OnDeactivated() => Stop();
}
