namespace Vantrel.Game.Player;

/// <summary>A guild, as the server and its members know it.</summary>
public sealed class GuildData // not built yet
{
    // What its skills add, in percent.
    public float IncreaseExpGainPercentage => 0;
    public float IncreaseGoldGainPercentage => 0;
    public float IncreaseShareExpGainPercentage => 0;
    public float IncreaseShareGoldGainPercentage => 0;
}
