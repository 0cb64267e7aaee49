namespace Vantrel.Game.Core;

/// <summary>Base of all skills, which characters learn level by level.</summary>
public abstract partial class BaseSkill : BaseGameData, ICustomAimController
{
    /// <summary>Below 1: no limit.</summary>
    public short maxLevel = 1;

    /// <summary>Share of the walking speed while it is in use; without it the user stands still.</summary>
    public float moveSpeedRateWhileUsingSkill;
    public List<GameEffect> skillCastEffects = [];

    /// <summary>Seconds.</summary>
    public IncrementalFloat castDuration;

    /// <summary>By a hit or by death.</summary>
    public bool canBeInterruptedWhileCasting;

    /// <summary>None: those of the damage's elements.</summary>
    public List<GameEffect> damageHitEffects = [];

    /// <summary>None: any weapon will do.</summary>
    public List<WeaponType> availableWeapons = [];
    public IncrementalInt consumeHp;
    public IncrementalInt consumeMp;
    public IncrementalInt consumeStamina;

    /// <summary>Seconds.</summary>
    public IncrementalFloat coolDownDuration;
    public SkillRequirement requirement = new();

    public virtual string TypeTitle => LanguageManager.GetText(SkillType switch
    {
        SkillType.Active => "UI_SKILL_TYPE_ACTIVE",
        SkillType.Passive => "UI_SKILL_TYPE_PASSIVE",
        _ => "UI_SKILL_TYPE_CRAFT_ITEM",
    }, "");

    /// <summary>The titles of the required weapon types, in the player's language.</summary>
    public string AvailableWeaponsText =>
        string.Join('/', availableWeapons.Select(weaponType => weaponType.Title));

    public Dictionary<Attribute, float> CacheRequireAttributeAmounts => field ??=
        GameDataHelpers.CombineAttributes(requirement.attributeAmounts, null, 1);

    public Dictionary<BaseSkill, short> CacheRequireSkillLevels => field ??=
        GameDataHelpers.CombineSkills(requirement.skillLevels, null);

    public abstract SkillType SkillType { get; }

    public bool IsActive => SkillType == SkillType.Active;

    public bool IsPassive => SkillType == SkillType.Passive;

    public bool IsCraftItem => SkillType == SkillType.CraftItem;

    public abstract bool IsAttack { get; }

    public abstract bool IsBuff { get; }

    public abstract bool IsDebuff { get; }

    /// <summary>Whether the user needs a target character in range.</summary>
    public virtual bool RequiredTarget => false;

    public virtual bool HasCustomAimControls => false;

    /// <summary>Who gets what is meant for the target.</summary>
    public virtual BaseCharacterEntity GetReceiver(BaseCharacterEntity skillUser, BaseCharacterEntity target) => target;

    /// <summary>Most skills do nothing for the dead, and some nothing for the living.</summary>
    public virtual bool CanAffect(BaseCharacterEntity target) => true;

    public float GetCastDuration(short level) => castDuration.GetAmount(level);

    public int GetConsumeHp(short level) => consumeHp.GetAmount(level);

    public int GetConsumeMp(short level) => consumeMp.GetAmount(level);

    public int GetConsumeStamina(short level) => consumeStamina.GetAmount(level);

    public float GetCoolDownDuration(short level) => Math.Max(0, coolDownDuration.GetAmount(level));

    /// <summary>The character level required to raise the skill above <paramref name="level"/>.</summary>
    public short GetRequireCharacterLevel(short level) => requirement.characterLevel.GetAmount((short)(level + 1));

    /// <summary>How far the user may be from its target or aim point.</summary>
    public abstract float GetCastDistance(BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand);

    /// <summary>Degrees.</summary>
    public abstract float GetCastFov(BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand);

    /// <summary>Units of ammunition for one use.</summary>
    public virtual short GetUseAmmoAmount() => 0;

    public virtual Buff GetBuff() => Buff.Empty;

    public virtual Buff GetDebuff() => Buff.Empty;

    public virtual SkillSummon GetSummon() => default;

    public virtual SkillMount GetMount() => default;

    public virtual ItemCraft GetItemCraft() => ItemCraft.Empty;

    public virtual Vector3? UpdateAimControls(Vector2 aimAxes, short skillLevel) => null;

    public virtual void FinishAimControls(bool isCancel) { }

    /// <summary>Corrects an aim position. The server calls it for every position that a client sends.</summary>
    public virtual Vector3 ClampAimPosition(BaseCharacterEntity skillUser, short skillLevel, Vector3 aimPosition) =>
        aimPosition;

    /// <summary>On every peer, at each moment at which the skill hits. Only the server changes characters.</summary>
    public abstract void ApplySkill(
        BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand, CharacterItem? weapon, int hitIndex,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts, Vector3 aimPosition);

    /// <summary>Called for each learned skill at each hit of an attack; true replaces the normal hit.</summary>
    public virtual bool OnAttack(
        BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand, CharacterItem? weapon, int hitIndex,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts, Vector3 aimPosition) => false;

    /// <summary>Where the skill starts.</summary>
    public virtual Transform GetApplyTransform(BaseCharacterEntity skillUser, bool isLeftHand) =>
        skillUser.MovementTransform;

    public List<GameEffect> GetSkillCastEffect() => skillCastEffects;

    public List<GameEffect> GetDamageHitEffects() => damageHitEffects;

    public override void PrepareRelatesData()
    {
        GameInstance.AddWeaponTypes(availableWeapons);
        GameInstance.AddPoolingObjects(skillCastEffects);
        GameInstance.AddPoolingObjects(damageHitEffects);
        GameInstance.AddPoolingObjects(GetBuff().effects);
        GameInstance.AddPoolingObjects(GetDebuff().effects);
    }
}

/// <summary>What learning needs.</summary>
public sealed class SkillRequirement
{
    /// <summary>By the skill's level that is learned.</summary>
    public IncrementalShort characterLevel;
    public List<AttributeAmount> attributeAmounts = [];
    public List<SkillLevel> skillLevels = [];
}

public enum SkillType : byte
{
    Active = 0,

    /// <summary>Its buff counts as long as it is learned.</summary>
    Passive = 1,
    CraftItem = 2,
}

/// <summary>Each by the skill's level.</summary>
public struct SkillSummon
{
    public BaseMonsterCharacterEntity? monsterEntity;

    /// <summary>Seconds.</summary>
    public IncrementalFloat duration;

    /// <summary>Made by one use.</summary>
    public IncrementalInt amountEachTime;

    /// <summary>The maximum number of summons; the oldest are dismissed beyond it.</summary>
    public IncrementalInt maxStack;
    public IncrementalShort level;
}

public struct SkillMount
{
    public VehicleEntity? mountEntity;
}
