namespace Vantrel.Game.Control;

/// <summary>
/// The default controller: click on the ground to walk there and on an entity to approach it and act, or move by keys and
/// attack the nearest enemy. The first click selects an entity, a second one targets it.
/// </summary>
public partial class PlayerCharacterController : BaseCursorCharacterController
{
    public PlayerCharacterControllerMode controllerMode;

    /// <summary>Attacks by key follow their target, instead of striking where the character stands.</summary>
    public bool wasdLockAttackTarget;

    /// <summary>Enemies are looked for at least this far.</summary>
    public float lockAttackTargetDistance = 10;

    /// <summary>Moving this far from the target by keys clears it, unless it is an enemy in reach.</summary>
    public float wasdClearTargetDistance = 15;

    /// <summary>The first click targets an entity instead of only selecting it.</summary>
    public bool pointClickSetTargetImmediately;

    /// <summary>A click on the ground breaks off a skill that is being cast; it isn't followed by a walk.</summary>
    public bool pointClickInterruptCastingSkill;

    /// <summary>The destination marker.</summary>
    public SceneObject? targetObjectTemplate;

    /// <summary>Within this distance of the destination its marker is hidden.</summary>
    private const float ARRIVAL_DISTANCE = 0.5f;

    private int findingEnemyIndex = -1;

    /// <summary>What goes to the destination.</summary>
    private IEntityMovement? walker;

    public SceneObject? CacheTargetObject { get; private set; }

    /// <summary>The clicked point on the ground.</summary>
    protected Vector3? Destination { get; set; }

    protected TargetActionType TargetActionType { get; set; }

    /// <summary>Walks up to the target and acts.</summary>
    protected bool IsFollowingTarget { get; set; }

    private bool UsesPointer => controllerMode != PlayerCharacterControllerMode.WASD;

    private bool UsesKeys => controllerMode != PlayerCharacterControllerMode.PointClick;

    private bool LocksTarget => wasdLockAttackTarget || !UsesKeys;

    public void Interaction_FindEnemy()
    {
        var enemies = EnemyEntityDetector.characters;
        findingEnemyIndex = findingEnemyIndex + 1 < enemies.Count ? findingEnemyIndex + 1 : 0;
        if (enemies.Count == 0)
            return;
        var enemy = enemies[findingEnemyIndex];
        SetTarget(null, TargetActionType.Attack);
        if (enemy.IsHideOrDead())
            return;
        SetTarget(enemy, TargetActionType.Attack);
        TurnCharacterToEntity(SelectedEntity);
    }

    public override void DeselectBuilding()
    {
        base.DeselectBuilding();
        ClearTarget();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (targetObjectTemplate == null)
            return;
        CacheTargetObject = World.Instantiate(targetObjectTemplate);
        CacheTargetObject.SetActive(false);
    }

    protected override void Setup(BasePlayerCharacterEntity characterEntity)
    {
        base.Setup(characterEntity);
        characterEntity.Movement?.CacheNetTransform.Teleported += ForgetDestination;
    }

    protected override void Desetup(BasePlayerCharacterEntity? characterEntity)
    {
        base.Desetup(characterEntity);
        characterEntity?.Movement?.CacheNetTransform.Teleported -= ForgetDestination;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (CacheTargetObject != null)
            World.Destroy(CacheTargetObject);
    }

    protected override void OnFrame()
    {
        if (!HasCharacter)
            return;
        Follow(CameraTargetTransform);
        bool isDead = PlayerCharacterEntity!.IsDead();
        if (isDead)
        {
            ForgetPlans();
            // A foe chosen before would be run to after the respawn, past nearer ones.
            ClearTarget();
            (Destination, IsFollowingTarget) = (null, false);
        }
        CacheUISceneGameplay?.SetTargetEntity(SelectedEntity);
        ShowDestination();
        UpdateInput();
        UpdateFollowTarget();
    }

    protected virtual void UpdateInput()
    {
        var character = PlayerCharacterEntity!;
        bool isTyping = GenericUtils.IsFocusInputField();
        UpdateCamera(isFree: !isTyping && !IsPointerOverScreen);
        if (isTyping || character.IsDead())
        {
            // Otherwise the character would keep moving. Sent each frame, since the message is unreliable.
            if (UsesKeys)
                character.KeyMovement(Vector3.Zero, MovementState.None);
            UpdateQueuedSkill();
            return;
        }
        if (UsesKeys)
            EndTalkOnSettingOff(ReadMoveDirection());
        if (ConstructingBuildingEntity == null)
            UpdateButtons();
        EnemyEntityDetector.detectingRadius =
            Math.Max(character.GetAttackDistance(isLeftHand: false), lockAttackTargetDistance);
        UpdateQueuedSkill();
        UpdatePointClickInput();
        UpdateWASDInput();
        UpdateSprint();
    }

    /// <param name="isFree">The pointer isn't over the UI and no input field has the focus.</param>
    protected virtual void UpdateCamera(bool isFree)
    {
        if (CacheGameplayCameraControls is not { } camera)
            return;
        (camera.updateRotationX, camera.updateRotationY) = (false, false);
        (camera.updateRotation, camera.updateZoom) = (isFree && InputManager.GetButton("CameraRotate"), isFree);
    }

    /// <param name="entity">Null clears the selection.</param>
    /// <param name="checkControllerMode">When true, WASD mode only selects the entity and never targets it.</param>
    protected virtual void SetTarget(
        BaseGameEntity? entity, TargetActionType targetActionType, bool checkControllerMode = true)
    {
        bool isConfirmed =
            pointClickSetTargetImmediately || entity != null && entity == SelectedEntity || entity is ItemDropEntity;
        if (checkControllerMode && !UsesPointer)
            (TargetActionType, Destination) = (targetActionType, null);
        else if (isConfirmed)
        {
            (TargetActionType, Destination) = (targetActionType, null);
            TargetEntity = entity;
            PlayerCharacterEntity!.SetTargetEntity(entity);
        }
        (SelectedEntity, ActivatedEntity) = (entity, null);
    }

    /// <summary>Targets the entity at once and follows it.</summary>
    private void Pursue(BaseGameEntity entity, TargetActionType action)
    {
        // SetTarget only targets what is already selected.
        SelectedEntity = entity;
        SetTarget(entity, action, checkControllerMode: false);
        IsFollowingTarget = true;
    }

    protected virtual void ClearTarget(bool exceptSelectedTarget = false)
    {
        if (!exceptSelectedTarget)
            SelectedEntity = null;
        TargetEntity = null;
        PlayerCharacterEntity!.SetTargetEntity(null);
        TargetActionType = TargetActionType.Activate;
    }

    /// <summary>The action buttons, in frames without a building preview.</summary>
    protected virtual void UpdateButtons()
    {
        if (InputManager.GetButtonDown("Activate"))
            Interaction_Activate();
        if (InputManager.GetButtonDown("PickUpItem"))
            Interaction_PickUpItem();
        if (InputManager.GetButtonDown("Reload"))
            Interaction_ReloadAmmo();
        if (InputManager.GetButtonDown("FindEnemy"))
            Interaction_FindEnemy();
        if (InputManager.GetButtonDown("ExitVehicle"))
            PlayerCharacterEntity!.CallServerExitVehicle();
        if (InputManager.GetButtonDown("SwitchEquipWeaponSet"))
            Interaction_SwitchWeapon();
        if (InputManager.GetButtonDown("Sprint"))
            Interaction_Sprint();
        if (IsAttackHeld())
            UpdateWASDAttack();
        ShowReloadWarning();
    }

    /// <summary>A teleport clears the path, so the character would never reach the marker.</summary>
    private void ForgetDestination(Vector3 position, Quaternion rotation) => Destination = null;

    private void ShowDestination()
    {
        // Whoever gets onto a vehicle doesn't go on, and a passenger doesn't go at all.
        var movement = PlayerCharacterEntity!.SteeredMovement;
        if (movement == null || movement != walker)
            Destination = null;
        walker = movement;
        if (CacheTargetObject != null)
        {
            CacheTargetObject.SetActive(Destination != null);
            CacheTargetObject.Transform.Position = Destination ?? CacheTargetObject.Transform.Position;
        }
        if (Destination is { } destination
            && Vector3.Distance(MovementTransform.Position, destination) < StoppingDistance + ARRIVAL_DISTANCE)
            Destination = null;
    }
}
