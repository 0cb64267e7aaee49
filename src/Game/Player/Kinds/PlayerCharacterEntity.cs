namespace Vantrel.Game.Player;

/// <summary>
/// The usual body of a player. Where its template binds <see cref="OnPlayerDeath"/> to the death event, the inventory
/// is dropped on death.
/// </summary>
public class PlayerCharacterEntity : BasePlayerCharacterEntity
{
    /// <summary>Shows in the log what happens to it.</summary>
    [Authored] private bool writeAddonLog;

    [Authored] private bool DoNotDropItems;

    /// <summary>In safe areas nothing is dropped.</summary>
    [Authored] private bool OnlyDropItemIfNotInSafeZone;

    /// <summary>The same, but only for those whom a player has killed.</summary>
    [Authored] private bool IfAttackerToGetLootIsPlayerOnlyDropItemIfNotInSafeZone;

    /// <summary>Killers that cause no item drop.</summary>
    [Authored] private List<BaseCharacterEntity> AttackingEntitiesThatItemsWontDrop = [];

    [Authored] private GameEffect? deatheffect;
    [Authored] private GameEffect? deatheffect2;

    /// <summary>The object id of the attacker with the largest single hit since the last death, on the server.</summary>
    private uint attackerToGetLoot;
    private int maxDamage;

    /// <summary>True only during Killed, so that a character that joins dead drops nothing.</summary>
    private bool isDying;

    public override void InitialRequiredComponents()
    {
        base.InitialRequiredComponents();
        if (Movement == null)
            Log.Error(this, "Did not setup entity movement component to this entity.");
    }

    public override void PrepareRelatesData()
    {
        base.PrepareRelatesData();
        GameInstance.AddPoolingObjects([deatheffect, deatheffect2]);
    }

    public override void ReceivedDamage(
        Vector3 fromPosition, IGameEntity? attacker, CombatAmountType combatAmountType, int damage,
        CharacterItem? weapon, BaseSkill? skill, short skillLevel)
    {
        // First, since the hit may be the last one.
        OnDamageReceived(attacker, combatAmountType, damage);
        base.ReceivedDamage(fromPosition, attacker, combatAmountType, damage, weapon, skill, skillLevel);
    }

    /// <summary>The attacker with the largest single hit gets the loot rights.</summary>
    public void OnDamageReceived(IGameEntity? attacker, CombatAmountType combatAmountType, int damage)
    {
        if (damage > maxDamage)
            (attackerToGetLoot, maxDamage) = (attacker.GetObjectId(), damage);
    }

    /// <summary>The server decides, which alone knows who has killed it.</summary>
    public void OnPlayerDeath()
    {
        if (!isDying)
            return;
        CurrentGameManager.TryGetEntityByObjectId<BaseGameEntity>(attackerToGetLoot, out var killer);
        if (DoNotDropItems
            || IsInSafeArea && (OnlyDropItemIfNotInSafeZone
                || IfAttackerToGetLootIsPlayerOnlyDropItemIfNotInSafeZone && killer is BasePlayerCharacterEntity)
            || killer != null && AttackingEntitiesThatItemsWontDrop.Exists(template =>
                template.Identity.TemplateId == killer.Identity.TemplateId))
            return;
        NetFuncPlayerDeath((killer as BasePlayerCharacterEntity ?? this).ObjectId);
        DoDeathEffect();
    }

    /// <summary>On the server, which has all clients show it.</summary>
    public void DoDeathEffect()
    {
        Log.Info(this, "PLAYER KILLED!");
        Call(AllPlayDeathEffects);
    }

    protected override void Killed(IGameEntity? lastAttacker)
    {
        isDying = true;
        base.Killed(lastAttacker);
        (isDying, attackerToGetLoot, maxDamage) = (false, 0, 0);
    }

    [ToAll]
    protected void AllPlayDeathEffects()
    {
        if (!IsClient)
            return;
        PoolSystem.GetInstance(deatheffect, Transform.Position, Transform.Rotation);
        PoolSystem.GetInstance(deatheffect2, Transform.Position, Transform.Rotation);
    }

    [DevExtMethods("OnCreate")]
    protected void LogEvents()
    {
        if (writeAddonLog)
            EventLog.Follow(this);
    }

    [DevExtMethods("OnDestroyed")]
    protected void LogEnd()
    {
        if (writeAddonLog)
            EventLog.Write(this, "OnDestroyed");
    }
}
