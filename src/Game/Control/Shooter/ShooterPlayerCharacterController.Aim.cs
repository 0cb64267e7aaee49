namespace Vantrel.Game.Control;

// Targeting under the crosshair, and aim assist.
public partial class ShooterPlayerCharacterController
{
    private const int MOST_HITS = 512;

    /// <summary>Degrees from the camera's direction within which a point lies in front of the character.</summary>
    private const float FRONT_ANGLE = 115;

    /// <summary>Metres from the camera in which a target, or ground for a building, is looked for.</summary>
    public float findTargetRaycastDistance = 16;

    public bool enableAimAssist;
    public bool enableAimAssistX;
    public bool enableAimAssistY = true;
    public bool aimAssistOnFireOnly = true;
    public float aimAssistRadius = 0.5f;

    // Degrees a second.
    public float aimAssistXSpeed = 20;
    public float aimAssistYSpeed = 20;

    // The kinds of entities that aim assist applies to.
    public bool aimAssistCharacter = true;
    public bool aimAssistBuilding;
    public bool aimAssistHarvestable;

    private readonly RaycastHit[] raycasts = new RaycastHit[MOST_HITS];
    private readonly Collider[] overlapColliders = new Collider[MOST_HITS];
    private Ray centerRay;
    private float centerOriginToCharacterDistance;

    // Horizontal unit vectors.
    private Vector3 cameraForward;
    private Vector3 cameraRight;
    private Vector3 aimDirection;

    private Vector3 aimPosition;

    public bool IsInFront(Vector3 position) => MathEx.Angle(cameraForward, position - CacheTransform.Position) < FRONT_ANGLE;

    /// <summary>Aim assist applies only to living damageable entities.</summary>
    public bool AvoidAimAssist(RaycastHit hitInfo) =>
        hitInfo.Collider.SceneObject.Get<IGameEntity>()?.Entity is not DamageableEntity entity
        || IsOwn(entity) || entity.IsDead();

    public LayerMask GetAimAssistLayerMask()
    {
        var game = CurrentGameInstance;
        return new LayerMask((aimAssistCharacter ? game.characterLayer.Mask : 0)
            | (aimAssistBuilding ? game.buildingLayer.Mask : 0)
            | (aimAssistHarvestable ? game.harvestableLayer.Mask : 0));
    }

    /// <summary>How many colliders touch the sphere.</summary>
    public int OverlapObjects(Vector3 position, float distance, int layerMask) =>
        World.Physics.OverlapSphere(position, distance, overlapColliders, layerMask);

    /// <summary>Whether a collider of that object lies within the distance of the character.</summary>
    public bool FindTarget(SceneObject target, float actDistance, int layerMask)
    {
        foreach (var collider in overlapColliders.AsSpan(0, OverlapObjects(CacheTransform.Position, actDistance, layerMask)))
        {
            if (collider.SceneObject == target)
                return true;
        }
        return false;
    }

    /// <summary>The character, or the vehicle round it.</summary>
    private bool IsOwn(BaseGameEntity entity) =>
        entity == PlayerCharacterEntity || entity == PlayerCharacterEntity?.PassengingVehicleEntity;

    private void UpdateCenterRay()
    {
        var camera = CameraControls.CacheCameraTransform;
        centerRay = CacheGameplayCamera!.ViewportPointToRay(new Vector2(0.5f));
        centerOriginToCharacterDistance = Vector3.Distance(centerRay.Origin, CacheTransform.Position);
        cameraForward = MathEx.Normalize(camera.Forward with { Y = 0 });
        cameraRight = MathEx.Normalize(camera.Right with { Y = 0 });
    }

    private void UpdateTarget_BattleMode()
    {
        ReadFireButtons();
        // Until the hit, however short the press was. A skill may be meant for a friend, though the button is held.
        bool isAttacking = Character.AnimActionType is AnimActionType.AttackRightHand or AnimActionType.AttackLeftHand
            || IsPressingAttack && QueueUsingSkill == null && Character.UsingSkill == null;
        float aimDistance = centerOriginToCharacterDistance + (IsUsingHotkey() ? 0 : GetReach(ref isAttacking));
        aimPosition = centerRay.At(aimDistance);
        SelectedEntity = FindUnderCrosshair(isAttacking, ref aimPosition);
        aimDirection = MathEx.Normalize((aimPosition - CacheTransform.Position) with { Y = 0 });
        CacheUISceneGameplay?.SetTargetEntity(SelectedEntity);
        Character.SetTargetEntity(SelectedEntity);
        UpdateAimAssist(aimDistance);
    }

    /// <summary>The range of the active or queued attack skill, else of the weapon.</summary>
    /// <param name="isAttacking">Set when there is such a skill.</param>
    private float GetReach(ref bool isAttacking)
    {
        if (FindAttackSkill() is not (var skill, var level))
            return Character.GetAttackDistance(isLeftHandAttacking);
        isAttacking = true;
        return skill.GetCastDistance(Character, level, isLeftHandAttacking);
    }

    /// <summary>In degrees, of the same skill or weapon.</summary>
    private float GetActionFov() => FindAttackSkill() is (var skill, var level)
        ? skill.GetCastFov(Character, level, isLeftHandAttacking)
        : Character.GetAttackFov(isLeftHandAttacking);

    /// <summary>The active one, or the queued one.</summary>
    private (BaseSkill Skill, short Level)? FindAttackSkill() =>
        Character.UsingSkill is { IsAttack: true } used ? (used, Character.UsingSkillLevel)
        : QueueUsingSkill is { Skill.IsAttack: true } queued ? (queued.Skill, queued.Level)
        : null;

    /// <summary>Also in a blow, when the crosshair selects only foes.</summary>
    protected override BaseGameEntity? FindSkillTarget(BaseSkill skill, short level)
    {
        Vector3 place = default;
        return FindUnderCrosshair(isAttacking: false, ref place, seesRiders: true);
    }

    /// <param name="place">Set to where the ray meets what is found, if that lies in front.</param>
    /// <param name="seesRiders">In place of the vehicle, whose collider is round them.</param>
    private BaseGameEntity? FindUnderCrosshair(bool isAttacking, ref Vector3 place, bool seesRiders = false)
    {
        int count = PhysicUtils.SortedRaycastNonAlloc3D(
            centerRay, raycasts, findTargetRaycastDistance, ~(1 << BuiltInLayers.IGNORE_RAYCAST));
        foreach (var hit in raycasts.AsSpan(0, count))
        {
            var found = hit.Collider.SceneObject;
            if (found.Get<IUnHittable>() != null || found.Get<IGameEntity>()?.Entity is not { } entity
                || entity.IsHide() || IsOwn(entity) || seesRiders && entity is VehicleEntity)
                continue;
            bool canAimThere = !turnForwardWhileDoingAction || IsInFront(hit.Point);
            bool isSelectable = entity is IDamageableEntity damageable
                ? canAimThere && !(isAttacking && (damageable.IsDead() || !damageable.CanReceiveDamageFrom(Character)))
                : IsInActivationReach(entity);
            if (!isSelectable)
                continue;
            if (canAimThere)
                place = hit.Point;
            return entity;
        }
        return null;
    }

    /// <summary>
    /// As the server measures it, to the entity's nearest side. Measured to the point that is hit, a face would be farther
    /// from the character's feet than the boots below it.
    /// </summary>
    internal bool IsInActivationReach(BaseGameEntity entity)
    {
        float reach = entity is ItemDropEntity
            ? Math.Max(CurrentGameInstance.conversationDistance, CurrentGameInstance.pickUpItemDistance)
            : CurrentGameInstance.conversationDistance;
        return Character.IsGameEntityInDistance(entity, reach, includeUnHittable: true);
    }

    private void UpdateAimAssist(float aimDistance)
    {
        var camera = CameraControls;
        camera.enableAimAssist = enableAimAssist && (IsPressingAttack || !aimAssistOnFireOnly);
        (camera.enableAimAssistX, camera.enableAimAssistY) = (enableAimAssistX, enableAimAssistY);
        (camera.aimAssistXSpeed, camera.aimAssistYSpeed) = (aimAssistXSpeed, aimAssistYSpeed);
        (camera.aimAssistRadius, camera.aimAssistDistance) = (aimAssistRadius, aimDistance);
        (camera.aimAssistLayerMask, camera.aimAssistAngleLessThan) = (GetAimAssistLayerMask(), FRONT_ANGLE);
        camera.AimAssistAvoidanceListener = this;
    }
}
