namespace Vantrel.Game.Core;

/// <summary>A kind of damage, which armour and resistances tell apart.</summary>
public class DamageElement : BaseGameData
{
    /// <summary>The cap on resistance; at 0 resistance has no effect.</summary>
    public float maxResistanceAmount;

    /// <summary>Shown on the target, unless the skill has hit effects of its own.</summary>
    public List<GameEffect> damageHitEffects = [];

    public float GetDamageReducedByResistance(
        Dictionary<DamageElement, float> damageReceiverResistances, Dictionary<DamageElement, float> damageReceiverArmors,
        float damageAmount) =>
        GameInstance.Singleton.GameplayRule.GetDamageReducedByResistance(
            damageReceiverResistances, damageReceiverArmors, damageAmount, this);

    public List<GameEffect> GetDamageHitEffects() => damageHitEffects;

    public override void PrepareRelatesData() => GameInstance.AddPoolingObjects(damageHitEffects);
}
