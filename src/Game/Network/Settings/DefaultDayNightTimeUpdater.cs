namespace Vantrel.Game.Network;

/// <summary>Days of fixed length. The starting hour is derived from the system clock.</summary>
public class DefaultDayNightTimeUpdater : BaseDayNightTimeUpdater
{
    /// <summary>0 or less: the time stands still at <see cref="startHourOfDay"/>.</summary>
    public float secondsToOneDay = 60;

    /// <summary>Added to the hour at which the server starts.</summary>
    public int startHourOfDay = 12;

    public override void InitTimeOfDay(BaseGameNetworkManager manager) => Start(DateTime.Now.TimeOfDay);

    /// <summary>Uses the scaled game time instead of the argument, so it stops in a pause.</summary>
    public override void UpdateTimeOfDay(float deltaTime) =>
        TimeOfDay = (TimeOfDay + (float)ToHours(World.Current.DeltaTime)) % 24;

    internal void Start(TimeSpan sinceMidnight) =>
        TimeOfDay = ((float)ToHours(sinceMidnight.TotalSeconds) % 24 + startHourOfDay) % 24;

    private double ToHours(double seconds) => secondsToOneDay > 0 ? seconds / (secondsToOneDay / 24) : 0;
}
