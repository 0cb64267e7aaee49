namespace Vantrel.Game.Core;

/// <summary>A kind of damage, which armour and resistances tell apart.</summary>
public class DamageElement : BaseGameData
{
    /// <summary>No resistance counts for more; at 0 none counts at all.</summary>
    public float maxResistanceAmount;

    /// <summary>Shown on whoever is hit, unless the skill brings effects of its own.</summary>
    public List<GameEffect> damageHitEffects = [];

    public float GetDamageReducedByResistance(
        Dictionary<DamageElement, float> damageReceiverResistances, Dictionary<DamageElement, float> damageReceiverArmors,
        float damageAmount) =>
        GameInstance.Singleton.GameplayRule.GetDamageReducedByResistance(
            damageReceiverResistances, damageReceiverArmors, damageAmount, this);

    public override void PrepareRelatesData() => GameInstance.AddPoolingObjects(damageHitEffects);
}
