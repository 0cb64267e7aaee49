namespace Vantrel.Game.Control;

/// <summary>
/// For a view from above: keys or the left stick move the character, it faces the right stick or, while it stands, the
/// cursor, and attacks where it faces. It follows whichever of keyboard and gamepad was used last.
/// </summary>
public class AimAtCursorPlayerCharacterController : BaseCursorCharacterController
{
    /// <summary>Degrees from its facing beyond which a character moves backwards.</summary>
    private const float BACKWARD_ANGLE = 120;

    /// <summary>Degrees round its facing in which it finds the target of an attack or a skill.</summary>
    private const float TARGET_FOV = 30;

    /// <summary>In seconds. A shorter press of the activate button is a tap.</summary>
    private const double HOLD_DURATION = 1;

    /// <summary>Whose gamepad actions it reads.</summary>
    public int playerId;

    /// <summary>Becomes WASD with the first use of a gamepad; it only appears in the log.</summary>
    public PlayerCharacterControllerMode controllerMode;

    // The device in use; play begins with the keyboard, whatever a template says.
    public bool inputGamepad;
    public bool inputKeyboard;

    // Not read here: a template may keep them when it changes from the point-and-click controller to this one.
    public bool wasdLockAttackTarget;
    public bool pointClickSetTargetImmediately;
    public bool pointClickInterruptCastingSkill;
    public float lockAttackTargetDistance = 25;
    public float wasdClearTargetDistance = 30;
    public SceneObject? targetObjectTemplate;
    public Zerv_HUD_Warning? zerv_HUD_Reload;

    private UsedDevice used;

    /// <summary>In real time; none when the press has had its effect.</summary>
    private double? activatePressTime;

    private int? aimingFinger;

    /// <summary>The keys of "Attack", when this controller has added the left mouse button to them.</summary>
    private HashSet<KeyCode>? extendedAttackKeys;

    /// <summary>Set by others; the gamepad doesn't attack meanwhile.</summary>
    public bool IsBlockController { get; set; }

    private InputPlayer InputPlayer => World.Input.Player(playerId);

    public void Interact_Activate() => Interaction_Activate();

    public void Interact_PickUpItem() => Interaction_PickUpItem();

    public void Interact_ReloadAmmo() => Interaction_ReloadAmmo();

    public void Interact_SwitchWeapon() => Interaction_SwitchWeapon();

    public void Interact_Sprint() => Interaction_Sprint();

    protected override void OnCreate()
    {
        base.OnCreate();
        // Bound only while this controller exists: with the others, each click on the ground would attack.
        if (InputSettingManager.Singleton?.GetKeys("Attack") is { } keys && keys.Add(KeyCode.Mouse0))
            extendedAttackKeys = keys;
    }

    protected override void OnBegin() => (inputGamepad, inputKeyboard) = (false, true);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        extendedAttackKeys?.Remove(KeyCode.Mouse0);
    }

    protected override void OnFrame()
    {
        if (!HasCharacter)
            return;
        Follow(CameraTargetTransform);
        UpdateInput();
    }

    /// <summary>Only selects: this controller never approaches a target.</summary>
    protected virtual void SetTarget(
        BaseGameEntity? entity, TargetActionType targetActionType, bool checkControllerMode = true) =>
        SelectedEntity = entity;

    /// <summary>Uses the skill at once, or as soon as the character is free.</summary>
    protected override void UseSkill(UsingSkillData skill)
    {
        base.UseSkill(skill);
        UseQueuedSkill();
    }

    private void UseQueuedSkill()
    {
        if (DueSkill is not { } queued)
            return;
        ClearQueueUsingSkill();
        bool isAttack = queued.Skill.IsAttack;
        if (isAttack)
            TargetFoeAhead(queued.Skill.GetCastDistance(PlayerCharacterEntity!, queued.Level, IsLeftHandAttacking));
        if (RequestUseSkill(queued, IsLeftHandAttacking) && isAttack)
            IsLeftHandAttacking = !IsLeftHandAttacking;
    }

    /// <summary>
    /// The ally under the cursor, or else the nearest ahead, or else the character itself. For a curse it is the foe.
    /// </summary>
    protected override BaseGameEntity? FindSkillTarget(BaseSkill skill, short level)
    {
        var character = PlayerCharacterEntity!;
        bool isCurse = skill is Skill { buff.IsHarmful: true };
        if (inputKeyboard && World.Input.IsMousePointing
            && FacedEntity is BaseCharacterEntity faced && faced.IsAlive() && skill.CanAffect(faced)
            && (isCurse ? faced.IsEnemy(character) : faced.IsAlly(character)))
            return faced;
        return FindAhead(skill.GetCastDistance(character, level, IsLeftHandAttacking), isFoe: isCurse, skill.CanAffect)
            ?? (isCurse ? null : character);
    }

    /// <summary>The cursor gives no height, so a shot without a target would fly level, over every small enemy.</summary>
    private void TargetFoeAhead(float distance)
    {
        var character = PlayerCharacterEntity!;
        // A passenger can't turn.
        bool isFaced = inputKeyboard && character.IsRiding && FacedEntity?.IsHideOrDead() == false;
        character.SetTargetEntity(isFaced ? FacedEntity : FindAhead(distance, isFoe: true, static foe => !foe.IsDead()));
    }

    private BaseCharacterEntity? FindAhead(float distance, bool isFoe, Func<BaseCharacterEntity, bool> isWanted) =>
        PlayerCharacterEntity!.FindCharacters<BaseCharacterEntity>(
            distance, findForAlive: false, findForAlly: !isFoe, findForEnemy: isFoe, findForNeutral: false,
            findInFov: true, TARGET_FOV)
            .Where(isWanted)
            .MinBy(found => Vector3.Distance(PlayerCharacterEntity.Transform.Position, found.Transform.Position));

    private void UpdateInput()
    {
        used.Update(InputPlayer, countsSticks: true);
        (inputGamepad, inputKeyboard) = (used.IsGamepad, !used.IsGamepad);
        bool isDead = PlayerCharacterEntity!.IsDead();
        if (isDead)
            ForgetPlans();
        // Before the attack button is read: while that is held, the next attack would always come first.
        UseQueuedSkill();
        if (GenericUtils.IsFocusInputField() || isDead)
        {
            // Otherwise the character would keep moving. Sent each frame, since the message is unreliable.
            PlayerCharacterEntity!.KeyMovement(Vector3.Zero, MovementState.None);
            return;
        }
        EndTalkOnSettingOff(ReadDirection());
        if (ConstructingBuildingEntity == null)
            UpdateButtons();
        else if (UICharacterHotkeys.UsingHotkey == null && World.Input.WentDown(KeyCode.Mouse0) && !IsPointerOverScreen)
            MoveBuildingByTap();
        if (InputManager.useMobileInputOnNonMobile && !World.Input.IsMousePointing)
            AimByTouch();
        else if (inputKeyboard && !(InputManager.useMobileInputOnNonMobile && IsPointerOverScreen))
            UpdateLookInput();
        UpdateWASDInput();
        UpdateSprint();
    }

    /// <summary>Only a finger that began on the world aims: a thumb slides off its stick, and lifts anywhere.</summary>
    private void AimByTouch()
    {
        bool isDown = false;
        foreach (var touch in World.Input.Touches)
        {
            if (touch.Phase == TouchPhase.Began && IsOnWorld(touch))
                aimingFinger = touch.FingerId;
            if (touch.FingerId != aimingFinger || touch.Phase == TouchPhase.Ended)
                continue;
            isDown = true;
            LookAt(touch.Position);
        }
        if (!isDown)
            aimingFinger = null;
    }

    private bool IsOnWorld(Touch touch) =>
        World.Ui.HitsAt(touch.Position).All(static hit => hit.SceneObject.Get<BaseMobileGestureArea>() != null);

    private void UpdateButtons()
    {
        UpdateActivateButton();
        if (WentDown("PickUpItem", "PickUpItem"))
            Interact_PickUpItem();
        if (WentDown("Reload", "Reload"))
            Interact_ReloadAmmo();
        if (WentDown("SwitchEquipWeaponSet", "SwitchWeapon"))
            Interact_SwitchWeapon();
        if (WentDown("Sprint", "Sprint"))
            Interact_Sprint();
        if (InputManager.GetButtonDown("ExitVehicle"))
            PlayerCharacterEntity!.CallServerExitVehicle();
        ShowReloadWarning();
    }

    /// <summary>A tap uses what is near. Held, the button shows the options of a structure.</summary>
    private void UpdateActivateButton()
    {
        if (WentDown("Activate", "Activate"))
            activatePressTime = World.RealTime;
        if (activatePressTime is not { } pressTime)
            return;
        bool isHeld = InputManager.GetButton("Activate") || InputPlayer.IsHeld("Activate");
        bool isLong = World.RealTime - pressTime >= HOLD_DURATION;
        if (isHeld && !isLong)
            return;
        activatePressTime = null;
        if (isHeld && FindStructureAhead() is { } structure)
        {
            TargetEntity = structure;
            ShowCurrentBuildingDialog();
        }
        else if (isHeld || !isLong)
            Interact_Activate();
    }

    /// <summary>In reach, the nearest to a point before the hips: a box rather than the wall behind it.</summary>
    private BuildingEntity? FindStructureAhead()
    {
        var ahead = CacheTransform.Position
            + 0.7f * (Is2D ? new Vector3(PlayerCharacterEntity!.Direction2D, 0) : CacheTransform.Forward + Vector3.UnitY);
        int count = PhysicFunctions.OverlapObjects(
            CacheTransform.Position, CurrentGameInstance.conversationDistance, CurrentGameInstance.buildingLayer.Mask);
        return Enumerable.Range(0, count).Select(PhysicFunctions.GetOverlapObject)
            .Where(static found => found.Get<BuildingMaterial>()?.BuildingEntity?.IsDead() == false)
            .MinBy(found => GameplayUtils.BoundsDistance(found.Get<AnyCollider>()!.Bounds, ahead))
            ?.Get<BuildingMaterial>()!.BuildingEntity;
    }

    private bool WentDown(string button, string action) =>
        InputManager.GetButtonDown(button) || InputPlayer.WentDown(action);

    private void UpdateWASDInput()
    {
        var character = PlayerCharacterEntity!;
        if (inputGamepad && controllerMode != PlayerCharacterControllerMode.WASD)
        {
            controllerMode = PlayerCharacterControllerMode.WASD;
            Log.Info(this, $"CONTROLLER MODE: {controllerMode}");
        }
        var direction = ReadDirection();
        if (direction != Vector3.Zero)
            character.SetLookRotation(MathEx.LookRotation(direction));
        TurnCharacterToPosition(
            character.Transform.Position + GetMoveDirection(InputPlayer.Axis("AimX_GP"), InputPlayer.Axis("AimY_GP")));
        if (IsFiring() && ConstructingBuildingEntity == null && !character.IsAttackingOrUsingSkill)
        {
            // What has been asked for keeps its target: a skill may be meant for somebody beyond the weapon's reach.
            if (!character.IsAwaitingAction)
                TargetFoeAhead(character.GetAttackDistance(IsLeftHandAttacking));
            RequestAttack();
        }
        bool isBackward = direction != Vector3.Zero && MathEx.Angle(direction, MovementTransform.Forward) >= BACKWARD_ANGLE;
        var jump = InputManager.GetButtonDown("Jump") ? MovementState.IsJump : MovementState.None;
        character.KeyMovement(direction, (isBackward ? MovementState.Backward : MovementState.Forward) | jump);
    }

    private Vector3 ReadDirection() => inputGamepad
        ? MathEx.Normalize(GetMoveDirection(InputPlayer.Axis("MoveX_GP"), InputPlayer.Axis("MoveY_GP")))
        : ReadMoveDirection();

    /// <summary>A held button fires each frame, a gamepad once for each press.</summary>
    private bool IsFiring()
    {
        bool isHeld = IsAttackHeld();
        if (InputManager.useMobileInputOnNonMobile)
            return isHeld;
        return isHeld && UICharacterHotkeys.UsingHotkey == null || InputPlayer.WentDown("Attack") && !IsBlockController;
    }
}
