namespace Vantrel.Game.Entities;

// Damage, death, respawn and rewards. The server decides; every peer shows the result.
public abstract partial class BaseCharacterEntity
{
    public ContentEvent onDead = new();
    public ContentEvent onRespawn = new();
    public ContentEvent onLevelUp = new();

    /// <summary>Had HP since its last death. Keeps a character that joins dead from being killed again.</summary>
    private bool hasLived;

    public override bool CanReceiveDamageFrom(IGameEntity? attacker) =>
        base.CanReceiveDamageFrom(attacker) && !IsAlly(attacker.GetCharacter());

    protected override void ApplyReceiveDamage(
        Vector3 fromPosition,
        IGameEntity? attacker,
        Dictionary<DamageElement, MinMaxFloat> damageAmounts,
        CharacterItem? weapon,
        BaseSkill? skill,
        short skillLevel,
        out CombatAmountType combatAmountType,
        out int totalDamage)
    {
        var attackingCharacter = attacker.GetCharacter();
        (combatAmountType, totalDamage) = RollHit(attackingCharacter, damageAmounts);
        CurrentHp -= totalDamage;
        // Here and not in ReceivedDamage: hunger and damage over time pass that too, and wear no equipment.
        if (attackingCharacter != null)
        {
            CurrentGameplayRule.OnCharacterReceivedDamage(
                attackingCharacter, this, combatAmountType, totalDamage, weapon, skill, skillLevel);
        }
    }

    private (CombatAmountType Type, int Damage) RollHit(
        BaseCharacterEntity? attackingCharacter, Dictionary<DamageElement, MinMaxFloat> damageAmounts)
    {
        var (isCritical, isBlocked) = (false, false);
        if (attackingCharacter != null)
        {
            NotifyEnemySpottedToAllies(attackingCharacter);
            attackingCharacter.NotifyEnemySpottedToAllies(this);
            if (!CurrentGameplayRule.RandomAttackHitOccurs(attackingCharacter, this, out isCritical, out isBlocked))
                return (CombatAmountType.Miss, 0);
        }
        float damage = 0;
        foreach (var (element, amount) in damageAmounts)
            damage += RollDamage(element, amount);
        if (isCritical)
            damage = CurrentGameplayRule.GetCriticalDamage(attackingCharacter!, this, damage);
        if (isBlocked)
            damage = CurrentGameplayRule.GetBlockDamage(attackingCharacter!, this, damage);
        var type = isBlocked ? CombatAmountType.BlockedDamage
            : isCritical ? CombatAmountType.CriticalDamage
            : CombatAmountType.NormalDamage;
        return (type, (int)damage);
    }

    public override void ReceivedDamage(
        Vector3 fromPosition,
        IGameEntity? attacker,
        CombatAmountType combatAmountType,
        int damage,
        CharacterItem? weapon,
        BaseSkill? skill,
        short skillLevel)
    {
        base.ReceivedDamage(fromPosition, attacker, combatAmountType, damage, weapon, skill, skillLevel);
        if (combatAmountType is CombatAmountType.Miss or CombatAmountType.None)
            return;
        InterruptCastingSkill();
        if (this.IsDead())
            ValidateRecovery(attacker);
        else if (skill is { IsDebuff: true })
            ApplyBuff(skill.DataId, BuffType.SkillDebuff, skillLevel, attacker.GetCharacter());
    }

    /// <summary>Clamps all gauges to their limits and kills the character when it has no HP left.</summary>
    /// <param name="causer">Whose doing that would be.</param>
    public void ValidateRecovery(IGameEntity? causer = null)
    {
        if (!IsServer)
            return;
        foreach (var gauge in Gauges)
            SetGauge(gauge, Math.Max(0, Math.Min(GetGauge(gauge), GetGaugeLimit(gauge))));
        if (!this.IsDead() || !hasLived)
            return;
        hasLived = false;
        Killed(causer);
    }

    /// <summary>On the server, once in each life. Overrides call their base first.</summary>
    protected virtual void Killed(IGameEntity? lastAttacker)
    {
        Buffs.Clear();
        SkillUsages.Clear();
        CallAllOnDead();
    }

    /// <summary>Does nothing unless the character is dead.</summary>
    public virtual void Respawn()
    {
        if (!IsServer || !this.IsDead())
            return;
        CurrentGameplayRule.OnCharacterRespawn(this);
        Revive(atRespawnPoint: true);
    }

    /// <summary>
    /// The common last step of respawn and resurrection. On the server, after the gauges have been filled.
    /// </summary>
    /// <param name="atRespawnPoint">False: where it lies.</param>
    public void Revive(bool atRespawnPoint)
    {
        // Reviving must not cause fall damage, and the new position may arrive a moment later.
        (LastGrounded, LastGroundedPosition) = (true, Transform.Position);
        RespawnGroundedCheckCountDown = RESPAWN_GROUNDED_CHECK_DURATION;
        StopMove();
        CallAllOnRespawn();
        if (atRespawnPoint)
            MoveToRespawnPoint();
        this.SummonMissing();
    }

    protected abstract void MoveToRespawnPoint();

    public bool CallAllOnDead() => Call(AllOnDead);

    public bool CallAllOnRespawn() => Call(AllOnRespawn);

    public bool CallAllOnLevelUp() => Call(AllOnLevelUp);

    public void RewardExp(Reward reward, float multiplier, RewardGivenType rewardGivenType)
    {
        if (!IsServer)
            return;
        bool isLevelUp = CurrentGameplayRule.RewardExp(this, reward, multiplier, rewardGivenType, out int rewardedExp);
        CurrentGameManager.SendNotifyRewardExp(ConnectionId, rewardedExp);
        if (isLevelUp)
            CallAllOnLevelUp();
    }

    public void RewardCurrencies(Reward reward, float multiplier, RewardGivenType rewardGivenType)
    {
        if (!IsServer)
            return;
        CurrentGameplayRule.RewardCurrencies(this, reward, multiplier, rewardGivenType, out int rewardedGold);
        CurrentGameManager.SendNotifyRewardGold(ConnectionId, rewardedGold);
    }

    /// <summary>Makes its summons attack the enemy.</summary>
    public virtual void NotifyEnemySpottedToAllies(BaseCharacterEntity enemy)
    {
        for (int i = 0; i < Summons.Count; i++)
            Summons[i].CacheEntity?.NotifyEnemySpotted(this, enemy);
    }

    /// <summary>An ally has called for help.</summary>
    public abstract void NotifyEnemySpotted(BaseCharacterEntity ally, BaseCharacterEntity attacker);

    protected override void AllAppendCombatAmount(CombatAmountType combatAmountType, int amount)
    {
        base.AllAppendCombatAmount(combatAmountType, amount);
        if (IsClient
            && combatAmountType is CombatAmountType.NormalDamage or CombatAmountType.CriticalDamage
                or CombatAmountType.BlockedDamage)
            CharacterModel?.PlayHitAnimation();
    }

    [ToAll]
    protected virtual void AllOnDead()
    {
        CancelActions();
        ClearActionStates();
        StopActionAnimations();
        onDead.Invoke();
    }

    [ToAll]
    protected virtual void AllOnRespawn()
    {
        ClearActionStates();
        onRespawn.Invoke();
    }

    [ToAll]
    protected virtual void AllOnLevelUp()
    {
        if (IsClient)
            CharacterModel?.InstantiateEffect([CurrentGameInstance.levelUpEffect]);
        onLevelUp.Invoke();
    }

    /// <summary>One element's damage after resistance and armour; never negative.</summary>
    internal float RollDamage(DamageElement element, MinMaxFloat amount)
    {
        var caches = this.GetCaches();
        return Math.Max(0, element.GetDamageReducedByResistance(caches.Resistances, caches.Armors, amount.Random()));
    }
}
