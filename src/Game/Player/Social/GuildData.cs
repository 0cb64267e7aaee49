namespace Vantrel.Game.Player;

/// <summary>A guild, as the server and its members know it.</summary>
public sealed class GuildData : SocialGroupData // not built yet
{
    public string guildName = "";
    public int gold;

    // What its skills add, in percent.
    public float IncreaseExpGainPercentage => 0;
    public float IncreaseGoldGainPercentage => 0;
    public float IncreaseShareExpGainPercentage => 0;
    public float IncreaseShareGoldGainPercentage => 0;

    /// <summary>A share of what dying costs.</summary>
    public float DecreaseExpLostPercentage => 0;

    public byte GetMemberRole(string characterId) => 0;

    /// <summary>How much of what a member earns by killing goes to the guild.</summary>
    public byte ShareExpPercentage(string characterId) => 0;
}
