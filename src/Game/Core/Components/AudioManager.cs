namespace Vantrel.Game.Core;

/// <summary>How loud each kind of sound is, as the player wants it.</summary>
public sealed class AudioManager : Component // not built yet
{
    public AudioSetting sfxVolumeSetting = new();

    public static AudioManager? Singleton => World.Current.Singleton<AudioManager>();

    /// <summary>Of effects.</summary>
    public static float SfxLevel => Singleton?.sfxVolumeSetting.Level ?? 1;

    /// <summary>Once, as loud as effects are; nothing without a sound.</summary>
    public static void PlaySfxAt(SoundClip? clip, Vector3 position)
    {
        if (clip != null)
            World.Current.Audio.PlayAt(clip, position, SfxLevel);
    }
}

public sealed class AudioSetting // not built yet
{
    public bool IsOn => true;

    /// <summary>0 while it is off.</summary>
    public float Level => 1;
}
