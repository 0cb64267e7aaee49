namespace Vantrel.Game.Entities;

/// <summary>
/// Monster AI: wanders round its spawn point, looks for enemies if aggressive, chases and attacks, and follows its
/// summoner. It acts through the same requests as players.
/// </summary>
public class MonsterActivityComponent : BaseMonsterActivityComponent
{
    private const float ARRIVED_DISTANCE = 1;

    /// <summary>Degrees round its front in which its victim has to be before it uses a skill.</summary>
    private const float FACING_FOV = 30;

    /// <summary>Metres to its victim from which it uses a skill that is laid round itself, however far it shoots.</summary>
    private const float NEARBY = 2;

    /// <summary>
    /// Of the distance from which a summon follows. A place farther from its summoner would send it running again.
    /// </summary>
    private const float FARTHEST_PLACE = 0.85f;

    // Seconds from one walk to the next.
    public float randomWanderDelayMin = 2;
    public float randomWanderDelayMax = 5;

    /// <summary>From its place, on each axis.</summary>
    public float randomWanderDistance = 2;

    /// <summary>Seconds from a walk until it looks for victims.</summary>
    public float findEnemyDelay = 1;

    /// <summary>Seconds until it gives up a chase.</summary>
    public float followTargetDuration = 5;

    /// <summary>Degrees a second; 0 for what is rooted.</summary>
    public float turnToEnemySpeed = 800;

    /// <summary>It looks for structures too.</summary>
    public bool isAttackBuilding;

    /// <summary>When summoned, it looks for targets by itself, neutral ones included.</summary>
    public bool isAggressiveWhileSummonerIdle;

    private bool startedAggressive;
    private float aggressiveElapsed;
    private float randomWanderElapsed;
    private float randomWanderDelay;
    private float? startFollowEnemyElapsed;

    /// <summary>Offset from the summoner to run to. Fixed until arrival, or the path would jitter.</summary>
    private Vector3? followOffset;

    // The queued action; without a skill, a normal attack.
    private bool alreadySetActionState;
    private BaseSkill? queueSkill;
    private short queueSkillLevel;

    private Vector3 CurrentPosition => CacheEntity.MovementTransform.Position;

    public override void EntityUpdate()
    {
        if (!IsServer || MonsterDatabase == null)
            return;
        var entity = CacheEntity;
        if (entity.IsDead())
        {
            entity.StopMove();
            entity.SetTargetEntity(null);
            return;
        }
        // Wild monsters don't attack in safe areas.
        bool isPeaceful = !entity.IsSummoned && entity.IsInSafeArea;
        if (!isPeaceful)
        {
            if (UpdateAttackEnemy())
                return;
            LookForEnemies();
        }
        startFollowEnemyElapsed = null;
        if (entity.Summoner is { } summoner && IsLeftBehind(summoner.Transform.Position))
        {
            FollowSummoner();
            startedAggressive = isAggressiveWhileSummonerIdle;
            return;
        }
        randomWanderElapsed += World.RealDelta;
        if (randomWanderElapsed < randomWanderDelay)
            return;
        randomWanderElapsed = 0;
        RandomWanderDestination();
        if (!isPeaceful)
            startedAggressive = !entity.IsSummoned || isAggressiveWhileSummonerIdle;
    }

    /// <returns>Whether the frame was spent on a target.</returns>
    public bool UpdateAttackEnemy()
    {
        var entity = CacheEntity;
        if (!entity.TryGetTargetEntity<DamageableEntity>(out var target))
        {
            ClearActionState();
            return false;
        }
        if (target == entity || target.IsHideOrDead() || !target.CanReceiveDamageFrom(entity))
        {
            entity.SetTargetEntity(null);
            ClearActionState();
            return false;
        }
        bool isBusy = entity.IsPlayingActionAnimation();
        if (!isBusy && !alreadySetActionState)
        {
            PrepareAction();
            return true;
        }
        var targetPosition = target.Transform.Position;
        float distance = GetAttackDistance();
        if (!OverlappedEntity(target, GetDamageTransform().Position, targetPosition, distance))
        {
            Chase(targetPosition, distance);
            return true;
        }
        startFollowEnemyElapsed = null;
        entity.StopMove();
        TurnTo(targetPosition);
        if (isBusy)
            return true;
        if (queueSkill != null)
        {
            // A skill may reach farther than its blows, and beyond their reach it won't turn until the skill is over.
            if (turnToEnemySpeed > 0 && entity.CanMove() && !entity.IsPositionInFov(FACING_FOV, targetPosition))
                return true;
            entity.CallServerUseSkill(queueSkill.DataId, isLeftHand: false, target.OpponentAimTransform.Position);
        }
        else
            entity.CallServerAttack(isLeftHand: false);
        ClearActionState();
        return true;
    }

    /// <summary>Runs, and stops at a distance from the point. One that is nearer stays where it is.</summary>
    public void SetDestination(Vector3 destination, float distance)
    {
        CacheEntity.SetExtraMovement(ExtraMovementState.None);
        CacheEntity.PointClickMovement(
            MathEx.MoveTowards(destination, CurrentPosition, distance - CacheEntity.StoppingDistance));
    }

    /// <summary>Walks to the point.</summary>
    public void SetWanderDestination(Vector3 destination)
    {
        CacheEntity.SetExtraMovement(ExtraMovementState.IsWalking);
        CacheEntity.PointClickMovement(destination);
    }

    /// <summary>The reach of the prepared action.</summary>
    public float GetAttackDistance()
    {
        float blow = CacheEntity.GetAttackDistance(isLeftHand: false);
        if (queueSkill is not { IsAttack: true })
            return blow;
        float reach =
            queueSkill.GetCastDistance(CacheEntity, queueSkillLevel, isLeftHand: false) - CacheEntity.StoppingDistance;
        // Laid round its user, a skill has no reach, and two bodies never come so near.
        return reach > 0 ? reach : Math.Min(blow, NEARBY);
    }

    /// <summary>Clears the target and walks to a point near the spawn position or the summoner.</summary>
    protected virtual void RandomWanderDestination()
    {
        float x = World.Random.Float(-1, 1) * randomWanderDistance;
        float z = World.Random.Float(-1, 1) * randomWanderDistance;
        var offset = CurrentGameInstance.dimensionType == DimensionType.Dimension2D
            ? new Vector3(x, z, 0)
            : new Vector3(x, 0, z);
        var destination = CacheEntity.Summoner is { } summoner
            ? summoner.Transform.Position + ChoosePlaceBeside(summoner)
            : CacheEntity.SpawnPosition + offset;
        CacheEntity.SetTargetEntity(null);
        SetWanderDestination(destination);
        randomWanderDelay = World.Random.Float(randomWanderDelayMin, randomWanderDelayMax);
    }

    protected virtual void FollowSummoner()
    {
        var summoner = CacheEntity.Summoner!;
        followOffset ??= ChoosePlaceBeside(summoner);
        CacheEntity.SetTargetEntity(null);
        SetDestination(summoner.Transform.Position + followOffset.Value, 0);
    }

    /// <summary>The first one in sight that it would attack.</summary>
    protected virtual bool FindEnemy()
    {
        var entity = CacheEntity;
        if (!entity.IsSummoned && MonsterDatabase!.characteristic != MonsterCharacteristic.Aggressive)
            return false;
        bool isNeutralWanted = entity.IsSummoned && isAggressiveWhileSummonerIdle;
        var enemy = entity.FindVictim(CurrentGameInstance.characterLayer, isNeutralWanted);
        if (enemy == null && isAttackBuilding)
            enemy = entity.FindVictim(CurrentGameInstance.buildingLayer, isNeutralWanted);
        entity.SetAttackTarget(enemy);
        return enemy != null;
    }

    protected virtual void ClearActionState() => (queueSkill, alreadySetActionState) = (null, false);

    /// <summary>Whether a blow from one point reaches the entity: its middle, or its outside.</summary>
    protected virtual bool OverlappedEntity<T>(T entity, Vector3 measuringPosition, Vector3 targetPosition, float distance)
        where T : class, IGameEntity =>
        Vector3.Distance(measuringPosition, targetPosition) <= distance
        || CacheEntity.FindPhysicFunctions.IsGameEntityInDistance(
            entity, measuringPosition, distance, includeUnHittable: false);

    private Vector3 ChoosePlaceBeside(BaseCharacterEntity summoner)
    {
        var home = summoner.Transform.Position;
        var place = summoner.GetSummonPosition() - home;
        // On its own side: on the way to the other it would push the summoner along.
        if (Vector3.Dot(place, CurrentPosition - home) < 0)
            place = -place;
        return MathEx.ClampLength(place, CurrentGameInstance.minFollowSummonerDistance * FARTHEST_PLACE);
    }

    /// <summary>
    /// Stays true until it has stopped beside the summoner; a distance check alone would make it stop and start.
    /// </summary>
    private bool IsLeftBehind(Vector3 home)
    {
        if (followOffset is { } offset && (CacheEntity.MovementState & MovementState.Directions) == 0
            && Vector3.Distance(CurrentPosition, home + offset) < ARRIVED_DISTANCE)
            followOffset = null;
        return followOffset != null
            || Vector3.Distance(CurrentPosition, home) > CurrentGameInstance.minFollowSummonerDistance;
    }

    /// <summary>Searches from findEnemyDelay after each walk until an enemy is found.</summary>
    private void LookForEnemies()
    {
        if (!startedAggressive)
            return;
        aggressiveElapsed += World.RealDelta;
        if (aggressiveElapsed < findEnemyDelay || !FindEnemy())
            return;
        (aggressiveElapsed, startedAggressive) = (0, false);
    }

    private void PrepareAction()
    {
        MonsterDatabase!.RandomSkill(CacheEntity, out queueSkill, out queueSkillLevel);
        // What is refused now would be refused again and again. Only for an attack does it walk up.
        if (queueSkill?.CanUse(CacheEntity, queueSkillLevel, isLeftHand: false, out var refusal) == false
            && !(queueSkill.IsAttack && refusal == GameMessage.Type.CharacterIsTooFar))
            queueSkill = null;
        alreadySetActionState = true;
    }

    /// <summary>Summons never give up a chase.</summary>
    private void Chase(Vector3 targetPosition, float distance)
    {
        SetDestination(targetPosition, distance);
        startFollowEnemyElapsed ??= 0;
        if (CacheEntity.IsSummoned)
            return;
        startFollowEnemyElapsed += World.RealDelta;
        if (startFollowEnemyElapsed >= followTargetDuration)
            RandomWanderDestination();
    }

    private void TurnTo(Vector3 targetPosition)
    {
        var direction = MathEx.Normalize(targetPosition - CurrentPosition);
        if (direction == Vector3.Zero)
            return;
        var rotation = MathEx.LookRotation(direction);
        if (CurrentGameInstance.dimensionType == DimensionType.Dimension3D)
        {
            rotation = MathEx.TurnTowards(
                CacheEntity.GetLookRotation(), MathEx.Euler(0, MathEx.ToEuler(rotation).Y, 0),
                turnToEnemySpeed * World.DeltaTime);
        }
        CacheEntity.SetLookRotation(rotation);
    }

    private Transform GetDamageTransform()
    {
        bool isLeftHand = false;
        return queueSkill?.GetApplyTransform(CacheEntity, isLeftHand)
            ?? CacheEntity.GetWeaponDamageTransform(ref isLeftHand) ?? CacheEntity.Transform;
    }
}
