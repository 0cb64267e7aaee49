namespace Vantrel.Game.Presentation;

/// <summary>When an action hits and how long it takes, in seconds at speed 1. The same on every peer.</summary>
/// <param name="SpeedRate">How much faster than that it is played.</param>
/// <param name="TriggerDurations">From its start to each hit.</param>
public readonly record struct ActionTiming(float SpeedRate, IReadOnlyList<float> TriggerDurations, float TotalDuration)
{
    /// <summary>Of what no animation shows: it hits at once.</summary>
    public static readonly ActionTiming Immediate = new(1, [0], 0);
}
