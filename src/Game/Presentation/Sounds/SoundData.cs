namespace Vantrel.Game.Presentation;

/// <summary>Sounds of which one is drawn at random each time.</summary>
public abstract class SoundData
{
    public List<SoundClip> randomAudioClips = [];

    public SoundClip? GetRandomedAudioClip() => World.Current.Random.Pick(randomAudioClips);
}

/// <summary>The steps of one way to move.</summary>
public sealed class FootstepSoundData : SoundData;

/// <summary>A character's death cries.</summary>
public sealed class DeathSoundData : SoundData;
