namespace Vantrel.Game.Player;

/// <summary>What a guild learns: it helps all members, all the time or when one uses it.</summary>
public sealed class GuildSkill : BaseGameData
{
    public GuildSkillType skillType;
    public short maxLevel = 1;
    public IncrementalInt increaseMaxMember;

    // Percent.
    public IncrementalFloat increaseExpGainPercentage;
    public IncrementalFloat increaseGoldGainPercentage;
    public IncrementalFloat increaseShareExpGainPercentage;
    public IncrementalFloat increaseShareGoldGainPercentage;

    /// <summary>Share of the loss.</summary>
    public IncrementalFloat decreaseExpLostPercentage;

    /// <summary>Seconds.</summary>
    public IncrementalFloat coolDownDuration;

    /// <summary>Of an active one.</summary>
    public Buff buff = new();

    public float GetCoolDownDuration(short level) => Math.Max(0, coolDownDuration.GetAmount(level));
}

public enum GuildSkillType : byte
{
    Active = 0,
    Passive = 1,
}
