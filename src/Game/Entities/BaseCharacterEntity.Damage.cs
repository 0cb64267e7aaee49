namespace Vantrel.Game.Entities;

// Being hit, dying, coming back, and what fights earn. All of it is the server's doing.
public abstract partial class BaseCharacterEntity
{
    public ContentEvent onDead = new();
    public ContentEvent onRespawn = new();
    public ContentEvent onLevelUp = new();

    /// <summary>Brings hit points and the other gauges back between nothing and the most that there can be.</summary>
    /// <param name="causer">Who killed the character if that shows it dead.</param>
    public void ValidateRecovery(IGameEntity? causer = null) { } // not built yet

    protected override void ApplyReceiveDamage(
        Vector3 fromPosition, IGameEntity? attacker, Dictionary<DamageElement, MinMaxFloat> damageAmounts, CharacterItem? weapon,
        BaseSkill? skill, short skillLevel, out CombatAmountType combatAmountType, out int totalDamage) =>
        (combatAmountType, totalDamage) = (CombatAmountType.Miss, 0); // not built yet

    /// <summary>Once in each life. Overrides call their base first.</summary>
    public virtual void Killed(IGameEntity? lastAttacker) { } // not built yet

    /// <summary>Does nothing for the living.</summary>
    public virtual void Respawn() { } // not built yet

    public bool CallAllOnRespawn() => false; // not built yet

    public void RewardExp(Reward reward, float multiplier, RewardGivenType rewardGivenType) { } // not built yet

    public void RewardCurrencies(Reward reward, float multiplier, RewardGivenType rewardGivenType) { } // not built yet

    /// <summary>Calls for help, or sends others at an enemy.</summary>
    public virtual void NotifyEnemySpottedToAllies(BaseCharacterEntity? enemy) { } // not built yet

    /// <summary>An ally has called for help.</summary>
    public abstract void NotifyEnemySpotted(BaseCharacterEntity ally, BaseCharacterEntity? attacker);

    /// <summary>On every peer.</summary>
    protected virtual void AllOnDead() { } // not built yet

    protected virtual void AllOnRespawn() { } // not built yet

    protected virtual void AllOnLevelUp() { } // not built yet
}
