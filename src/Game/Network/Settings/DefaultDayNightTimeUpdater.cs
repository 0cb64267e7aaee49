namespace Vantrel.Game.Network;

/// <summary>Days of fixed length. The starting hour is derived from the system clock.</summary>
public class DefaultDayNightTimeUpdater : BaseDayNightTimeUpdater
{
    public float secondsToOneDay = 60;

    /// <summary>Added to the hour at which the server starts.</summary>
    public int startHourOfDay = 12;

    public override void InitTimeOfDay(BaseGameNetworkManager manager) => Start(DateTime.Now.TimeOfDay);

    /// <summary>Uses the scaled game time instead of the argument, so it stops in a pause.</summary>
    public override void UpdateTimeOfDay(float deltaTime) =>
        TimeOfDay = (TimeOfDay + World.Current.DeltaTime / (secondsToOneDay / 24)) % 24;

    internal void Start(TimeSpan sinceMidnight) =>
        TimeOfDay = ((float)(sinceMidnight.TotalSeconds / (secondsToOneDay / 24)) % 24 + startHourOfDay) % 24;
}
