namespace Vantrel.Game.Core;

/// <summary>Hurts all enemies in its area.</summary>
public class SimpleAreaAttackSkill : BaseAreaSkill
{
    public SkillAttackType skillAttackType;
    public AreaDamageEntity? areaDamageEntity;
    public DamageIncremental damageAmount;

    /// <summary>Damage that each point of an attribute adds to <see cref="damageAmount"/>.</summary>
    public List<DamageEffectivenessAttribute> effectivenessAttributes = [];
    public List<DamageInflictionIncremental> weaponDamageInflictions = [];
    public List<DamageIncremental> additionalDamageAmounts = [];

    /// <summary>Damage that the user's equipment and buffs add to attacks counts here too.</summary>
    public bool increaseDamageAmountsWithBuffs;
    public bool isDebuff;
    public Buff debuff = new();
    public short useAmmoAmount;

    public override bool IsAttack => true;

    public override bool IsBuff => false;

    public override bool IsDebuff => isDebuff;

    private Dictionary<Attribute, float> CacheEffectivenessAttributes => field ??=
        GameDataHelpers.CombineDamageEffectivenessAttributes(effectivenessAttributes, null);

    public override short GetUseAmmoAmount() => useAmmoAmount;

    public override Buff GetDebuff() => IsDebuff ? debuff : Buff.Empty;

    public override (DamageElement? Element, MinMaxFloat Amount) GetBaseAttackDamageAmount(
        ICharacterData skillUser, short skillLevel, bool isLeftHand) =>
        skillAttackType == SkillAttackType.BasedOnWeapon
            ? skillUser.GetWeaponDamage(ref isLeftHand)
            : GetOwnDamage(damageAmount, CacheEffectivenessAttributes, skillUser, skillLevel);

    public override Dictionary<DamageElement, float> GetAttackWeaponDamageInflictions(
        ICharacterData skillUser, short skillLevel) =>
        GameDataHelpers.CombineDamageInflictions(weaponDamageInflictions, null, skillLevel);

    public override Dictionary<DamageElement, MinMaxFloat> GetAttackAdditionalDamageAmounts(
        ICharacterData skillUser, short skillLevel) =>
        GameDataHelpers.CombineDamages(additionalDamageAmounts, null, skillLevel, 1);

    public override bool IsIncreaseAttackDamageAmountsWithBuffs(ICharacterData skillUser, short skillLevel) =>
        increaseDamageAmountsWithBuffs;

    public override void ApplySkill(
        BaseCharacterEntity skillUser, short skillLevel, bool isLeftHand, CharacterItem? weapon, int hitIndex,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts, Vector3 aimPosition)
    {
        damageAmounts = skillUser.SpendAmmo(weapon, isLeftHand, damageAmounts, GetUseAmmoAmount());
        PoolSystem.GetInstance(areaDamageEntity, aimPosition, skillUser.GetSummonRotation())?.Setup(
            new Hit(skillUser, weapon, damageAmounts, this, skillLevel), areaDuration.GetAmount(skillLevel),
            applyDuration.GetAmount(skillLevel));
    }

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddPoolingObjects([areaDamageEntity]);
    }

    public enum SkillAttackType
    {
        /// <summary>With damage of its own.</summary>
        Normal = 0,
        BasedOnWeapon = 1,
    }
}
