namespace Vantrel.Game.Entities;

/// <summary>Base of custom damage types.</summary>
public abstract class BaseCustomDamageInfo : DataAsset
{
    public abstract void LaunchDamageEntity(
        BaseCharacterEntity attacker, bool isLeftHand, CharacterItem? weapon,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts, BaseSkill? skill, short skillLevel, Vector3 aimPosition,
        Vector3 stagger);

    public abstract Transform GetDamageTransform(BaseCharacterEntity attacker, bool isLeftHand);

    public abstract Transform GetDamageEffectTransform(BaseCharacterEntity attacker, bool isLeftHand);

    public abstract float GetDistance();

    public abstract float GetFov();

    public virtual void PrepareRelatesData() { }
}
