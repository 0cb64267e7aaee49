namespace Vantrel.Game.Core;

/// <summary>The general skill: one use may attack, buff, summon and mount, all at once.</summary>
public partial class Skill : BaseSkill
{
    public SkillType skillType;
    public SkillAttackType skillAttackType;

    /// <summary>How an attack with damage of its own hits; the others hit like the weapon.</summary>
    public DamageInfo damageInfo = new();
    public DamageIncremental damageAmount;

    /// <summary>Damage that each point of an attribute adds to <see cref="damageAmount"/>.</summary>
    public List<DamageEffectivenessAttribute> effectivenessAttributes = [];
    public List<DamageInflictionIncremental> weaponDamageInflictions = [];
    public List<DamageIncremental> additionalDamageAmounts = [];

    /// <summary>Damage that the user's equipment and buffs add to attacks counts here too.</summary>
    public bool increaseDamageAmountsWithBuffs;

    /// <summary>Whoever is hit gets <see cref="debuff"/>.</summary>
    public bool isDebuff;
    public Buff debuff = new();

    /// <summary>Of an attack, for one use.</summary>
    public short useAmmoAmount = 1;
    public SkillBuffType skillBuffType;

    /// <summary>How far the buff reaches.</summary>
    public IncrementalFloat buffDistance;
    public Buff buff = new();
    public SkillSummon summon;
    public SkillMount mount;
    public ItemCraft itemCraft = new();

    public override SkillType SkillType => skillType;

    public override bool IsAttack => skillAttackType != SkillAttackType.None;

    public override bool IsBuff => SkillType == SkillType.Passive || skillBuffType != SkillBuffType.None;

    public override bool IsDebuff => IsAttack && isDebuff;

    public override bool RequiredTarget => skillBuffType == SkillBuffType.BuffToTarget;

    private Dictionary<Attribute, float> CacheEffectivenessAttributes => field ??=
        GameDataHelpers.CombineDamageEffectivenessAttributes(effectivenessAttributes, null);

    /// <summary>In a fight the target is the foe, whom nobody wants to help. A curse is meant for it.</summary>
    public override BaseCharacterEntity GetReceiver(BaseCharacterEntity skillUser, BaseCharacterEntity target) =>
        !IsAttack && !buff.IsHarmful && skillUser.IsEnemy(target) ? skillUser : target;

    public override bool CanAffect(BaseCharacterEntity target) => !target.IsDead();

    public override short GetUseAmmoAmount() => useAmmoAmount;

    public override Buff GetBuff() => IsBuff ? buff : Buff.Empty;

    public override Buff GetDebuff() => IsDebuff ? debuff : Buff.Empty;

    public override SkillSummon GetSummon() => summon;

    public override SkillMount GetMount() => mount;

    public override ItemCraft GetItemCraft() => itemCraft;

    public override float GetCastDistance(BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand) =>
        skillUser.StoppingDistance + skillAttackType switch
        {
            SkillAttackType.Normal => damageInfo.GetDistance(),
            SkillAttackType.BasedOnWeapon => skillUser.GetAttackDistance(isLeftHand),
            _ => buffDistance.GetAmount(skillLevel),
        };

    public override float GetCastFov(BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand) =>
        skillAttackType switch
        {
            SkillAttackType.Normal => damageInfo.GetFov(),
            SkillAttackType.BasedOnWeapon => skillUser.GetAttackFov(isLeftHand),
            _ => 360,
        };

    public override (DamageElement? Element, MinMaxFloat Amount) GetBaseAttackDamageAmount(
        ICharacterData skillUser, short skillLevel, bool isLeftHand) => skillAttackType switch
        {
            SkillAttackType.Normal => GetOwnDamage(damageAmount, CacheEffectivenessAttributes, skillUser, skillLevel),
            SkillAttackType.BasedOnWeapon => skillUser.GetWeaponDamage(ref isLeftHand),
            _ => default,
        };

    public override Dictionary<DamageElement, float> GetAttackWeaponDamageInflictions(
        ICharacterData skillUser, short skillLevel) =>
        GameDataHelpers.CombineDamageInflictions(IsAttack ? weaponDamageInflictions : null, null, skillLevel);

    public override Dictionary<DamageElement, MinMaxFloat> GetAttackAdditionalDamageAmounts(
        ICharacterData skillUser, short skillLevel) =>
        GameDataHelpers.CombineDamages(IsAttack ? additionalDamageAmounts : null, null, skillLevel, 1);

    public override bool IsIncreaseAttackDamageAmountsWithBuffs(ICharacterData skillUser, short skillLevel) =>
        increaseDamageAmountsWithBuffs;

    public override Transform GetApplyTransform(BaseCharacterEntity skillUser, bool isLeftHand) =>
        IsAttack && GetDamageInfo(skillUser, isLeftHand).GetDamageTransform(skillUser, isLeftHand) is { } transform
            ? transform
            : base.GetApplyTransform(skillUser, isLeftHand);

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddCharacterEntities([summon.monsterEntity]);
        GameInstance.AddVehicleEntities([mount.mountEntity]);
        GameInstance.AddItems([itemCraft.craftingItem]);
        GameInstance.AddItems(itemCraft.craftRequirements);
        damageInfo.PrepareRelatesData();
    }

    protected DamageInfo GetDamageInfo(BaseCharacterEntity skillUser, bool isLeftHand) =>
        skillAttackType == SkillAttackType.BasedOnWeapon ? skillUser.GetWeaponDamageInfo(ref isLeftHand) : damageInfo;

    public enum SkillAttackType
    {
        None = 0,

        /// <summary>With damage of its own.</summary>
        Normal = 1,
        BasedOnWeapon = 2,
    }

    public enum SkillBuffType
    {
        None = 0,
        BuffToUser = 1,
        BuffToNearbyAllies = 2,

        /// <summary>All but enemies.</summary>
        BuffToNearbyCharacters = 3,
        BuffToTarget = 4,

        /// <summary>The second use takes it off again.</summary>
        Toggle = 5,
    }
}
