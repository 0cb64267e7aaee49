namespace Vantrel.Game.Entities;

// Whether a blow lands, and what is left of it.
public partial class DefaultGameplayRule
{
    // Chances are clamped, so no roll is certain.
    private const float LEAST_CHANCE = 0.05f;
    private const float MOST_CHANCE = 0.95f;

    public override bool RandomAttackHitOccurs(
        BaseCharacterEntity? attacker, BaseCharacterEntity damageReceiver, out bool isCritical, out bool isBlocked)
    {
        (isCritical, isBlocked) = (false, false);
        if (attacker == null)
            return false;
        var random = World.Current.Random;
        isCritical = random.Value <= GetCriticalChance(attacker, damageReceiver);
        bool isHit = random.Value <= GetHitChance(attacker, damageReceiver);
        isBlocked = random.Value <= GetBlockChance(attacker, damageReceiver);
        return isHit || isCritical && alwaysHitWhenCriticalOccurs;
    }

    /// <summary>Equals at the same level hit every other time.</summary>
    public override float GetHitChance(BaseCharacterEntity attacker, BaseCharacterEntity damageReceiver)
    {
        float accuracy = attacker.GetCaches().Stats.accuracy;
        float evasion = damageReceiver.GetCaches().Stats.evasion;
        float chance = 2;
        if (accuracy != 0 && evasion != 0)
            chance *= accuracy / (accuracy + evasion);
        if (attacker.Level != 0 && damageReceiver.Level != 0)
            chance *= (float)attacker.Level / (attacker.Level + damageReceiver.Level);
        return Clamp(chance);
    }

    public override float GetCriticalChance(BaseCharacterEntity attacker, BaseCharacterEntity damageReceiver) =>
        Clamp(attacker.GetCaches().Stats.criRate);

    public override float GetCriticalDamage(
        BaseCharacterEntity attacker, BaseCharacterEntity damageReceiver, float damage) =>
        attacker.GetCaches().Stats.criDmgRate * damage;

    public override float GetBlockChance(BaseCharacterEntity attacker, BaseCharacterEntity damageReceiver) =>
        Clamp(damageReceiver.GetCaches().Stats.blockRate);

    public override float GetBlockDamage(BaseCharacterEntity attacker, BaseCharacterEntity damageReceiver, float damage) =>
        damage - Clamp(damageReceiver.GetCaches().Stats.blockDmgRate) * damage;

    public override float GetDamageReducedByResistance(
        Dictionary<DamageElement, float> damageReceiverResistances, Dictionary<DamageElement, float> damageReceiverArmors,
        float damageAmount, DamageElement? damageElement)
    {
        damageElement ??= GameInstance.Singleton.DefaultDamageElement;
        if (damageReceiverResistances.TryGetValue(damageElement, out float resistance))
            damageAmount -= Math.Min(resistance, damageElement.maxResistanceAmount) * damageAmount;
        // Debuffs together may take the armour below -100.
        if (damageReceiverArmors.TryGetValue(damageElement, out float armor))
            damageAmount *= 100 / MathF.Max(1, armor + 100);
        return damageAmount;
    }

    /// <summary>Reported as normal damage without an attacker.</summary>
    public override void ApplyFallDamage(BaseCharacterEntity character, Vector3 lastGroundedPosition)
    {
        float fall = lastGroundedPosition.Y - character.Transform.Position.Y;
        if (fall <= 0 || fall < fallDamageMinDistance)
            return;
        int damage = (int)MathF.Ceiling(
            (fall - fallDamageMinDistance) * character.MaxHp / (fallDamageMaxDistance - fallDamageMinDistance));
        character.CurrentHp -= damage;
        character.ReceivedDamage(
            character.Transform.Position, null, CombatAmountType.NormalDamage, damage,
            weapon: null, skill: null, skillLevel: 0);
    }

    private static float Clamp(float chance) => Math.Clamp(chance, LEAST_CHANCE, MOST_CHANCE);
}
