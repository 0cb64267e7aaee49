namespace Vantrel.Game.Player;

/// <summary>What a guild learns: it helps all members, all the time or when one uses it.</summary>
public class GuildSkill : BaseGameData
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

    public GuildSkillType GetSkillType() => skillType;

    public bool IsBuff() => skillType == GuildSkillType.Active;

    public Buff GetBuff() => buff;

    public int GetIncreaseMaxMember(short level) => increaseMaxMember.GetAmount(level);

    public float GetIncreaseExpGainPercentage(short level) => increaseExpGainPercentage.GetAmount(level);

    public float GetIncreaseGoldGainPercentage(short level) => increaseGoldGainPercentage.GetAmount(level);

    public float GetIncreaseShareExpGainPercentage(short level) => increaseShareExpGainPercentage.GetAmount(level);

    public float GetIncreaseShareGoldGainPercentage(short level) => increaseShareGoldGainPercentage.GetAmount(level);

    public float GetDecreaseExpLostPercentage(short level) => decreaseExpLostPercentage.GetAmount(level);

    public float GetCoolDownDuration(short level) => Math.Max(0, coolDownDuration.GetAmount(level));

    /// <param name="level">The guild's.</param>
    public bool CanLevelUp(IPlayerCharacterData? character, short level) =>
        character != null && level < maxLevel && FindGuild(character.GuildId)?.skillPoint > 0;

    /// <param name="level">The guild's.</param>
    public bool CanUse(ICharacterData? character, short level) =>
        character != null && level > 0
        && (character.IndexOfSkillUsage(DataId, SkillUsageType.GuildSkill) is not (>= 0 and var index)
            || character.SkillUsages[index].coolDownRemainsDuration <= 0);

    /// <summary>A guest has no guild table, only the copy of its own guild.</summary>
    private static GuildData? FindGuild(int id)
    {
        if (World.Current.Singleton<BaseGameNetworkManager>() is { } manager && manager.TryGetGuild(id, out var guild))
            return guild;
        return BaseGameNetworkManager.ClientGuild is { } own && own.id == id ? own : null;
    }
}
