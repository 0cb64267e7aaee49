namespace Vantrel.Game.Presentation;

/// <summary>When an action hits and how long it takes, in seconds at speed 1. The same on every peer.</summary>
/// <param name="SpeedRate">How much faster than that it is played.</param>
/// <param name="TriggerDurations">From its start to each hit.</param>
public readonly record struct ActionTiming(float SpeedRate, IReadOnlyList<float> TriggerDurations, float TotalDuration)
{
    /// <summary>For an action without an animation: it hits at once.</summary>
    public static readonly ActionTiming Immediate = new(1, [0], 0);

    /// <summary>Turns shares of a clip's length into seconds. Several hits count in place of the single one.</summary>
    internal static List<float> GetTriggerDurations(float clipLength, float singleRate, List<float> multiHitRates) =>
        multiHitRates.Count > 0 ? multiHitRates.ConvertAll(rate => clipLength * rate) : [clipLength * singleRate];
}
