namespace Vantrel.Game.Core;

/// <summary>A kind of monster: what it can do, how it minds others and what it leaves behind.</summary>
public sealed class MonsterCharacter : BaseCharacter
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

    // Rewards; the upper bound itself is never given.
    public int randomExpMin;
    public int randomExpMax;
    public int randomGoldMin;
    public int randomGoldMax;

    /// <summary>So often something may drop, whatever it is.</summary>
    public byte maxDropItems = 5;
    public List<ItemDrop> randomItems = [];

    /// <summary>More drops, shared with others.</summary>
    public ItemDropTable? itemDropTable;

    private Dictionary<BaseSkill, short>? cacheSkillLevels;
    private List<ItemDrop>? cacheRandomItems;

    public DamageIncremental DamageAmount => damageAmount; // not built yet

    public List<ItemDrop> CacheRandomItems => cacheRandomItems ??=
        [.. randomItems.Concat(itemDropTable?.randomItems ?? []).Where(drop => drop.item != null)];

    public override Dictionary<BaseSkill, short> CacheSkillLevels =>
        cacheSkillLevels ??= GameDataHelpers.CombineSkills(monsterSkills, null);

    public int RandomExp() => 0; // not built yet

    public int RandomGold() => 0; // not built yet

    public void RandomItems(Action<BaseItem, short> onRandomItem) { } // not built yet

    /// <summary>The skill that it would like to use now, if any.</summary>
    public bool RandomSkill(BaseMonsterCharacterEntity entity, out BaseSkill? skill, out short level)
    {
        (skill, level) = (null, 1);
        return false; // not built yet
    }

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        damageInfo.PrepareRelatesData();
        GameInstance.AddItems(CacheRandomItems);
    }
}

public enum MonsterCharacteristic
{
    /// <summary>Fights back.</summary>
    Normal = 0,

    /// <summary>Attacks whom it sees.</summary>
    Aggressive = 1,

    /// <summary>Fights for its allies too.</summary>
    Assist = 2,
}
