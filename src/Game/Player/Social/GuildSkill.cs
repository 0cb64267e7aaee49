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

    /// <param name="level">The guild's.</param>
    public bool CanLevelUp(IPlayerCharacterData? character, short level) =>
        character != null && level < maxLevel
        && World.Current.Singleton<BaseGameNetworkManager>() is { } manager
        && manager.TryGetGuild(character.GuildId, out var guild) && guild.skillPoint > 0;

    /// <param name="level">The guild's.</param>
    public bool CanUse(ICharacterData? character, short level) =>
        character != null && level > 0
        && (character.IndexOfSkillUsage(DataId, SkillUsageType.GuildSkill) is not (>= 0 and var index)
            || character.SkillUsages[index].coolDownRemainsDuration <= 0);
}

public enum GuildSkillType : byte
{
    Active = 0,
    Passive = 1,
}
