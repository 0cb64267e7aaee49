namespace Vantrel.Game.Network;

/// <summary>Days of even length. They go on while no server runs, since the hour follows from the clock on the wall.</summary>
public class DefaultDayNightTimeUpdater : BaseDayNightTimeUpdater
{
    public float secondsToOneDay = 60;

    /// <summary>Added to the hour at which the server starts.</summary>
    public int startHourOfDay = 12;

    public override void InitTimeOfDay(BaseGameNetworkManager manager) => Start(DateTime.Now.TimeOfDay);

    /// <summary>Follows the game's time, whatever the caller's: it stops in a pause.</summary>
    public override void UpdateTimeOfDay(float deltaTime) =>
        TimeOfDay = (TimeOfDay + World.Current.DeltaTime / (secondsToOneDay / 24)) % 24;

    internal void Start(TimeSpan sinceMidnight) =>
        TimeOfDay = ((float)(sinceMidnight.TotalSeconds / (secondsToOneDay / 24)) % 24 + startHourOfDay) % 24;
}
