namespace Vantrel.Game.Core;

// What one use does to those it hits.
public abstract partial class BaseSkill
{
    /// <summary>Empty for a skill that is no attack.</summary>
    public Dictionary<DamageElement, MinMaxFloat> GetAttackDamages(
        ICharacterData skillUser, short skillLevel, bool isLeftHand)
    {
        var damages = new Dictionary<DamageElement, MinMaxFloat>();
        if (!IsAttack)
            return damages;
        var (baseElement, baseAmount) = GetBaseAttackDamageAmount(skillUser, skillLevel, isLeftHand);
        GameDataHelpers.CombineDamages(damages, baseElement, baseAmount);
        var inflictions = GetAttackWeaponDamageInflictions(skillUser, skillLevel);
        if (inflictions.Count > 0)
        {
            var weaponDamage = skillUser.GetWeaponDamage(ref isLeftHand).Amount;
            foreach (var (element, rate) in inflictions)
                GameDataHelpers.CombineDamages(damages, element, weaponDamage * rate);
        }
        GameDataHelpers.CombineDamages(damages, GetAttackAdditionalDamageAmounts(skillUser, skillLevel));
        if (IsIncreaseAttackDamageAmountsWithBuffs(skillUser, skillLevel))
            GameDataHelpers.CombineDamages(damages, skillUser.GetCaches().IncreaseDamages);
        return damages;
    }

    public virtual (DamageElement? Element, MinMaxFloat Amount) GetBaseAttackDamageAmount(
        ICharacterData skillUser, short skillLevel, bool isLeftHand) => default;

    /// <summary>Shares of the weapon's damage that are dealt again as other elements.</summary>
    public virtual Dictionary<DamageElement, float> GetAttackWeaponDamageInflictions(
        ICharacterData skillUser, short skillLevel) => [];

    public virtual Dictionary<DamageElement, MinMaxFloat> GetAttackAdditionalDamageAmounts(
        ICharacterData skillUser, short skillLevel) => [];

    /// <summary>Whether damage that the user's equipment and buffs add to attacks is added here too.</summary>
    public virtual bool IsIncreaseAttackDamageAmountsWithBuffs(ICharacterData skillUser, short skillLevel) => false;

    /// <summary>Damage of its own, with what the user's attributes add.</summary>
    private protected static (DamageElement? Element, MinMaxFloat Amount) GetOwnDamage(
        DamageIncremental damageAmount, Dictionary<Attribute, float> effectivenesses, ICharacterData skillUser,
        short skillLevel) =>
        GameDataHelpers.MakeDamage(
            damageAmount, skillLevel, 1, GameDataHelpers.GetEffectivenessDamage(effectivenesses, skillUser));
}
