namespace Vantrel.Game.Network;

/// <summary>Every game begins at the same hour, so that nobody's first steps lead into the dark.</summary>
public sealed class MorningTimeUpdater : DefaultDayNightTimeUpdater
{
    public override void InitTimeOfDay(BaseGameNetworkManager manager) => Start(TimeSpan.Zero);
}
