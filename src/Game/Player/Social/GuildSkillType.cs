namespace Vantrel.Game.Player;

/// <summary>An active guild skill applies its buff when a member uses it; a passive one only adds bonuses.</summary>
public enum GuildSkillType : byte
{
    Active = 0,
    Passive = 1,
}
