namespace Vantrel.Game.Control;

// Moving relative to the camera, stances, and where the character turns.
public partial class ShooterPlayerCharacterController
{
    /// <summary>Of the input's direction: a smaller share along an axis sets no movement flag.</summary>
    private const float FLAG_THRESHOLD = 0.5f;

    /// <summary>How moving turns the character in the third-person view.</summary>
    public ControllerMode mode;

    public ExtraMoveActiveMode sprintActiveMode;
    public ExtraMoveActiveMode crouchActiveMode;
    public ExtraMoveActiveMode crawlActiveMode;

    // The jump button stands the character up instead.
    public bool unToggleCrouchWhenJump;
    public bool unToggleCrawlWhenJump;

    /// <summary>
    /// Attacks and skills face where the camera looks instead of the aim point, which has to lie in front.
    /// </summary>
    public bool turnForwardWhileDoingAction = true;

    // The fraction of the remaining turn per second; 0 turns at once.
    public float turnSpeed;
    public float turnSpeedWhileSprinting;
    public float turnSpeedWhileCrouching;
    public float turnSpeedWileCrawling;
    public float turnSpeedWileSwimming;
    public float turnSpeedWileDoingAction;

    // What this frame sends to the character.
    private Vector3 moveDirection;
    private MovementState movementState;
    private ExtraMovementState extraMovementState;

    private Vector3 moveLookDirection;
    private Vector3 targetLookDirection;
    private bool toggleSprintOn;
    private bool toggleCrouchOn;
    private bool toggleCrawlOn;

    public enum ControllerMode
    {
        /// <summary>The character turns to where it moves.</summary>
        Adventure = 0,

        /// <summary>It faces where the camera looks, and steps sideways and backwards.</summary>
        Combat = 1,
    }

    public enum ExtraMoveActiveMode
    {
        None = 0,
        Toggle = 1,
        Hold = 2,
    }

    /// <summary>A gamepad crouches with the same button.</summary>
    private bool IsTurningPreview => ConstructingBuildingEntity != null
        && (InputManager.GetButton("RotateLeft") || InputManager.GetButton("RotateRight"));

    public ControllerMode Mode => IsFps ? ControllerMode.Combat : mode;

    public float CurrentTurnSpeed => Character.ExtraMovementState switch
    {
        _ when Character.MovementState.Has(MovementState.IsUnderWater) => turnSpeedWileSwimming,
        ExtraMovementState.IsSprinting => turnSpeedWhileSprinting,
        ExtraMovementState.IsCrouching => turnSpeedWhileCrouching,
        ExtraMovementState.IsCrawling => turnSpeedWileCrawling,
        _ => turnSpeed,
    };

    private void UpdateMovementInputs()
    {
        float pitch = CameraControls.CacheCameraTransform.EulerAngles.X;
        Character.Pitch = pitch;
        bool isRaw = !InputManager.useMobileInputOnNonMobile;
        var input = new Vector3(InputManager.GetAxis("Horizontal", isRaw), 0, InputManager.GetAxis("Vertical", isRaw));
        var level = cameraRight * input.X + cameraForward * input.Z;
        // Swimmers dive and rise with the view.
        float rise = (pitch > 180 ? pitch - 360 : pitch) / -90;
        moveDirection = level == Vector3.Zero ? level : MathEx.Normalize(level with { Y = rise });
        var directions = GetDirectionFlags(MathEx.Normalize(input));
        if (Mode == ControllerMode.Adventure)
            (movementState, moveLookDirection) =
                (directions == MovementState.None ? directions : MovementState.Forward, level);
        else
            (movementState, moveLookDirection) = (directions, cameraForward);
        if (IsFps)
            targetLookDirection = cameraForward;
    }

    private static MovementState GetDirectionFlags(Vector3 input) =>
        (input.Z > FLAG_THRESHOLD ? MovementState.Forward : 0) | (input.Z < -FLAG_THRESHOLD ? MovementState.Backward : 0)
        | (input.X > FLAG_THRESHOLD ? MovementState.Right : 0) | (input.X < -FLAG_THRESHOLD ? MovementState.Left : 0);

    private void UpdateJumpAndStance()
    {
        var stance = Character.ExtraMovementState;
        if (InputManager.GetButtonDown("Jump"))
        {
            if (unToggleCrouchWhenJump && stance == ExtraMovementState.IsCrouching)
                toggleCrouchOn = false;
            else if (unToggleCrawlWhenJump && stance == ExtraMovementState.IsCrawling)
                toggleCrawlOn = false;
            else
                movementState |= MovementState.IsJump;
        }
        else if (Character.MovementState.Has(MovementState.IsGrounded))
            ReadStanceButtons();
        // Keep the stance under a low ceiling: the capsule would grow into it.
        if (Character.SceneObject.Get<MovementColliderAdjustment>()?.HasRoomFor(extraMovementState) == false)
            extraMovementState = stance;
    }

    /// <summary>A stance that is on switches the others off.</summary>
    private void ReadStanceButtons()
    {
        if (DetectExtraActive("Sprint", sprintActiveMode, ref toggleSprintOn))
            (extraMovementState, toggleCrouchOn, toggleCrawlOn) = (ExtraMovementState.IsSprinting, false, false);
        if (DetectExtraActive("Crouch", crouchActiveMode, ref toggleCrouchOn))
            (extraMovementState, toggleSprintOn, toggleCrawlOn) = (ExtraMovementState.IsCrouching, false, false);
        // A gamepad has no button left for it.
        if (crouchInput.IsHold && World.Input.Device == DeviceKind.Gamepad && !IsTurningPreview)
            toggleCrawlOn = crawlActiveMode == ExtraMoveActiveMode.Toggle;
        if (DetectExtraActive("Crawl", crawlActiveMode, ref toggleCrawlOn))
            (extraMovementState, toggleSprintOn, toggleCrouchOn) = (ExtraMovementState.IsCrawling, false, false);
    }

    private bool DetectExtraActive(string key, ExtraMoveActiveMode activeMode, ref bool state)
    {
        if (activeMode == ExtraMoveActiveMode.Hold)
            state = InputManager.GetButton(key);
        else if (activeMode == ExtraMoveActiveMode.Toggle && InputManager.GetButtonDown(key) && !IsTurningPreview)
            state = !state;
        return state;
    }

    private void SetTargetLookDirectionWhileMoving()
    {
        if (!IsFps && moveDirection != Vector3.Zero)
            TurnTowards(moveLookDirection, CurrentTurnSpeed);
    }

    private void SetTargetLookDirectionWhileDoingAction()
    {
        if (IsFps)
            return;
        var direction = turnForwardWhileDoingAction ? cameraForward : aimDirection;
        // Over the shoulder, the view passes the character: a blow straight ahead would miss what is close.
        if (SelectedEntity is DamageableEntity { Transform.Position: var place }
            && !Character.IsPositionInFov(GetActionFov() / 2, place, direction))
            direction = MathEx.Normalize((place - CacheTransform.Position) with { Y = 0 });
        TurnTowards(direction, turnSpeedWileDoingAction);
    }

    private void TurnTowards(Vector3 direction, float speed)
    {
        float share = speed > 0 ? speed * World.DeltaTime : 1;
        var turned = MathEx.Slerp(MathEx.LookRotation(targetLookDirection), MathEx.LookRotation(direction), share);
        targetLookDirection = Vector3.Transform(Vector3.UnitZ, turned);
    }

    private void UpdateLookAtTarget() => Character.SetLookRotation(MathEx.LookRotation(targetLookDirection));
}
