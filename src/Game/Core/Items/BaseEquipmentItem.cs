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

    private Dictionary<Attribute, float>? cacheRequireAttributeAmounts;

    public EquipmentRequirement Requirement => requirement;

    public Dictionary<Attribute, float> RequireAttributeAmounts => cacheRequireAttributeAmounts ??=
        GameDataHelpers.CombineAttributes(requirement.attributeAmounts, null, 1);

    public EquipmentSet? EquipmentSet => equipmentSet;

    public float MaxDurability => maxDurability;

    public bool DestroyIfBroken => destroyIfBroken;

    public byte MaxSocket => maxSocket;

    public List<EquipmentModel> EquipmentModels => equipmentModels;

    public CharacterStatsIncremental IncreaseStats => increaseStats;

    public CharacterStatsIncremental IncreaseStatsRate => increaseStatsRate;

    public List<AttributeIncremental> IncreaseAttributes => increaseAttributes;

    public List<AttributeIncremental> IncreaseAttributesRate => increaseAttributesRate;

    public List<ResistanceIncremental> IncreaseResistances => increaseResistances;

    public List<ArmorIncremental> IncreaseArmors => increaseArmors;

    public List<DamageIncremental> IncreaseDamages => increaseDamages;

    public List<SkillLevel> IncreaseSkillLevels => increaseSkillLevels;

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddDamageElements(increaseDamages);
        GameInstance.AddSkills(increaseSkillLevels);
        GameInstance.AddEquipmentSets([equipmentSet]);
        GameInstance.AddPoolingWeaponLaunchEffects(equipmentModels);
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

    public ArmorIncremental ArmorAmount => armorAmount;
}
