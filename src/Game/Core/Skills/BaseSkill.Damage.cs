namespace Vantrel.Game.Core;

// What one use does to those it hits.
public abstract partial class BaseSkill
{
    /// <summary>Empty for a skill that is no attack.</summary>
    public Dictionary<DamageElement, MinMaxFloat> GetAttackDamages(
        ICharacterData skillUser, short skillLevel, bool isLeftHand) => []; // not built yet

    public virtual (DamageElement? Element, MinMaxFloat Amount) GetBaseAttackDamageAmount(
        ICharacterData skillUser, short skillLevel, bool isLeftHand) => default;

    /// <summary>Shares of the weapon's damage that are dealt again as other elements.</summary>
    public virtual Dictionary<DamageElement, float> GetAttackWeaponDamageInflictions(
        ICharacterData skillUser, short skillLevel) => [];

    public virtual Dictionary<DamageElement, MinMaxFloat> GetAttackAdditionalDamageAmounts(
        ICharacterData skillUser, short skillLevel) => [];

    /// <summary>Whether damage that the user's equipment and buffs add to attacks is added here too.</summary>
    public virtual bool IsIncreaseAttackDamageAmountsWithBuffs(ICharacterData skillUser, short skillLevel) => false;
}
