namespace Vantrel.Game.Entities;

// Hit effects. A client simulates each shot and so knows its effects; the server sends the outcome. Whichever comes
// first waits for the other.
public abstract partial class DamageableEntity
{
    /// <summary>Seconds. Some hits, such as explosions, are reported without a shot on the client.</summary>
    private const double LONGEST_WAIT_FOR_EFFECTS = 0.5;

    private List<GameEffect>? pendingHitEffects;
    private double lastHitWithoutEffects = double.NegativeInfinity;

    public bool CallAllAppendCombatAmount(CombatAmountType combatAmountType, int amount) =>
        Call(AllAppendCombatAmount, combatAmountType, amount);

    public virtual void PlayHitEffects(IEnumerable<DamageElement> damageElements, BaseSkill? skill)
    {
        if (!IsClient)
            return;
        var effects = FindHitEffects(damageElements, skill);
        if (World.RealTime - lastHitWithoutEffects < LONGEST_WAIT_FOR_EFFECTS)
            model?.InstantiateEffect(effects);
        else
            pendingHitEffects = effects;
        lastHitWithoutEffects = double.NegativeInfinity;
    }

    [ToAll]
    protected virtual void AllAppendCombatAmount(CombatAmountType combatAmountType, int amount)
    {
        var raised = combatAmountType switch
        {
            CombatAmountType.Miss => onDamageMissed,
            CombatAmountType.NormalDamage => onNormalDamageHit,
            CombatAmountType.CriticalDamage => onCriticalDamageHit,
            CombatAmountType.BlockedDamage => onBlockedDamageHit,
            _ => null,
        };
        raised?.Invoke();
        if (!IsClient)
            return;
        BaseUISceneGameplay.Singleton?.PrepareCombatText(this, combatAmountType, amount);
        if (raised != null && raised != onDamageMissed)
        {
            lastHitWithoutEffects = pendingHitEffects == null ? World.RealTime : double.NegativeInfinity;
            model?.InstantiateEffect(pendingHitEffects);
        }
        pendingHitEffects = null;
    }

    /// <summary>The skill's own, else those of the first element that has some, else the game's.</summary>
    private List<GameEffect> FindHitEffects(IEnumerable<DamageElement> damageElements, BaseSkill? skill)
    {
        if (skill?.GetDamageHitEffects() is { Count: > 0 } skillEffects)
            return skillEffects;
        foreach (var element in damageElements)
        {
            if (element.GetDamageHitEffects() is { Count: > 0 } elementEffects)
                return elementEffects;
        }
        return CurrentGameInstance.defaultDamageHitEffects;
    }
}
