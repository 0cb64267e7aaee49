namespace Vantrel.Engine.Audio;

/// <summary>Plays one sound at a time from where its object is.</summary>
public sealed class AudioSource : Component
{
    public SoundClip? clip;

    /// <summary>Takes effect while playing.</summary>
    public float volume = 1;

    /// <summary>0 or less plays nothing.</summary>
    public float pitch = 1;

    /// <summary>Switched off while playing, it lets the sound end.</summary>
    public bool loop;
    public bool mute;

    /// <summary>From how far it can be heard; 0: everywhere alike, as music and the clicks of buttons.</summary>
    public float range;

    /// <summary>Also each time it is switched on again.</summary>
    public bool playOnCreate = true;

    private Voice? voice;

    public bool IsPlaying => voice is { HasEnded: false };

    /// <summary>Begins anew when it plays already.</summary>
    public void Play()
    {
        Stop();
        if (clip != null && pitch > 0 && IsActivated)
            voice = World.Audio.Begin(new Voice(clip, this));
    }

    public void Stop()
    {
        voice?.End();
        voice = null;
    }

    protected internal override void OnActivated()
    {
        if (playOnCreate)
            Play();
    }

    protected internal override void OnDeactivated() => Stop();
}
