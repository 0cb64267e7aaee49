namespace Vantrel.Game.Network;

/// <summary>The clock of the game's world, which the server sets and everybody runs.</summary>
public abstract class BaseDayNightTimeUpdater : DataAsset // not built yet
{
    /// <summary>Hours, from 0 up to 24.</summary>
    public float TimeOfDay { get; protected set; }
}

public sealed class DefaultDayNightTimeUpdater : BaseDayNightTimeUpdater // not built yet
{
    public float secondsToOneDay = 60;

    /// <summary>Added to the hour at which the server starts.</summary>
    public int startHourOfDay = 12;
}
