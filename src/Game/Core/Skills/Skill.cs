namespace Vantrel.Game.Core;

public sealed class Skill : BaseSkill
{
    public SkillAttackType skillAttackType;
    public DamageIncremental damageAmount;
    public List<DamageEffectivenessAttribute> effectivenessAttributes = [];
    public List<DamageIncremental> additionalDamageAmounts = [];

    public override bool IsAttack => skillAttackType != SkillAttackType.None;

    protected override IEnumerable<(DamageElement? Element, MinMaxFloat Amount)> GetDamageAmounts(
        IReadOnlyDictionary<Attribute, float> attributes, short skillLevel)
    {
        float effectiveness = 0;
        foreach (var entry in effectivenessAttributes)
        {
            if (entry.attribute != null)
                effectiveness += attributes.GetValueOrDefault(entry.attribute) * entry.effectiveness;
        }
        var addition = new MinMaxFloat { min = effectiveness, max = effectiveness };
        yield return (damageAmount.damageElement, damageAmount.amount.GetAmount(skillLevel) + addition);
        foreach (var additional in additionalDamageAmounts)
            yield return (additional.damageElement, additional.amount.GetAmount(skillLevel));
    }

    public enum SkillAttackType
    {
        None,
        Normal,
        BasedOnWeapon,
    }
}
