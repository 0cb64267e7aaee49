namespace Vantrel.Game.Core;

/// <summary>Armour, shields and weapons, which give their wearer bonuses.</summary>
public abstract class BaseEquipmentItem : BaseItem, IEquipmentItem
{
    public EquipmentRequirement requirement = new();
    public EquipmentSet? equipmentSet;

    /// <summary>0: it never wears out.</summary>
    public float maxDurability;
    public bool destroyIfBroken;
    public byte maxSocket;
    public List<EquipmentModel> equipmentModels = [];

    // Bonuses by the item's level.
    public CharacterStatsIncremental increaseStats;

    /// <summary>Shares of the wearer's own stats.</summary>
    public CharacterStatsIncremental increaseStatsRate;
    public List<AttributeIncremental> increaseAttributes = [];

    /// <summary>Shares of the wearer's own attributes.</summary>
    public List<AttributeIncremental> increaseAttributesRate = [];
    public List<ResistanceIncremental> increaseResistances = [];
    public List<ArmorIncremental> increaseArmors = [];
    public List<DamageIncremental> increaseDamages = [];
    public List<SkillLevel> increaseSkillLevels = [];

    public virtual EquipmentRequirement Requirement => requirement;

    public virtual Dictionary<Attribute, float> RequireAttributeAmounts => field ??=
        GameDataHelpers.CombineAttributes(Requirement.attributeAmounts, null, 1);

    public virtual EquipmentSet? EquipmentSet => equipmentSet;

    public virtual float MaxDurability => maxDurability;

    public virtual bool DestroyIfBroken => destroyIfBroken;

    public virtual byte MaxSocket => maxSocket;

    public virtual List<EquipmentModel> EquipmentModels => equipmentModels;

    public virtual CharacterStatsIncremental IncreaseStats => increaseStats;

    public virtual CharacterStatsIncremental IncreaseStatsRate => increaseStatsRate;

    public virtual List<AttributeIncremental> IncreaseAttributes => increaseAttributes;

    public virtual List<AttributeIncremental> IncreaseAttributesRate => increaseAttributesRate;

    public virtual List<ResistanceIncremental> IncreaseResistances => increaseResistances;

    public virtual List<ArmorIncremental> IncreaseArmors => increaseArmors;

    public virtual List<DamageIncremental> IncreaseDamages => increaseDamages;

    public virtual List<SkillLevel> IncreaseSkillLevels => increaseSkillLevels;

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddDamageElements(IncreaseDamages);
        GameInstance.AddSkills(IncreaseSkillLevels);
        GameInstance.AddEquipmentSets([EquipmentSet]);
        GameInstance.AddPoolingWeaponLaunchEffects(EquipmentModels);
    }
}

/// <summary>Who may wear an item.</summary>
public sealed class EquipmentRequirement
{
    /// <summary>None: any class.</summary>
    public PlayerCharacter? character;
    public short level;
    public List<AttributeAmount> attributeAmounts = [];
}

/// <summary>Equipment with an armour value in addition to its bonuses.</summary>
public abstract class BaseDefendEquipmentItem : BaseEquipmentItem, IDefendEquipmentItem
{
    public ArmorIncremental armorAmount;

    public virtual ArmorIncremental ArmorAmount => armorAmount;
}
