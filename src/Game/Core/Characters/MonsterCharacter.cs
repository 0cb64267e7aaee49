using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Core;

/// <summary>A kind of monster: its abilities, its behaviour towards others and its rewards.</summary>
public class MonsterCharacter : BaseCharacter
{
    /// <summary>The level at which the amounts hold as they are written.</summary>
    public short defaultLevel = 1;
    public MonsterCharacteristic characteristic;

    /// <summary>Kinds with the same one help each other.</summary>
    public ushort allyId;
    public float wanderMoveSpeed;

    /// <summary>How far it sees.</summary>
    public float visualRange = 5;
    public List<MonsterSkill> monsterSkills = [];
    public DamageInfo damageInfo = new();
    public DamageIncremental damageAmount;

    /// <summary>At 0 it stands still while it attacks.</summary>
    public float moveSpeedRateWhileAttacking;

    // Rewards; the upper bounds are exclusive.
    public int randomExpMin;
    public int randomExpMax;
    public int randomGoldMin;
    public int randomGoldMax;

    /// <summary>The maximum number of drop rolls.</summary>
    public byte maxDropItems = 5;
    public List<ItemDrop> randomItems = [];

    /// <summary>More drops, shared with others.</summary>
    public ItemDropTable? itemDropTable;

    // What the amounts would be at level 1.
    private CharacterStatsIncremental? adjustStats;
    private List<AttributeIncremental>? adjustAttributes;
    private List<ResistanceIncremental>? adjustResistances;
    private List<ArmorIncremental>? adjustArmors;
    private DamageIncremental? adjustDamageAmount;

    private List<MonsterSkill>? tempRandomSkills;

    public override CharacterStatsIncremental Stats => adjustStats ??= new CharacterStatsIncremental
    {
        baseStats = stats.baseStats + stats.statsIncreaseEachLevel * -LevelsAboveFirst,
        statsIncreaseEachLevel = stats.statsIncreaseEachLevel,
    };

    public override List<AttributeIncremental> Attributes => adjustAttributes ??=
        [.. attributes.Select(entry => entry with { amount = AtFirstLevel(entry.amount) })];

    public override List<ResistanceIncremental> Resistances => adjustResistances ??=
        [.. resistances.Select(entry => entry with { amount = CutAtFirstLevel(entry.amount) })];

    public override List<ArmorIncremental> Armors => adjustArmors ??=
        [.. armors.Select(entry => entry with { amount = CutAtFirstLevel(entry.amount) })];

    public DamageIncremental DamageAmount => adjustDamageAmount ??= damageAmount with
    {
        amount = damageAmount.amount with
        {
            baseAmount = damageAmount.amount.baseAmount - damageAmount.amount.amountIncreaseEachLevel * LevelsAboveFirst,
        },
    };

    public List<ItemDrop> CacheRandomItems => field ??=
        [.. randomItems.Concat(itemDropTable?.randomItems ?? []).Where(drop => drop.item != null)];

    public override Dictionary<BaseSkill, short> CacheSkillLevels =>
        field ??= GameDataHelpers.CombineSkills(monsterSkills, null);

    private int LevelsAboveFirst => Math.Max(0, defaultLevel - 1);

    public virtual int RandomExp() => World.Current.Random.Int(Math.Min(randomExpMin, randomExpMax), randomExpMax);

    public virtual int RandomGold() => World.Current.Random.Int(Math.Min(randomGoldMin, randomGoldMax), randomGoldMax);

    /// <summary>Rolls its death drops; the same item may drop twice.</summary>
    public virtual void RandomItems(Action<BaseItem, short> onRandomItem)
    {
        for (int i = Math.Min(CacheRandomItems.Count, maxDropItems); i > 0; i--)
        {
            var drop = World.Current.Random.Pick(CacheRandomItems);
            if (World.Current.Random.Value <= drop.dropRate)
                onRandomItem(drop.item!, drop.amount);
        }
    }

    /// <summary>Rolls the skill to use next, if any.</summary>
    public virtual bool RandomSkill(
        BaseMonsterCharacterEntity entity, [NotNullWhen(true)] out BaseSkill? skill, out short level)
    {
        (skill, level) = (null, 1);
        if (!entity.CanUseSkill() || monsterSkills.Count == 0)
            return false;
        tempRandomSkills ??= [.. monsterSkills];
        float chance = World.Current.Random.Value;
        foreach (var entry in tempRandomSkills)
        {
            if (entry.skill == null || chance >= entry.useRate
                || entry.useWhenHpRate > 0 && entry.useWhenHpRate < entity.HpRate)
                continue;
            (skill, level) = (entry.skill, entry.level);

            // Shuffled, or the first in the list would be used most.
            tempRandomSkills.Shuffle();
            return true;
        }
        return false;
    }

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        damageInfo.PrepareRelatesData();
        GameInstance.AddItems(CacheRandomItems);
    }

    private IncrementalFloat AtFirstLevel(IncrementalFloat amount) =>
        amount with { baseAmount = amount.baseAmount - amount.amountIncreaseEachLevel * LevelsAboveFirst };

    /// <summary>Truncates the level 1 amount to a whole number: a fractional base, such as a resistance, is lost.</summary>
    private IncrementalFloat CutAtFirstLevel(IncrementalFloat amount) => LevelsAboveFirst == 0
        ? amount
        : amount with { baseAmount = MathF.Truncate(AtFirstLevel(amount).baseAmount) };
}

public enum MonsterCharacteristic
{
    /// <summary>Fights back.</summary>
    Normal = 0,

    /// <summary>Attacks enemies on sight.</summary>
    Aggressive = 1,

    /// <summary>Fights for its allies too.</summary>
    Assist = 2,
}
