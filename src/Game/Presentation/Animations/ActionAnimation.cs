namespace Vantrel.Game.Presentation;

/// <summary>How an attack, a skill or a reload is played, and when it hits.</summary>
public sealed class ActionAnimation : IShared
{
    public Clip? clip;

    /// <summary>Plays on all layers, not only the upper body's.</summary>
    public bool playClipAllLayers;

    /// <summary>1 when not above 0.</summary>
    public float animSpeedRate;

    /// <summary>The moment of the hit, as a share of the clip's length.</summary>
    public float triggerDurationRate;

    /// <summary>Of an action that hits several times, in place of <see cref="triggerDurationRate"/>.</summary>
    public List<float> multiHitTriggerDurationRates = [];
    public AnimationDurationType durationType;

    /// <summary>Seconds.</summary>
    public float fixDurationValue;

    /// <summary>Seconds of rest after the clip, before the next action may begin.</summary>
    public float extraDuration;

    /// <summary>One of them is heard when the action begins.</summary>
    public List<SoundClip> audioClips = [];

    public ActionTiming Timing => new(GetAnimSpeedRate(), GetTriggerDurations(), GetTotalDuration());

    /// <summary>Seconds from the start to each hit, at speed 1; never empty.</summary>
    public List<float> GetTriggerDurations() =>
        ActionTiming.GetTriggerDurations(GetClipLength(), triggerDurationRate, multiHitTriggerDurationRates);

    public float GetExtraDuration() => extraDuration;

    public float GetTotalDuration() => GetClipLength() + extraDuration;

    public SoundClip? GetRandomAudioClip() => World.Current.Random.Pick(audioClips);

    /// <summary>In seconds at speed 1.</summary>
    public float GetClipLength() => durationType switch
    {
        AnimationDurationType.ByClipLength => clip?.Length ?? 0,
        AnimationDurationType.ByFixValue => fixDurationValue,
        _ => 0,
    };

    public float GetAnimSpeedRate() => animSpeedRate > 0 ? animSpeedRate : 1;
}

public enum AnimationDurationType : byte
{
    ByClipLength = 0,
    ByFixValue = 1,
}
