namespace Vantrel.Game.Control;

/// <summary>Moves a 2D character by its body's velocity, along the key input or straight to a clicked point.</summary>
public class RigidBodyEntityMovement2D : BaseEntityMovement
{
    /// <summary>Dead zone: shorter input vectors are ignored.</summary>
    protected const float SHORTEST_INPUT = 0.5f;

    public float stoppingDistance = 0.1f;

    private Vector2 inputDirection;
    private Quaternion lookRotation = Quaternion.Identity;
    private bool couldMove;

    public override float StoppingDistance => stoppingDistance;

    public Body2D CacheRigidbody2D { get; private set; } = null!;

    /// <summary>Where a click sends it.</summary>
    protected Vector2? CurrentDestination { get; private set; }

    protected Vector2 FlatPosition => Flat(Transform.Position);

    public override void EntityAwake()
    {
        base.EntityAwake();
        CacheRigidbody2D = SceneObject.GetOrAdd<Body2D>();
        CacheRigidbody2D.gravityScale = 0;
        StopMove();
    }

    public override void ComponentOnEnable()
    {
        base.ComponentOnEnable();
        CacheRigidbody2D.frozen = FrozenMotion.Rotation;
    }

    public override void ComponentOnDisable()
    {
        base.ComponentOnDisable();
        CacheRigidbody2D.frozen = FrozenMotion.All;
    }

    public override void EntityFixedUpdate()
    {
        // Kinematic on other peers, so that physics can't push it away from the synchronised position.
        CacheRigidbody2D.isKinematic = !IsSimulating;
        // On other peers, too, or a driver who has got off could still walk through it.
        IgnoreRiders(CacheRigidbody2D.Ignored);
        if (!IsSimulating)
            return;
        UpdateMovement();
        bool isMoving = CacheRigidbody2D.Velocity != Vector2.Zero;
        Entity.SetMovement(isMoving ? MovementState.Forward | MovementState.IsGrounded : MovementState.IsGrounded);
    }

    public override void KeyMovement(Vector3 moveDirection, MovementState movementState)
    {
        if (!Entity.CanMove())
            return;
        if (SendsInputToServer)
            Call(NetFuncKeyMovement, (PackedDirection2)Flat(moveDirection));
        else
            TakeInput(Flat(moveDirection));
    }

    [ToServer]
    public override void StopMove()
    {
        CurrentDestination = null;
        CacheRigidbody2D.Velocity = Vector2.Zero;
        if (IsOwnerClient && !IsServer)
            Call(StopMove);
    }

    /// <summary>Also while it can't move.</summary>
    public override void SetLookRotation(Quaternion rotation)
    {
        lookRotation = rotation;
        Entity.SetDirection2D(Flat(Vector3.Transform(Vector3.UnitZ, rotation)));
    }

    public override Quaternion GetLookRotation() => lookRotation;

    public override void Teleport(Vector3 position) => CacheNetTransform.Teleport(position, Quaternion.Identity);

    public override bool FindGroundedPosition(Vector3 fromPosition, float findDistance, out Vector3 result)
    {
        result = fromPosition;
        return true;
    }

    protected override void OnSetup()
    {
        base.OnSetup();
        CacheNetTransform.Teleported -= OnTeleport;
        CacheNetTransform.Teleported += OnTeleport;
    }

    /// <summary>The destination belongs to the place that was left.</summary>
    protected virtual void OnTeleport(Vector3 position, Quaternion rotation) => CurrentDestination = null;

    protected override void GoTo(Vector3 position) => CurrentDestination = Flat(position);

    protected override void ForgetOrders() => (CurrentDestination, inputDirection) = (null, default);

    [ToServer]
    protected void NetFuncKeyMovement(PackedDirection2 direction)
    {
        if (Entity.CanMove())
            TakeInput(direction);
    }

    protected static Vector2 Flat(Vector3 vector) => new(vector.X, vector.Y);

    private void UpdateMovement()
    {
        var direction = Vector2.Zero;
        if (CurrentDestination is { } destination)
        {
            var way = destination - FlatPosition;
            direction = way == Vector2.Zero ? way : Vector2.Normalize(way);
            if (way.Length() < StoppingDistance)
                StopMove();
        }
        bool canMove = Entity.CanMove();
        if (canMove)
        {
            if (inputDirection.Length() > SHORTEST_INPUT)
                direction = inputDirection;
            if (direction.Length() > 1)
                direction = Vector2.Normalize(direction);
            if (direction != Vector2.Zero)
                Entity.SetDirection2D(direction);
            CacheRigidbody2D.Velocity = direction * Entity.GetMoveSpeed();
        }
        else if (couldMove)
            CacheRigidbody2D.Velocity = Vector2.Zero;
        couldMove = canMove;
    }

    private void TakeInput(Vector2 direction)
    {
        inputDirection = direction;
        if (direction != Vector2.Zero)
            CurrentDestination = null;
    }
}
