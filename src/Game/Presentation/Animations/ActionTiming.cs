namespace Vantrel.Game.Presentation;

/// <summary>When an action hits and how long it takes, in seconds at speed 1. The same on every peer.</summary>
/// <param name="SpeedRate">How much faster than that it is played.</param>
/// <param name="TriggerDurations">From its start to each hit.</param>
public readonly record struct ActionTiming(float SpeedRate, IReadOnlyList<float> TriggerDurations, float TotalDuration)
{
    /// <summary>Of what no animation shows: it hits at once.</summary>
    public static readonly ActionTiming Immediate = new(1, [0], 0);

    /// <summary>Several hits count in place of the single one.</summary>
    /// <param name="triggerDurationRate">The moment of the hit as a share of the clip's length, as are all of the next.</param>
    public static ActionTiming Of(
        float clipLength, float triggerDurationRate, List<float> multiHitTriggerDurationRates, float extraDuration, float speedRate = 1) =>
        new(speedRate,
            multiHitTriggerDurationRates is { Count: > 0 } hits ? [.. hits.Select(rate => clipLength * rate)] : [clipLength * triggerDurationRate],
            clipLength + extraDuration);
}
