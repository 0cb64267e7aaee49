namespace Vantrel.Game.Control;

// Walking up to the target, and acting on it once it is in reach.
public partial class PlayerCharacterController
{
    // A queued skill is given up when its user comes no farther than this many metres in this many seconds.
    private const float APPROACH_STEP = 0.3f;
    private const float APPROACH_PATIENCE = 0.5f;

    /// <summary>The one-time action on reaching the target has been performed.</summary>
    private bool didActionOnTarget;

    // Where the character was, out of the queued skill's reach, when these seconds began.
    private Vector3 approachPlace;
    private float approachDelay;

    /// <summary>The last requested destination; avoids repeating the request while the target stands still.</summary>
    protected Vector3? PreviousPointClickPosition { get; set; }

    /// <summary>Whether the entity is in reach of a point, with its middle or any part that can be hit.</summary>
    protected virtual bool OverlappedEntity<T>(T entity, Vector3 measuringPosition, Vector3 targetPosition, float distance)
        where T : class, IGameEntity =>
        Vector3.Distance(measuringPosition, targetPosition) <= distance
        || PhysicFunctions.IsGameEntityInDistance(entity, measuringPosition, distance, includeUnHittable: false);

    /// <param name="action">Done in reach, in every frame until the target changes.</param>
    protected virtual void DoActionOrMoveToEntity(BaseGameEntity entity, float distance, Action action)
    {
        if (!WalkUpTo(entity, PlayerCharacterEntity!.Transform.Position, entity.Transform.Position, distance))
            return;
        action();
        OnDoActionOnEntity();
    }

    protected virtual void OnDoActionOnEntity() { }

    protected virtual void AttackOrMoveToEntity(DamageableEntity entity, float distance)
    {
        var character = PlayerCharacterEntity!;
        bool isLeftHand = IsLeftHandAttacking;
        var damageInfo = character.GetWeaponDamageInfo(ref isLeftHand);
        IsLeftHandAttacking = isLeftHand;
        var from = (damageInfo.GetDamageTransform(character, isLeftHand) ?? character.Transform).Position;
        if (!WalkUpTo(entity, from, entity.OpponentAimTransform.Position, distance))
            return;
        TurnCharacterToEntity(entity);
        RequestAttack();
        OnAttackOnEntity();
    }

    protected virtual void OnAttackOnEntity() { }

    protected virtual void UseSkillOrMoveToEntity(DamageableEntity entity, UsingSkillData queued, float distance)
    {
        var character = PlayerCharacterEntity!;
        var from = queued.Skill.GetApplyTransform(character, IsLeftHandAttacking).Position;
        if (!WalkUpTo(entity, from, entity.OpponentAimTransform.Position, distance))
        {
            GiveUpSkillOutOfReach();
            return;
        }
        // After an attack skill the character keeps attacking with its weapon.
        TargetActionType = queued.Skill.IsAttack ? TargetActionType.Attack : TargetActionType.Activate;
        TurnCharacterToEntity(entity);
        RequestUsePendingSkill();
        OnUseSkillOnEntity();
    }

    protected virtual void OnUseSkillOnEntity() { }

    /// <summary>Beyond water or from a cart, a short skill would wait for ever, and the attack key with it.</summary>
    private void GiveUpSkillOutOfReach()
    {
        var character = PlayerCharacterEntity!;
        var place = character.MovementTransform.Position;
        if (character.IsPlayingActionAnimation() || Vector3.Distance(place, approachPlace) > APPROACH_STEP)
            (approachPlace, approachDelay) = (place, 0);
        approachDelay += World.DeltaTime;
        if (approachDelay < APPROACH_PATIENCE)
            return;
        approachDelay = 0;
        character.QueueGameMessage(GameMessage.Type.CharacterIsTooFar);
        ClearQueueUsingSkill();
    }

    /// <summary>
    /// Moves to a point slightly inside the range, so that the target is in reach when the character stops.
    /// </summary>
    protected virtual void UpdateTargetEntityPosition(Vector3 measuringPosition, Vector3 targetPosition, float distance)
    {
        var character = PlayerCharacterEntity!;
        if (character.IsPlayingActionAnimation())
            return;
        var direction = MathEx.Normalize(targetPosition - measuringPosition);
        var goal = targetPosition - direction * (distance - character.StoppingDistance);
        if (Vector3.Distance(goal, character.MovementTransform.Position) <= MIN_START_MOVE_DISTANCE
            || IsSentTo(goal))
            return;
        character.PointClickMovement(FindPlace(goal, measuringPosition, targetPosition, distance));
        PreviousPointClickPosition = goal;
    }

    /// <returns>Whether the character is in reach. It stops there.</returns>
    private bool WalkUpTo(BaseGameEntity entity, Vector3 measuringPosition, Vector3 targetPosition, float distance)
    {
        if (entity != PlayerCharacterEntity
            && !OverlappedEntity(entity, measuringPosition, targetPosition, distance))
        {
            // Not while a direction key is held: both would move the character by turns.
            if (!UsesKeys || ReadMoveDirection() == Vector3.Zero)
                UpdateTargetEntityPosition(measuringPosition, targetPosition, distance);
            return false;
        }
        PlayerCharacterEntity!.StopMove();
        // Whoever is pushed away from there may walk to the same place again.
        PreviousPointClickPosition = null;
        return true;
    }

    protected bool IsSentTo(Vector3 goal) =>
        PreviousPointClickPosition is { } previous && Vector3.Distance(goal, previous) <= MIN_START_MOVE_DISTANCE;

    /// <summary>
    /// With a short reach, the reachable point nearest to the target: the goal at the edge of the reach may lie in a tree or
    /// a cart. With a long one the goal itself, so that a shooter doesn't climb to a target on a wall, unless the path there
    /// ends out of range.
    /// </summary>
    private Vector3 FindPlace(Vector3 goal, Vector3 measuringPosition, Vector3 targetPosition, float distance)
    {
        var here = PlayerCharacterEntity!.MovementTransform.Position;
        // The mount is sent, and its rider sits higher on the picture.
        if (Is2D)
            return goal + here - measuringPosition;
        if (distance > BaseWalkingMovement.CLICK_DISTANCE
            && World.Navigation.NearestReachable(here, goal, BaseWalkingMovement.CLICK_DISTANCE, out var end)
            && Vector3.Distance(end + measuringPosition - here, targetPosition) <= distance)
            return goal;
        return World.Navigation.NearestReachable(here, targetPosition, distance, out var beside) ? beside : goal;
    }

    public void UpdateFollowTarget()
    {
        if (!IsFollowingTarget)
            return;
        if (TryGetAttackingEntity(out DamageableEntity? target))
        {
            GetAttackDistanceAndFov(IsLeftHandAttacking, out float distance, out _);
            if (target.IsHideOrDead())
                GiveUpTarget();
            else
                AttackOrMoveToEntity(target, distance);
        }
        else if (TryGetUsingSkillEntity(out target) && QueueUsingSkill is { } queued)
        {
            GetUseSkillDistanceAndFov(IsLeftHandAttacking, out float distance, out _);
            if (queued.Skill.IsAttack && target.IsHideOrDead())
                GiveUpTarget();
            else
                UseSkillOrMoveToEntity(target, queued, distance);
        }
        else if (TargetActionType == TargetActionType.Activate
            && TargetEntity is BasePlayerCharacterEntity or NpcEntity or ItemDropEntity or BuildingEntity or VehicleEntity
            || TargetActionType == TargetActionType.ViewOptions && TargetEntity is BuildingEntity)
        {
            float distance = TargetEntity is ItemDropEntity
                ? CurrentGameInstance.pickUpItemDistance
                : CurrentGameInstance.conversationDistance;
            DoActionOrMoveToEntity(TargetEntity, distance, () => DoAction(TargetEntity));
        }
    }

    /// <summary>Does nothing for players: they are only approached.</summary>
    private void DoAction(BaseGameEntity entity)
    {
        if (entity is ItemDropEntity)
        {
            PlayerCharacterEntity!.CallServerPickupItem(entity.ObjectId);
            ClearTarget();
        }
        else if (!didActionOnTarget)
        {
            didActionOnTarget = true;
            if (TargetActionType == TargetActionType.ViewOptions)
                ShowCurrentBuildingDialog();
            else if (entity is not BasePlayerCharacterEntity)
                Activate(entity);
        }
    }

    private void GiveUpTarget()
    {
        // Only an attack on the fallen foe is dropped. Any other queued skill is used once the character is free.
        if (QueueUsingSkill is { Skill.IsAttack: true, AimPosition: null })
            ClearQueueUsingSkill();
        PlayerCharacterEntity!.StopMove();
        ClearTarget();
    }
}
