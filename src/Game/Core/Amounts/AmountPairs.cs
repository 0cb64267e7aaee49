namespace Vantrel.Game.Core;

// Pairs of a key and an amount, as written in content; GameDataHelpers sums lists of them into tables. Damage, resistance
// and armour without an element use the default element; other entries without a key are ignored.

public struct DamageAmount
{
    public DamageElement? damageElement;
    public MinMaxFloat amount;
}

public struct DamageIncremental
{
    public DamageElement? damageElement;
    public IncrementalMinMaxFloat amount;
}

public struct DamageInflictionAmount
{
    public DamageElement? damageElement;

    /// <summary>Share of the weapon's damage that is dealt again as this element.</summary>
    public float rate;
}

public struct DamageInflictionIncremental
{
    public DamageElement? damageElement;

    /// <summary>Share of the weapon's damage that is dealt again as this element.</summary>
    public IncrementalFloat rate;
}

public struct AttributeAmount
{
    public Attribute? attribute;
    public float amount;
}

public struct AttributeIncremental
{
    public Attribute? attribute;
    public IncrementalFloat amount;
}

public struct CurrencyAmount
{
    public Currency? currency;
    public int amount;
}

public struct ResistanceAmount
{
    public DamageElement? damageElement;

    /// <summary>0.1 takes away a tenth of the damage.</summary>
    public float amount;
}

public struct ResistanceIncremental
{
    public DamageElement? damageElement;

    /// <summary>0.1 takes away a tenth of the damage.</summary>
    public IncrementalFloat amount;
}

public struct ArmorAmount
{
    public DamageElement? damageElement;

    /// <summary>100 halves the damage.</summary>
    public float amount;
}

public struct ArmorIncremental
{
    public DamageElement? damageElement;

    /// <summary>100 halves the damage.</summary>
    public IncrementalFloat amount;
}

public struct SkillLevel
{
    public BaseSkill? skill;
    public short level;
}

public struct MonsterSkill
{
    public BaseSkill? skill;
    public short level;

    /// <summary>Chance, from 0 to 1, that it is chosen when the monster looks for a skill.</summary>
    public float useRate;

    /// <summary>Above 0: only while the monster has this share of its HP or less.</summary>
    public float useWhenHpRate;
}

public struct ItemAmount
{
    public BaseItem? item;
    public short amount;
}

public struct DamageEffectivenessAttribute
{
    public Attribute? attribute;

    /// <summary>Damage that each point of the attribute adds.</summary>
    public float effectiveness;
}
