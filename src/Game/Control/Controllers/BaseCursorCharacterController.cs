namespace Vantrel.Game.Control;

/// <summary>
/// Base of controllers with a free cursor: activating nearby entities, attacking with either hand, and placing buildings
/// under the cursor.
/// </summary>
public abstract partial class BaseCursorCharacterController : BasePlayerCharacterController
{
    private const int ALLOC_SIZE = 512;

    /// <summary>The left mouse button went down on the UI or slid onto it, and is still held.</summary>
    private bool avoidAttackWhileCursorOverUI;

    public NearbyEntityDetector ActivatableEntityDetector { get; private set; } = null!;

    public NearbyEntityDetector ItemDropEntityDetector { get; private set; } = null!;

    public NearbyEntityDetector EnemyEntityDetector { get; private set; } = null!;

    public override List<WarpPortalEntity> PortalsInReach => ActivatableEntityDetector.warpPortals;

    protected IPhysicFunctions PhysicFunctions { get; private set; } = null!;

    /// <summary>The hand of the next attack or skill: both take turns.</summary>
    protected bool IsLeftHandAttacking { get; set; }

    /// <summary>Until the sprint button is pressed again.</summary>
    protected bool IsSprinting { get; private set; }

    /// <summary>
    /// Selected by the activate button and not by the player. The button must not keep to it: it would open the menu of a
    /// friend who comes along again and again.
    /// </summary>
    protected BaseGameEntity? ActivatedEntity { get; set; }

    /// <summary>The creature, plant or fallen player that the player has last pointed at, if any.</summary>
    protected DamageableEntity? FacedEntity { get; private set; }

    protected bool IsPointerOverScreen => CacheUISceneGameplay?.IsPointerOverUIObject() == true;

    /// <summary>
    /// Activates what the player has selected or, when that isn't in reach, the nearest player, NPC, building, vehicle or
    /// portal; of equally near ones the first of these.
    /// </summary>
    public void Interaction_Activate()
    {
        var near = ActivatableEntityDetector;
        bool isRiding = PlayerCharacterEntity!.IsRiding;
        List<BaseGameEntity> inReach = [.. near.players, .. near.npcs, .. near.buildings];
        if (!isRiding)
            inReach.AddRange(near.vehicles.Where(static vehicle => vehicle.GetAvailableSeat(out _)));
        inReach.AddRange(near.warpPortals);
        bool isChosen = SelectedEntity != ActivatedEntity && inReach.Contains(SelectedEntity!);
        var entity = isChosen ? SelectedEntity : inReach.MinBy(near.MeasureTo);
        // The driver sits in reach of whoever wants to board.
        if (!isRiding && entity is BasePlayerCharacterEntity { PassengingVehicleEntity: { } vehicle }
            && vehicle.GetAvailableSeat(out _))
            entity = vehicle;
        if (entity is BasePlayerCharacterEntity or NpcEntity or BuildingEntity)
            (SelectedEntity, ActivatedEntity) = (entity, isChosen ? null : entity);
        Activate(entity);
    }

    public void Interaction_PickUpItem()
    {
        if (ItemDropEntityDetector.itemDrops.FirstOrDefault() is { } itemDrop)
            PlayerCharacterEntity!.CallServerPickupItem(itemDrop.ObjectId);
    }

    public void Interaction_Sprint() => IsSprinting = !IsSprinting;

    /// <summary>The input direction relative to the camera; never longer than 1.</summary>
    public Vector3 GetMoveDirection(float horizontalInput, float verticalInput)
    {
        if (Is2D)
            return new Vector3(horizontalInput, verticalInput, 0);
        return CacheGameplayCameraTransform is { } camera
            ? GameplayUtils.GetDirectionByAxes(camera, horizontalInput, verticalInput)
            : Vector3.Zero;
    }

    public void TurnCharacterToEntity(BaseGameEntity? entity)
    {
        if (entity.IsAlive())
            TurnCharacterToPosition(entity.Transform.Position);
    }

    public void TurnCharacterToPosition(Vector3 position)
    {
        var direction = MathEx.Normalize(position - CacheTransform.Position);
        if (direction != Vector3.Zero)
            PlayerCharacterEntity!.SetLookRotation(MathEx.LookRotation(direction));
    }

    /// <summary>Lets the character look at the cursor, as seen from the middle of the screen.</summary>
    public void UpdateLookInput() => LookAt(InputManager.MousePosition.AsVector2());

    protected override void OnCreate()
    {
        base.OnCreate();
        PhysicFunctions = Is2D ? new PhysicFunctions2D(ALLOC_SIZE) : new PhysicFunctions(ALLOC_SIZE);

        var near = ActivatableEntityDetector =
            MakeDetector("_ActivatingEntityDetector", CurrentGameInstance.conversationDistance);
        near.findPlayer = near.findOnlyAlivePlayers = near.findNpc = near.findVehicle = near.findWarpPortal = true;
        near.findBuilding = near.findOnlyAliveBuildings = near.findOnlyActivatableBuildings = true;

        ItemDropEntityDetector = MakeDetector("_ItemDropEntityDetector", CurrentGameInstance.pickUpItemDistance);
        ItemDropEntityDetector.findItemDrop = true;

        var enemies = EnemyEntityDetector = MakeDetector("_EnemyEntityDetector", 0);
        enemies.findPlayer = enemies.findOnlyAlivePlayers = enemies.findPlayerToAttack = true;
        enemies.findMonster = enemies.findOnlyAliveMonsters = enemies.findMonsterToAttack = true;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        World.Destroy(ActivatableEntityDetector.SceneObject);
        World.Destroy(ItemDropEntityDetector.SceneObject);
        World.Destroy(EnemyEntityDetector.SceneObject);
    }

    /// <returns>Whether the request was sent; false while the character is busy or a skill waits.</returns>
    protected bool RequestAttack()
    {
        if (QueueUsingSkill != null)
            return false;
        var character = PlayerCharacterEntity!;
        // The hands take turns, and the turn of an empty weapon would never end.
        if (!HasAmmo(IsLeftHandAttacking) && HasAmmo(!IsLeftHandAttacking))
            IsLeftHandAttacking = !IsLeftHandAttacking;
        if (!character.CallServerAttack(IsLeftHandAttacking))
            return false;
        IsLeftHandAttacking = !IsLeftHandAttacking;
        return true;

        bool HasAmmo(bool isLeftHand) => character.ValidateAmmo(character.GetAvailableWeapon(ref isLeftHand), 1);
    }

    /// <summary>
    /// Keys attack wherever the pointer rests: after a click it often lies on the HUD. A mouse that went down there attacks
    /// with its next press. On a touch screen, the attack button itself is part of the HUD.
    /// </summary>
    protected bool IsAttackHeld()
    {
        // Each press begins anew. This isn't called during typing, so the end of a click that opened the chat is missed.
        avoidAttackWhileCursorOverUI = World.Input.IsHeld(KeyCode.Mouse0)
            && (IsPointerOverScreen || avoidAttackWhileCursorOverUI && !World.Input.HoldBegan(KeyCode.Mouse0));
        return InputManager.GetButton("Attack")
            && (InputManager.useMobileInputOnNonMobile || !avoidAttackWhileCursorOverUI);
    }

    /// <summary>Where the keys or the on-screen stick point, of length 1 or 0.</summary>
    protected Vector3 ReadMoveDirection()
    {
        bool isRaw = !InputManager.useMobileInputOnNonMobile;
        return MathEx.Normalize(
            GetMoveDirection(InputManager.GetAxis("Horizontal", isRaw), InputManager.GetAxis("Vertical", isRaw)));
    }

    /// <summary>
    /// Lets the character look at the creature or plant under the point, else from the middle of the screen towards the
    /// point. Of a low foe beside the character, the picture shows another direction than the real one.
    /// </summary>
    /// <param name="point">Of the screen, in pixels.</param>
    protected void LookAt(Vector2 point)
    {
        FacedEntity = Is2D ? null : FindCreatureAt(point);
        if (FacedEntity != null)
        {
            TurnCharacterToEntity(FacedEntity);
            return;
        }
        var direction = MathEx.Normalize(new Vector3(point - World.ScreenSize / 2, 0));
        if (direction == Vector3.Zero)
            return;
        if (Is2D)
            PlayerCharacterEntity!.SetLookRotation(MathEx.LookRotation(direction));
        else if (CacheGameplayCameraTransform is { } camera)
        {
            float yaw = MathEx.ToEuler(MathEx.LookRotation(new Vector3(direction.X, 0, direction.Y))).Y;
            PlayerCharacterEntity!.SetLookRotation(MathEx.Euler(0, yaw + camera.EulerAngles.Y, 0));
        }
    }

    /// <summary>What the ray through one of the last query's colliders belongs to.</summary>
    protected BaseGameEntity? GetEntity(int hit)
    {
        var found = PhysicFunctions.GetRaycastObject(hit);
        return found.Get<BuildingMaterial>()?.BuildingEntity ?? found.Get<IGameEntity>()?.Entity;
    }

    /// <summary>A living creature or plant, else a dead player: a foe often stands behind its victim's body.</summary>
    private DamageableEntity? FindCreatureAt(Vector2 point)
    {
        int count = CacheGameplayCamera is not { } camera ? 0 : PhysicFunctions.RaycastPickObjects(
            camera, new Vector3(point, 0), CurrentGameInstance.GetTargetLayerMask(), AIM_DISTANCE, out _);
        BasePlayerCharacterEntity? fallen = null;
        for (int i = 0; i < count; i++)
        {
            if (GetEntity(i) is not DamageableEntity found || found == PlayerCharacterEntity || found.IsHide())
                continue;
            if (found.IsDead())
                fallen ??= found as BasePlayerCharacterEntity;
            else if (found is BaseCharacterEntity or HarvestableEntity)
                return found;
        }
        return fallen;
    }

    protected void ShowReloadWarning()
    {
        if (Zerv_HUD_Warning.instance is not { } warning)
            return;
        var (weapons, canReload) = (PlayerCharacterEntity!.EquipWeapons, PlayerCharacterEntity.CanReloadEmptyWeapon);
        if (canReload)
            warning.ActivateReloadWarning();
        else
            warning.DeactivateReloadWarning();
        warning.noAmmoPanel?.SetActive(
            !canReload && (weapons.rightHand.IsAmmoEmpty() || weapons.leftHand.IsAmmoEmpty()));
    }

    protected void UpdateSprint() =>
        PlayerCharacterEntity!.SetExtraMovement(IsSprinting ? ExtraMovementState.IsSprinting : ExtraMovementState.None);
}
