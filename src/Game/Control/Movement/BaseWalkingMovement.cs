namespace Vantrel.Game.Control;

/// <summary>
/// Shared part of 3D walking: the owner's input and its remote calls, click paths, facing, water and jump timing. Derived
/// classes move the body.
/// </summary>
public abstract class BaseWalkingMovement : BaseEntityMovement
{
    /// <summary>Metres from a clicked point to the nearest one that can be walked to.</summary>
    public const float CLICK_DISTANCE = 5;

    private const float BACKWARD_ANGLE = 120;

    /// <summary>
    /// Metres from a corner of the path at which it turns even with a stopping distance of 0: rounding may keep it from
    /// getting nearer.
    /// </summary>
    private const float NEAREST = 0.01f;

    /// <summary>Metres to the side that must be on the navigation mesh before a detour leaves the path.</summary>
    private const float ASIDE = 1.2f;

    /// <summary>
    /// Tolerance at the surface: a swimmer rises exactly to the threshold, and rounding must not end the swimming.
    /// </summary>
    private const float SURFACE_DEPTH = 0.005f;

    /// <summary>Metres by which a point may lie under its ground and still count as standing on it.</summary>
    private const float STEP_UP = 1;

    /// <summary>Metres below the entity within which the ground of a lake is looked for.</summary>
    private const float DEEPEST_GROUND = 30;

    public float stoppingDistance = 0.1f;
    public float jumpHeight = 2;
    public ApplyJumpForceMode applyJumpForceMode;
    public float applyJumpForceFixedDuration;

    /// <summary>Of the speed, when moving away from where it looks.</summary>
    public float backwardMoveSpeedRate = 0.75f;

    /// <summary>The fraction of the body that must be under water for it to swim.</summary>
    public float underWaterThreshold = 0.75f;
    public bool autoSwimToSurface;

    /// <summary>Metres of water into which it goes, for what can't swim; 0: any.</summary>
    public float wadingDepth;

    // Where the animation moves the body itself.
    public bool useRootMotionForMovement;
    public bool useRootMotionForAirMovement;
    public bool useRootMotionForJump;
    public bool useRootMotionForFall;
    public bool useRootMotionWhileNotMoving;

    private readonly List<Vector3> navPaths = [];
    private readonly PathGoal navGoal = new();
    private readonly Detour detour = new();
    private readonly List<Collider> waterColliders = [];
    private readonly Collider[] obstacle = new Collider[1];
    private int nextNavPath;

    /// <summary>Of the standing body: whoever crouches in a ford doesn't swim.</summary>
    private float height;
    private MovementState requestedState;
    private Vector3 inputDirection;
    private float jumpCountDown;

    public override float StoppingDistance => stoppingDistance;

    public Animator? CacheAnimator { get; private set; }

    public Body CacheRigidbody { get; private set; } = null!;

    public CapsuleCollider CacheCapsuleCollider { get; private set; } = null!;

    public bool HasNavPaths => nextNavPath < navPaths.Count;

    public bool IsUnderWater { get; private set; }

    /// <summary>Buffers for ground ray casts.</summary>
    protected PhysicFunctions PhysicFunctions { get; } = new(30);

    /// <summary>Degrees.</summary>
    protected float YRotation { get; set; }

    /// <summary>This step's direction: along the path or from the keys.</summary>
    protected Vector3 MoveDirection { get; set; }

    /// <summary>Horizontal distance to the next corner of the path.</summary>
    protected float TargetDistance { get; private set; }

    /// <summary>A jump was requested; it starts in the next grounded step.</summary>
    protected bool IsJumping { get; set; }

    /// <summary>The jump has started but not yet left the ground.</summary>
    protected bool IsApplyingJumpForce { get; set; }

    protected abstract bool CanJump { get; }

    /// <summary>Whether input is sent reliably; if not, the next frame's input replaces a lost message.</summary>
    protected abstract bool SendsReliably { get; }

    public override void EntityAwake()
    {
        base.EntityAwake();
        CacheAnimator = SceneObject.Get<Animator>();
        CacheRigidbody = SceneObject.GetOrAdd<Body>();
        CacheCapsuleCollider = SceneObject.GetOrAdd<CapsuleCollider>();
        height = CacheCapsuleCollider.Bounds.Size.Y;
    }

    public override void EntityStart() => YRotation = Transform.EulerAngles.Y;

    public override void EntityLateUpdate()
    {
        base.EntityLateUpdate();
        // Whoever moves it next, such as the server when a vehicle's driver has left, must not turn it back.
        if (!IsSimulating)
            YRotation = Transform.EulerAngles.Y;
    }

    public override void ComponentOnEnable()
    {
        base.ComponentOnEnable();
        CacheNetTransform.Teleported += OnTeleport;
    }

    public override void ComponentOnDisable()
    {
        base.ComponentOnDisable();
        CacheNetTransform.Teleported -= OnTeleport;
    }

    public override void KeyMovement(Vector3 moveDirection, MovementState movementState)
    {
        if (!Entity.CanMove())
            return;
        if (SendsInputToServer)
        {
            // A lost direction is resent in the next frame, a lost jump isn't.
            bool isReliable = SendsReliably || movementState.Has(MovementState.IsJump);
            Call(NetFuncKeyMovement, (PackedDirection3)moveDirection, movementState, isReliable);
        }
        else
            TakeInput(moveDirection, movementState);
    }

    [ToServer]
    public override void StopMove()
    {
        ForgetPath();
        if (IsOwnerClient && !IsServer)
            Call(StopMove);
    }

    public override void SetLookRotation(Quaternion rotation)
    {
        if (!Entity.CanMove())
            return;
        float yaw = MathEx.ToEuler(rotation).Y;
        if (SendsInputToServer)
            Call(NetFuncUpdateYRotation, (short)yaw, SendsReliably);
        else if (!HasNavPaths)
            YRotation = yaw;
    }

    public override Quaternion GetLookRotation() => MathEx.Euler(0, YRotation, 0);

    public override bool FindGroundedPosition(Vector3 fromPosition, float findDistance, out Vector3 result)
    {
        // First from just above the point: a search from high up would end on any roof over it.
        if (FindGroundBelow(fromPosition + Vector3.UnitY * STEP_UP, findDistance / 2, out result) && HasHeadroom(result)
            || FindGroundBelow(fromPosition + Vector3.UnitY * (findDistance / 2), findDistance, out result))
            return true;
        result = fromPosition;
        return false;
    }

    /// <summary>The surface over a place in deep water: whoever swims up by itself would first vanish.</summary>
    protected Vector3 GetArrivalPosition(Vector3 position)
    {
        if (!autoSwimToSurface || World.Physics.OverlapSphere(
                position + Vector3.UnitY * STEP_UP, 0.1f, obstacle, 1 << BuiltInLayers.WATER, TriggerMode.Include) == 0)
            return position;
        float floating = obstacle[0].Bounds.Max.Y - height * underWaterThreshold;
        return position with { Y = MathF.Max(position.Y, floating) };
    }

    protected virtual void OnTeleport(Vector3 position, Quaternion rotation)
    {
        // The next movement step would write the old yaw back, and walk on to a destination of the place that was left.
        YRotation = MathEx.ToEuler(rotation).Y;
        ForgetPath();
    }

    protected override void OnZoneEnter(Collider other)
    {
        if (other.isTrigger && other.SceneObject.Layer == BuiltInLayers.WATER)
            waterColliders.Add(other);
    }

    protected override void OnZoneExit(Collider other) => waterColliders.Remove(other);

    protected override void OnRootMotion()
    {
        if (CacheAnimator == null || !IsSimulating)
            return;
        var state = Entity.MovementState;
        bool isMoving = (state & (MovementState.Directions | MovementState.IsJump)) != 0;
        bool isUsed = state.Has(MovementState.IsGrounded) ? useRootMotionForMovement : useRootMotionForAirMovement;
        if (isUsed || useRootMotionWhileNotMoving && !isMoving)
            CacheAnimator.ApplyRootMotion(Transform);
    }

    [ToServer]
    protected void NetFuncKeyMovement(PackedDirection3 inputDirection, MovementState movementState)
    {
        if (Entity.CanMove())
            TakeInput(inputDirection, movementState);
    }

    [ToServer]
    protected void NetFuncUpdateYRotation(short yRotation)
    {
        if (!Entity.CanMove() || HasNavPaths)
            return;
        YRotation = yRotation;
        Transform.Rotation = GetLookRotation();
    }

    protected override void GoTo(Vector3 position)
    {
        requestedState = MovementState.Forward;
        // Whoever walks up to somebody is sent to a place a little beside the last one again and again.
        if (!HasNavPaths || Vector3.Distance(position, navGoal.Wanted) > ASIDE)
            detour.Forget();
        navGoal.Wanted = position;
        SetMovePaths(position);
    }

    protected override void ForgetOrders()
    {
        ForgetPath();
        inputDirection = default;
    }

    /// <summary>Updates <see cref="IsUnderWater"/> and returns the height to which a swimmer rises.</summary>
    protected float CheckWater()
    {
        IsUnderWater = false;
        if (waterColliders.Count == 0)
            return 0;
        float surface = float.MinValue;
        foreach (var water in waterColliders)
            surface = MathF.Max(surface, water.Bounds.Max.Y);
        float depth = surface - CacheCapsuleCollider.Bounds.Min.Y;
        IsUnderWater = depth / height >= underWaterThreshold - SURFACE_DEPTH;
        return surface - height * underWaterThreshold;
    }

    /// <summary>Follows the path; key input overrides it.</summary>
    protected void ChooseDirection()
    {
        MoveDirection = Vector3.Zero;
        TargetDistance = -1;
        // A goal whose path search was deferred by the rate limit.
        if (navGoal.IsOpen)
            SetMovePaths(navGoal.Wanted);
        if (HasNavPaths)
        {
            var way = (navPaths[nextNavPath] - Transform.Position) with { Y = 0 };
            MoveDirection = MathEx.Normalize(way);
            TargetDistance = way.Length();
            if (TargetDistance < MathF.Max(StoppingDistance, NEAREST))
            {
                nextNavPath++;
                if (!HasNavPaths)
                    StopMove();
            }
            else
            {
                // Players only: monsters have their own avoidance.
                if ((ConnectionId >= 0 || IsOwnerClient) && Entity.CanMove())
                    AvoidObstacles();
                YRotation = MathEx.ToEuler(MathEx.LookRotation(MoveDirection)).Y;
            }
        }
        if (inputDirection != Vector3.Zero)
            MoveDirection = MathEx.Normalize(inputDirection);
    }

    /// <summary>The entity's speed, 0 during a jump's wind-up.</summary>
    protected float GetStepSpeed()
    {
        if (Entity.CanMove())
            return IsApplyingJumpForce ? 0 : Entity.GetMoveSpeed();
        MoveDirection = Vector3.Zero;
        IsJumping = IsApplyingJumpForce = false;
        return Entity.GetMoveSpeed();
    }

    /// <summary>Slower backwards, and no farther than the next corner of the path.</summary>
    protected float LimitSpeed(float speed, Vector3 direction, float deltaTime)
    {
        // Whatever has got into deep water may leave it. After a long frame a step is longer than the body.
        float ahead = MathF.Max(CacheCapsuleCollider.radius, speed * deltaTime);
        if (wadingDepth > 0 && !IsTooDeep(Transform.Position) && IsTooDeep(Transform.Position + direction * ahead))
            return 0;
        if (MathEx.Angle(direction, Transform.Forward) > BACKWARD_ANGLE)
            speed *= backwardMoveSpeedRate;
        return HasNavPaths && speed * deltaTime >= TargetDistance ? TargetDistance / deltaTime : speed;
    }

    /// <summary>Upwards to the surface, but not past it.</summary>
    protected float LimitRise(float speed, float share, float surface, float deltaTime)
    {
        float left = MathF.Max(0, surface - Transform.Position.Y);
        return share * speed * deltaTime >= left ? left / deltaTime : speed;
    }

    protected void BeginJump()
    {
        Entity.CallAllPlayJumpAnimation();
        IsApplyingJumpForce = true;
        jumpCountDown = applyJumpForceMode switch
        {
            ApplyJumpForceMode.ApplyAfterFixedDuration => applyJumpForceFixedDuration,
            ApplyJumpForceMode.ApplyAfterJumpDuration => (Entity.Model as IJumppableModel)?.GetJumpAnimationDuration() ?? 0,
            _ => 0,
        };
    }

    /// <summary>Whether the jump leaves the ground in this step.</summary>
    protected bool IsJumpDue()
    {
        if (!IsApplyingJumpForce)
            return false;
        jumpCountDown -= World.DeltaTime;
        if (jumpCountDown > 0)
            return false;
        IsApplyingJumpForce = false;
        return true;
    }

    /// <summary>
    /// Sets the entity's movement state. Only the direction flags come from input; grounded and underwater are computed.
    /// </summary>
    protected void ReportMovement(bool isGrounded)
    {
        var state = MoveDirection == Vector3.Zero ? MovementState.None : requestedState & MovementState.Directions;
        if (IsUnderWater)
            state |= MovementState.IsUnderWater;
        if (isGrounded)
            state |= MovementState.IsGrounded;
        Entity.SetMovement(state);
    }

    private bool IsTooDeep(Vector3 position) =>
        FindGroundBelow(position + Vector3.UnitY * STEP_UP, DEEPEST_GROUND, out var ground)
        && World.Physics.OverlapSphere(
            ground + Vector3.UnitY * wadingDepth, 0, obstacle, 1 << BuiltInLayers.WATER, TriggerMode.Include) > 0;

    private bool FindGroundBelow(Vector3 origin, float distance, out Vector3 ground)
    {
        ground = default;
        int mask = ~(World.Physics.CreatureLayers | 1 << BuiltInLayers.IGNORE_RAYCAST);
        int count = PhysicFunctions.Raycast(origin, -Vector3.UnitY, distance, mask, TriggerMode.Ignore);
        for (int i = 0; i < count; i++)
        {
            if (RootOf(PhysicFunctions.GetRaycastObject(i)) == RootOf(SceneObject))
                continue;
            ground = PhysicFunctions.GetRaycastPoint(i);
            return true;
        }
        return false;
    }

    /// <summary>False for ground that lies inside a rock or a wall.</summary>
    private bool HasHeadroom(Vector3 ground)
    {
        int mask = ~(GameInstance.Singleton.characterLayer.Mask | 1 << BuiltInLayers.IGNORE_RAYCAST);
        return World.Physics.OverlapSphere(ground + Vector3.UnitY * STEP_UP, 0.1f, obstacle, mask, TriggerMode.Ignore) == 0;
    }

    private void TakeInput(Vector3 direction, MovementState movementState)
    {
        inputDirection = direction;
        if (direction != Vector3.Zero)
        {
            requestedState = movementState;
            ForgetPath();
        }
        if (!IsJumping && !IsApplyingJumpForce)
            IsJumping = CanJump && movementState.Has(MovementState.IsJump);
    }

    /// <summary>If no path to the point is found, the old path is kept.</summary>
    private void SetMovePaths(Vector3 position)
    {
        if (navGoal.IsDue(World.Time) && World.Navigation.Nearest(position, CLICK_DISTANCE, out var goal)
            && World.Navigation.FindPath(Transform.Position, goal, navPaths))
            nextNavPath = 1;
    }

    private void AvoidObstacles()
    {
        if (detour.Update(Transform.Position, Entity.GetMoveSpeed() * World.DeltaTime, World.Time)
            && World.Navigation.FindPath(Transform.Position, navPaths[^1], navPaths))
            nextNavPath = 1;
        if (detour.IsHopeless)
            StopMove();
        // The next corner may lie in the obstacle.
        if (detour.Angle != 0 && nextNavPath < navPaths.Count - 1
            && Vector3.Distance(Transform.Position, navPaths[nextNavPath]) < ASIDE)
            nextNavPath++;
        var aside = Vector3.Transform(MoveDirection, MathEx.Euler(0, detour.Angle, 0));
        // Only where there is ground, so that the detour doesn't lead off a ledge.
        if (detour.Angle != 0 && World.Navigation.Nearest(Transform.Position + aside * ASIDE, ASIDE / 3, out _))
            MoveDirection = aside;
    }

    private void ForgetPath()
    {
        navPaths.Clear();
        navGoal.Forget();
        detour.Forget();
    }

    private static SceneObject RootOf(SceneObject part)
    {
        while (part.Parent != null)
            part = part.Parent;
        return part;
    }
}
