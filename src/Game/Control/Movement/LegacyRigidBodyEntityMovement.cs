namespace Vantrel.Game.Control;

/// <summary>The older 3D movement: a dynamic body with a ground check. Give it a mass of 1, or it jumps too low.</summary>
public class LegacyRigidBodyEntityMovement : BaseWalkingMovement
{
    private const float WATER_DRAG = 10, GROUND_DRAG = 5;
    private const float STEEPEST_TO_STICK = 85;

    /// <summary>Degrees. What is steeper may be a boulder that it touches and wants to leave.</summary>
    private const float STEEPEST_TO_FOLLOW_DOWN = 45;

    /// <summary>Share of the body's width: a square so wide fits into the round body.</summary>
    private const float INNER_WIDTH = 0.67f;

    /// <summary>How far below the collider ground is looked for.</summary>
    public float groundCheckDistance = 0.1f;
    public float groundCheckDistanceWhileJump = 0.01f;

    /// <summary>It doesn't take off from ground that falls away by less.</summary>
    public float stickToGroundHelperDistance = 0.5f;

    private Vector3 groundContactNormal;
    private bool previouslyGrounded;
    private bool isGrounded;

    /// <summary>In flight.</summary>
    private bool applyingJump;

    /// <summary>What is left of the jump's upward speed; 0 once it falls.</summary>
    private float risingSpeed;

    protected override bool CanJump => isGrounded;

    protected override bool SendsReliably => true;

    public override void EntityAwake()
    {
        base.EntityAwake();
        CacheRigidbody.useGravity = false;
        StopMove();
    }

    public override void ComponentOnEnable()
    {
        base.ComponentOnEnable();
        CacheRigidbody.frozen = FrozenMotion.Rotation;
    }

    public override void ComponentOnDisable()
    {
        base.ComponentOnDisable();
        CacheRigidbody.frozen = FrozenMotion.All;
    }

    public override void StopMove()
    {
        base.StopMove();
        CacheRigidbody.Velocity = CacheRigidbody.Velocity with { X = 0, Z = 0 };
    }

    public override void Teleport(Vector3 position) =>
        CacheNetTransform.Teleport(GetArrivalPosition(position), GetTeleportRotation());

    public override void EntityFixedUpdate()
    {
        // Kinematic on other peers, so that physics can't push it away from the synchronised position.
        CacheRigidbody.isKinematic = !IsSimulating;
        CacheRigidbody.useGravity = IsSimulating && !useRootMotionForFall && !IsUnderWater;
        if (!IsSimulating)
            return;
        IgnoreRiders(CacheRigidbody.Ignored);
        UpdateMovement(World.DeltaTime);
        ReportMovement(isGrounded);
    }

    public int GetGroundDetectionLayerMask()
    {
        var game = GameInstance.Singleton;
        return ~(game.characterLayer.Mask | game.itemDropLayer.Mask);
    }

    /// <summary>The upward speed in metres a second that reaches the jump height.</summary>
    public float CalculateJumpVerticalSpeed() => MathF.Sqrt(-2 * jumpHeight * World.Physics.Gravity.Y);

    /// <summary>Resets the velocity: after a long fall the body would tunnel through the floor at the destination.</summary>
    protected override void OnTeleport(Vector3 position, Quaternion rotation)
    {
        base.OnTeleport(position, rotation);
        CacheRigidbody.Velocity = Vector3.Zero;
    }

    private void UpdateMovement(float deltaTime)
    {
        float surface = CheckWater();
        GroundCheck();
        ChooseDirection();
        float entitySpeed = GetStepSpeed();
        SetVelocity(entitySpeed, deltaTime);
        if (IsUnderWater)
            Swim(entitySpeed, surface, deltaTime);
        else if (isGrounded)
            Stand();
        else
        {
            CacheRigidbody.drag = 0;
            if (previouslyGrounded && !applyingJump)
                StickToGroundHelper();
        }
        Transform.Rotation = GetLookRotation();
        IsJumping = false;
    }

    private void GroundCheck()
    {
        previouslyGrounded = isGrounded;
        // The wind-up, too: it holds the body still, and ends only on the ground.
        if (IsUnderWater)
            applyingJump = IsApplyingJumpForce = false;
        float freeSpeed = risingSpeed + World.Physics.Gravity.Y * World.DeltaTime;
        risingSpeed = applyingJump ? MathF.Max(0, MathF.Min(freeSpeed, CacheRigidbody.Velocity.Y)) : 0;
        // Where the ground rises in front, it is still found after the take-off.
        isGrounded = FindGround(applyingJump ? groundCheckDistanceWhileJump : groundCheckDistance, out groundContactNormal)
            && risingSpeed == 0;
        applyingJump &= previouslyGrounded || !isGrounded;
    }

    private bool FindGround(float distance, out Vector3 normal)
    {
        var bounds = CacheCapsuleCollider.Bounds;
        var half = bounds.Size / 2;
        // Below its middle, or an edge under its round bottom: one that only touches its side would end jumps and falls.
        bool isFound = Find(half with { X = half.X * INNER_WIDTH, Z = half.Z * INNER_WIDTH }, out var hit)
            || Find(half, out hit) && hit.Distance >= half.Y - half.X;
        normal = isFound ? hit.Normal : Vector3.UnitY;
        return isFound;

        bool Find(Vector3 size, out RaycastHit hit) => World.Physics.BoxCastNearest(
            new Ray(bounds.Center + Vector3.UnitY * half.Y, -Vector3.UnitY), size, Transform.Rotation, half.Y + distance,
            out hit, GetGroundDetectionLayerMask(), TriggerMode.Ignore);
    }

    /// <summary>Follows the slope of the ground.</summary>
    private void SetVelocity(float speed, float deltaTime)
    {
        var before = CacheRigidbody.Velocity;
        // Running against an edge would lift it far above its jump height.
        if (risingSpeed > 0)
            before.Y = risingSpeed;
        if (MoveDirection == Vector3.Zero)
        {
            CacheRigidbody.Velocity = IsUnderWater ? Vector3.Zero : before with { X = 0, Z = 0 };
            return;
        }
        if (!IsUnderWater && (Vector3.Dot(MoveDirection, groundContactNormal) <= 0
                || MathEx.Angle(groundContactNormal, Vector3.UnitY) <= STEEPEST_TO_FOLLOW_DOWN))
            MoveDirection = MathEx.ProjectOnPlane(MoveDirection, groundContactNormal);
        var velocity = MoveDirection * LimitSpeed(speed, MoveDirection, deltaTime);
        if (IsUnderWater || isGrounded && !useRootMotionForMovement)
            CacheRigidbody.Velocity = velocity;
        else if (!isGrounded && !useRootMotionForAirMovement)
            CacheRigidbody.Velocity = velocity with { Y = before.Y };
    }

    private void Swim(float speed, float surface, float deltaTime)
    {
        CacheRigidbody.drag = WATER_DRAG;
        if (autoSwimToSurface)
            CacheRigidbody.Velocity = CacheRigidbody.Velocity with { Y = LimitRise(speed, 1, surface, deltaTime) };
    }

    private void Stand()
    {
        CacheRigidbody.drag = GROUND_DRAG;
        if (IsJumping)
            BeginJump();
        if (IsJumpDue())
        {
            applyingJump = true;
            if (!useRootMotionForJump)
            {
                risingSpeed = CalculateJumpVerticalSpeed();
                CacheRigidbody.drag = 0;
                CacheRigidbody.Velocity = CacheRigidbody.Velocity with { Y = 0 };
                CacheRigidbody.AddImpulse(Vector3.UnitY * risingSpeed);
            }
        }
        if (!applyingJump && MoveDirection.X == 0 && MoveDirection.Z == 0 && CacheRigidbody.Velocity.LengthSquared() < 1)
            CacheRigidbody.Sleep();
    }

    private void StickToGroundHelper()
    {
        if (FindGround(stickToGroundHelperDistance, out var normal)
            && MathEx.Angle(normal, Vector3.UnitY) < STEEPEST_TO_STICK)
            CacheRigidbody.Velocity = MathEx.ProjectOnPlane(CacheRigidbody.Velocity, normal);
    }
}

/// <summary>Left on templates from an earlier change of movements; it does nothing.</summary>
public sealed class LegacyRigidBodyEntityMovementConversion : Component;
