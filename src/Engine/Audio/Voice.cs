namespace Vantrel.Engine.Audio;

/// <summary>A sound being played, once or looped.</summary>
public sealed class Voice
{
    private readonly AudioSource? source;
    private readonly Vector3 position;
    private readonly float volume;
    private readonly float range;

    internal Voice(SoundClip clip, AudioSource source)
    {
        (Clip, this.source) = (clip, source);
    }

    internal Voice(SoundClip clip, Vector3 position, float volume, float range)
    {
        (Clip, this.position, this.volume, this.range) = (clip, position, volume, range);
    }

    public SoundClip Clip { get; }

    public Vector3 Position => source?.Transform.Position ?? position;

    public float Volume => source == null ? volume : source.mute ? 0 : source.volume;

    public float Pitch => source?.pitch ?? 1;

    public bool IsLooped => source?.loop ?? false;

    /// <summary>Audible range; 0 for non-positional sound.</summary>
    public float Range => source?.range ?? range;

    /// <summary>Playback position in seconds.</summary>
    public double Heard { get; private set; }

    public bool HasEnded { get; private set; }

    internal void End() => HasEnded = true;

    internal void Advance(float seconds)
    {
        Heard += seconds * Pitch;
        if (Heard < Clip.Length)
            return;
        if (IsLooped && Clip.Length > 0)
            Heard %= Clip.Length;
        else
            End();
    }
}
