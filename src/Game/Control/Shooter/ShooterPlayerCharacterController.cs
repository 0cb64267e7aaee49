namespace Vantrel.Game.Control;

/// <summary>
/// Steers from over the shoulder or in first person, and aims with a crosshair in the middle of the screen. The cursor is
/// locked unless the HUD blocks the controller. 3D only; it needs a gameplay camera.
/// </summary>
/// <remarks>
/// The order of a frame matters: the crosshair reads the last frame's flags, and the view's settings come before the weapon
/// ability, whose field of view has to win.
/// </remarks>
public partial class ShooterPlayerCharacterController
    : BasePlayerCharacterController, IZoomWeaponAbilityController, IAimAssistAvoidanceListener
{
    private readonly InputStateManager activateInput = new("Activate");
    private readonly InputStateManager pickupItemInput = new("PickUpItem");
    private readonly InputStateManager reloadInput = new("Reload");
    private readonly InputStateManager exitVehicleInput = new("ExitVehicle");
    private readonly InputStateManager switchEquipWeaponSetInput = new("SwitchEquipWeaponSet");
    private readonly InputStateManager crouchInput = new("Crouch", holdDuration: 0.5f);
    private NearbyEntityDetector warpPortalEntityDetector = null!;

    /// <summary>A window or a dialog of the HUD needs the cursor in this frame.</summary>
    public bool IsBlockController { get; private set; }

    public override bool AimsAtCrosshair => true;

    public override List<WarpPortalEntity> PortalsInReach => warpPortalEntityDetector.warpPortals;

    private BasePlayerCharacterEntity Character => PlayerCharacterEntity!;

    private FollowCameraControls CameraControls => CacheGameplayCameraControls!;

    private InputStateManager[] Inputs =>
        field ??= [activateInput, pickupItemInput, reloadInput, exitVehicleInput, switchEquipWeaponSetInput, crouchInput];

    protected override void OnCreate()
    {
        base.OnCreate();
        warpPortalEntityDetector = MakeDetector("_WarpPortalEntityDetector", CurrentGameInstance.conversationDistance);
        warpPortalEntityDetector.findWarpPortal = true;
    }

    protected override void Setup(BasePlayerCharacterEntity characterEntity)
    {
        base.Setup(characterEntity);
        targetLookDirection = MovementTransform.Forward;
        SetupEquipWeapons(characterEntity.EquipWeapons);
        characterEntity.onEquipWeaponSetChange += SetupEquipWeapons;
        characterEntity.onSelectableWeaponSetsOperation += SetupEquipWeapons;
        characterEntity.onAttackRoutine += OnAttackRoutine;
        characterEntity.ModelManager.InstantiateFpsModel(CameraControls.CacheCameraTransform);
        CameraControls.startYRotation = characterEntity.CurrentRotation.Y;
        UpdateCameraSettings();
    }

    protected override void Desetup(BasePlayerCharacterEntity? characterEntity)
    {
        base.Desetup(characterEntity);
        if (characterEntity == null)
            return;
        characterEntity.onEquipWeaponSetChange -= SetupEquipWeapons;
        characterEntity.onSelectableWeaponSetsOperation -= SetupEquipWeapons;
        characterEntity.onAttackRoutine -= OnAttackRoutine;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        World.Destroy(warpPortalEntityDetector.SceneObject);
        LockCursor(false);
    }

    protected override void OnFrame()
    {
        if (!HasCharacter)
            return;
        UpdateView();
        foreach (var input in Inputs)
            input.OnUpdate(World.DeltaTime);
        IsBlockController = CacheUISceneGameplay?.IsBlockController() == true;
        UpdateCursor();
        SelectedEntity = null;
        UpdateCrosshair();
        (isDoingAction, movementState, extraMovementState) = (false, MovementState.None, ExtraMovementState.None);
        UpdateActivatedWeaponAbility(World.DeltaTime);
        if (IsBlockController || GenericUtils.IsFocusInputField())
        {
            mustReleaseFireKey = false;
            Character.KeyMovement(Vector3.Zero, MovementState.None);
            DeactivateWeaponAbility();
            UseSkillMeanwhile();
        }
        else
            UpdateInput();
    }

    protected override void OnAfterFrame()
    {
        if (!HasCharacter)
            return;
        // Or a rider, whose vehicle does none of them, would crouch on getting down.
        if (Character.IsRiding || Character.MovementState.Has(MovementState.IsUnderWater))
            toggleSprintOn = toggleCrouchOn = toggleCrawlOn = false;
        foreach (var input in Inputs)
            input.OnAfterFrameUpdate();
    }

    private void UpdateInput()
    {
        bool isBuilding = ConstructingBuildingEntity != null, wasRiding = Character.IsRiding;
        UpdateCenterRay();
        if (isBuilding)
            CameraControls.enableAimAssist = false;
        else
            UpdateTarget_BattleMode();
        UpdateMovementInputs();
        EndTalkOnSettingOff(moveDirection);
        // The requests carry only the hand: every peer launches its hits towards this point.
        (Character.HasAimPosition, Character.AimPosition) = (true, aimPosition);
        if (isBuilding)
        {
            SetTargetLookDirectionWhileMoving();
            UseSkillMeanwhile();
        }
        else
            UpdateInputs_BattleMode();
        UpdateJumpAndStance();
        Character.KeyMovement(moveDirection, movementState);
        Character.SetExtraMovement(extraMovementState);
        UpdateLookAtTarget();
        // Not while zoomed: the new view's field of view would end the zoom and leave its scope on the screen. Nor when
        // a rider gets down, for which a gamepad has the same button.
        if (canSwitchViewMode && InputManager.GetButtonDown("SwitchViewMode") && !IsWeaponAbilityOn
            && !(wasRiding && InputManager.GetButtonDown("ExitVehicle")))
            ViewMode = IsFps ? ShooterControllerViewMode.Tps : ShooterControllerViewMode.Fps;
    }

    private void UpdateCursor()
    {
        var camera = CameraControls;
        bool isTouch = InputManager.useMobileInputOnNonMobile;
        LockCursor(!isTouch && !IsBlockController);
        if (isTouch)
            (camera.updateRotationX, camera.updateRotationY) = (false, false);
        camera.updateRotation = isTouch ? InputManager.GetButton("CameraRotate") : !IsBlockController;
        camera.updateZoom = !IsBlockController;
    }

    private void LockCursor(bool isLocked) =>
        (World.Input.IsCursorLocked, World.Input.IsCursorVisible) = (isLocked, !isLocked);
}
