namespace Vantrel.Game.Control;

/// <summary>The default 3D movement: a capsule that slides along walls, climbs steps and applies its own gravity.</summary>
public class RigidBodyEntityMovement : BaseWalkingMovement
{
    /// <summary>Added where the capsule is set down, so that it doesn't begin in the ground.</summary>
    public const float GROUND_BUFFER = 0.16f;

    /// <summary>Seconds between two ground checks of an entity that stands still.</summary>
    private const double GROUND_CHECK_INTERVAL = 0.2;

    public float gravity = 9.81f;
    public float maxFallVelocity = 40;

    /// <summary>Seconds for which it still counts as standing after it has lost the ground.</summary>
    public float airborneDelay = 0.01f;

    private float airborneElapsed;
    private float verticalVelocity;
    private double nextGroundCheck;

    public CapsuleController CacheCapsuleController { get; private set; } = null!;

    protected override bool CanJump => CacheCapsuleController.IsGrounded;

    protected override bool SendsReliably => false;

    private bool IsGrounded => CacheCapsuleController.IsGrounded || airborneElapsed < airborneDelay;

    public override void EntityAwake()
    {
        base.EntityAwake();
        CacheRigidbody.isKinematic = true;
        var collider = CacheCapsuleCollider;
        CacheCapsuleController = SceneObject.GetOrAdd<CapsuleController>(out bool added);
        if (added)
            CacheCapsuleController.SetShape(collider.radius, collider.height, collider.center);
        StopMove();
    }

    public override void EntityStart()
    {
        base.EntityStart();
        if (IsSimulating)
            PlaceCapsule(Transform.Position + Vector3.UnitY * GROUND_BUFFER);
    }

    public override void ComponentOnEnable()
    {
        base.ComponentOnEnable();
        CacheCapsuleController.IsEnabled = true;
        if (IsSimulating)
            PlaceCapsule(Transform.Position);
    }

    public override void ComponentOnDisable()
    {
        base.ComponentOnDisable();
        CacheCapsuleController.IsEnabled = false;
    }

    public override void Teleport(Vector3 position) =>
        CacheNetTransform.Teleport(GetArrivalPosition(position) + Vector3.UnitY * GROUND_BUFFER, GetTeleportRotation());

    public override void EntityUpdate()
    {
        if (!IsSimulating || World.DeltaTime <= 0)
            return;
        UpdateMovement(World.DeltaTime);
        ReportMovement(IsGrounded);
    }

    /// <summary>The upward speed in metres a second that reaches the jump height.</summary>
    public float CalculateJumpVerticalSpeed() => MathF.Sqrt(2 * jumpHeight * gravity);

    private void UpdateMovement(float deltaTime)
    {
        float surface = CheckWater();
        airborneElapsed = CacheCapsuleController.IsGrounded ? 0 : airborneElapsed + deltaTime;
        ChooseDirection();
        float entitySpeed = GetStepSpeed();
        float fall = UpdateVerticalVelocity(deltaTime);
        var velocity = Vector3.Zero;
        if (MoveDirection != Vector3.Zero)
        {
            var direction = MathEx.Normalize(MoveDirection with { Y = 0 });
            velocity = direction * LimitSpeed(entitySpeed, direction, deltaTime);
        }
        velocity.Y = IsUnderWater ? Swim(entitySpeed, surface, deltaTime) : fall;
        Move(velocity * deltaTime);
        Transform.Rotation = GetLookRotation();
        IsJumping = false;
    }

    /// <returns>The mean of this step, so that a jump is as high at any frame rate.</returns>
    private float UpdateVerticalVelocity(float deltaTime)
    {
        bool isInAir = !IsGrounded;
        if (!isInAir || IsUnderWater || useRootMotionForFall)
            verticalVelocity = 0;
        if (!isInAir && IsJumping && !CacheCapsuleController.StartedSliding)
            BeginJump();
        if (IsJumpDue() && !useRootMotionForJump)
            (verticalVelocity, isInAir, airborneElapsed) = (CalculateJumpVerticalSpeed(), true, airborneDelay);
        float before = verticalVelocity;
        if (isInAir && !IsUnderWater && !useRootMotionForFall)
            verticalVelocity = MathEx.MoveTowards(before, -maxFallVelocity, gravity * deltaTime);
        return (before + verticalVelocity) / 2;
    }

    private float Swim(float speed, float surface, float deltaTime)
    {
        float rise = autoSwimToSurface ? 1 : MoveDirection.Y;
        if (rise > 0)
            speed = LimitRise(speed, rise, surface, deltaTime);
        return rise * speed;
    }

    private void Move(Vector3 motion)
    {
        // Most entities on a server stand still; skip their capsule moves.
        if (motion == Vector3.Zero && CacheCapsuleController.IsGrounded && World.Time < nextGroundCheck)
            return;
        nextGroundCheck = World.Time + GROUND_CHECK_INTERVAL;
        IgnoreRiders(CacheCapsuleController.Ignored);
        if ((CacheCapsuleController.Move(motion) & (CollisionFlags.Above | CollisionFlags.Below)) != 0)
            verticalVelocity = 0;
    }

    private void PlaceCapsule(Vector3 position)
    {
        CacheCapsuleController.SetPosition(position);
        verticalVelocity = 0;
    }

    protected override void OnTeleport(Vector3 position, Quaternion rotation)
    {
        base.OnTeleport(position, rotation);
        if (IsSimulating)
            PlaceCapsule(position);
    }
}
