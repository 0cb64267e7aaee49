namespace Vantrel.Game.Control;

/// <summary>
/// Moves a 2D character with a path agent, for clicks on maps with obstacles. Its arrival is sent to all peers, since
/// targets count as reached only then.
/// </summary>
public class AstarCharacterMovement2D : RigidBodyEntityMovement2D
{
    /// <summary>Slower than this it keeps its facing.</summary>
    private const float TURN_SPEED = 0.5f;

    /// <summary>Seconds between resends, for peers that joined later. Changes are sent at once.</summary>
    private const double RESEND_INTERVAL = 0.5;

    private bool remoteReachedEndOfPath = true;
    private double nextResend;

    public PathAgent2D CachePathAgent { get; private set; } = null!;

    public PathRequester2D? Seeker { get; private set; }

    /// <summary>Also true for a rider, however far the path led on which it has mounted.</summary>
    public bool ReachedEndOfPath =>
        !Enabled || (IsSimulating ? CachePathAgent.ReachedEndOfPath : remoteReachedEndOfPath);

    public override void EntityAwake()
    {
        base.EntityAwake();
        CacheRigidbody2D.isKinematic = true;
        CachePathAgent = SceneObject.GetOrAdd<PathAgent2D>();
        Seeker = SceneObject.Get<PathRequester2D>();
    }

    public override void ComponentOnDisable()
    {
        base.ComponentOnDisable();
        CachePathAgent.IsEnabled = false;
    }

    public override void EntityUpdate()
    {
        CachePathAgent.IsEnabled = IsSimulating;
        if (!IsSimulating)
            return;
        if (remoteReachedEndOfPath != ReachedEndOfPath || World.RealTime >= nextResend)
        {
            nextResend = World.RealTime + RESEND_INTERVAL;
            Call(NetFuncSetReachedEndOfPath, ReachedEndOfPath, reliable: false);
        }
        CachePathAgent.CanMove = CachePathAgent.CanSearch = Entity.CanMove();
        CachePathAgent.maxSpeed = Entity.GetMoveSpeed();
    }

    public override void EntityFixedUpdate()
    {
        if (!IsSimulating)
            return;
        if (CurrentDestination is { } destination && Entity.CanMove())
        {
            CachePathAgent.IsStopped = false;
            CachePathAgent.Destination = new Vector3(destination, 0);
        }
        var velocity = Flat(CachePathAgent.Velocity);
        if (velocity.Length() > TURN_SPEED)
            Entity.SetDirection2D(Vector2.Normalize(velocity));
        Entity.SetMovement(velocity == Vector2.Zero ? MovementState.None : MovementState.Forward);
    }

    public override void KeyMovement(Vector3 moveDirection, MovementState movementState)
    {
        if (moveDirection.Length() <= SHORTEST_INPUT)
            return;
        // A path to a point behind a wall would lead round it.
        var way = World.Navigation.GetFreeWay2D(Transform.Position, moveDirection);
        if (way != Vector3.Zero)
            PointClickMovement(Transform.Position + way);
    }

    /// <summary>Ignored while moving: the character then faces its direction of movement.</summary>
    public override void SetLookRotation(Quaternion rotation)
    {
        if (CachePathAgent.Velocity == Vector3.Zero)
            base.SetLookRotation(rotation);
    }

    protected override void ForgetOrders()
    {
        base.ForgetOrders();
        CachePathAgent.Teleport(Transform.Position, clearPath: true);
    }

    protected override void OnTeleport(Vector3 position, Quaternion rotation)
    {
        base.OnTeleport(position, rotation);
        CachePathAgent.Teleport(position, clearPath: true);
    }

    [ToAll(FromOwner = true)]
    private void NetFuncSetReachedEndOfPath(bool reachedEndOfPath) => remoteReachedEndOfPath = reachedEndOfPath;
}
