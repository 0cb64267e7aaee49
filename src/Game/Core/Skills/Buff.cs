namespace Vantrel.Game.Core;

/// <summary>
/// What a skill, potion or guild skill does to a character for a while, by its level. Never changed after loading: all
/// characters under it share it.
/// </summary>
public sealed class Buff
{
    /// <summary>A new one each time, so that nobody can change another's.</summary>
    public static Buff Empty => new();

    /// <summary>Seconds. At 0 it acts once, when it is given.</summary>
    public IncrementalFloat duration;

    /// <summary>Restored over the whole duration, like the other recovery amounts.</summary>
    public IncrementalInt recoveryHp;
    public IncrementalInt recoveryMp;
    public IncrementalInt recoveryStamina;
    public IncrementalInt recoveryFood;
    public IncrementalInt recoveryWater;
    public CharacterStatsIncremental increaseStats;

    /// <summary>Shares of the character's own stats.</summary>
    public CharacterStatsIncremental increaseStatsRate;
    public List<AttributeIncremental> increaseAttributes = [];

    /// <summary>Shares of the character's own attributes.</summary>
    public List<AttributeIncremental> increaseAttributesRate = [];
    public List<ResistanceIncremental> increaseResistances = [];
    public List<ArmorIncremental> increaseArmors = [];
    public List<DamageIncremental> increaseDamages = [];

    /// <summary>Dealt over the whole duration.</summary>
    public List<DamageIncremental> damageOverTimes = [];
    public bool disallowMove;
    public bool disallowAttack;
    public bool disallowUseSkill;
    public bool disallowUseItem;
    public bool isHide;
    public bool muteFootstepSound;

    /// <summary>Shown on the character as long as it lasts.</summary>
    public List<GameEffect> effects = [];

    /// <summary>It hurts or hinders whoever has it. Slowness alone may be the price of a help.</summary>
    internal bool IsHarmful =>
        damageOverTimes.Count > 0 || disallowMove || disallowAttack || disallowUseSkill || disallowUseItem;

    public float GetDuration(short level) => duration.GetAmount(level);

    public int GetRecoveryHp(short level) => recoveryHp.GetAmount(level);

    public int GetRecoveryMp(short level) => recoveryMp.GetAmount(level);

    public int GetRecoveryStamina(short level) => recoveryStamina.GetAmount(level);

    public int GetRecoveryFood(short level) => recoveryFood.GetAmount(level);

    public int GetRecoveryWater(short level) => recoveryWater.GetAmount(level);

    public CharacterStats GetIncreaseStats(short level) => increaseStats.GetCharacterStats(level);

    public CharacterStats GetIncreaseStatsRate(short level) => increaseStatsRate.GetCharacterStats(level);

    public Dictionary<Attribute, float> GetIncreaseAttributes(short level) =>
        GameDataHelpers.CombineAttributes(increaseAttributes, null, level, 1);

    public Dictionary<Attribute, float> GetIncreaseAttributesRate(short level) =>
        GameDataHelpers.CombineAttributes(increaseAttributesRate, null, level, 1);

    public Dictionary<DamageElement, float> GetIncreaseResistances(short level) =>
        GameDataHelpers.CombineResistances(increaseResistances, null, level, 1);

    public Dictionary<DamageElement, float> GetIncreaseArmors(short level) =>
        GameDataHelpers.CombineArmors(increaseArmors, null, level, 1);

    public Dictionary<DamageElement, MinMaxFloat> GetIncreaseDamages(short level) =>
        GameDataHelpers.CombineDamages(increaseDamages, null, level, 1);

    public Dictionary<DamageElement, MinMaxFloat> GetDamageOverTimes(short level) =>
        GameDataHelpers.CombineDamages(damageOverTimes, null, level, 1);
}
