namespace Vantrel.Game.Control;

/// <summary>
/// Moves its entity on the process with authority: the server, or the owning client for trusted entities. There the owner's
/// input applies at once; otherwise it goes to the server by remote calls. Other peers get the position through the <see
/// cref="NetTransform"/>.
/// </summary>
public abstract class BaseEntityMovement : BaseGameEntityComponent<BaseGameEntity>, IEntityMovement
{
    /// <summary>Clients don't know the connection, only whether they are the owner.</summary>
    private (long ConnectionId, bool IsOwnerClient)? lastOwner;

    public virtual BaseGameEntity Entity => CacheEntity;

    public abstract float StoppingDistance { get; }

    public NetTransform CacheNetTransform { get; private set; } = null!;

    /// <summary>Whether this process moves the entity.</summary>
    protected bool IsSimulating => Entity.MovementSecure switch
    {
        MovementSecure.ServerAuthoritative => IsServer,
        MovementSecure.NotSecure => IsOwnerClient,
        _ => false,
    };

    /// <summary>Movement is server-authoritative and this process is a client.</summary>
    protected bool SendsInputToServer => IsServerAuthoritative && !IsServer;

    private bool IsServerAuthoritative => Entity.MovementSecure == MovementSecure.ServerAuthoritative;

    public override void EntityAwake()
    {
        CacheNetTransform = SceneObject.GetOrAdd<NetTransform>();
        // Where no layer is chosen for characters, they share the level's.
        var layer = GameInstance.Singleton.characterLayer;
        World.Physics.CreatureLayers = layer == 0 ? 0 : layer.Mask;
    }

    /// <summary>The entity's mode may change while it runs.</summary>
    public override void EntityLateUpdate()
    {
        // A vehicle's next driver isn't taken to where the last one wanted to go.
        if (lastOwner != null && lastOwner != (ConnectionId, IsOwnerClient))
            ForgetOrders();
        lastOwner = (ConnectionId, IsOwnerClient);
        if (Entity.MovementSecure is not (MovementSecure.NotSecure or MovementSecure.ServerAuthoritative))
            return;
        CacheNetTransform.ownerClientCanSend = !IsServerAuthoritative;
        CacheNetTransform.ownerClientNotInterpolate = !IsServerAuthoritative;
    }

    public override void ComponentOnEnable() => CacheNetTransform.IsEnabled = true;

    public override void ComponentOnDisable() => CacheNetTransform.IsEnabled = false;

    public abstract void KeyMovement(Vector3 moveDirection, MovementState movementState);

    public virtual void PointClickMovement(Vector3 position)
    {
        if (!Entity.CanMove())
            return;
        if (SendsInputToServer)
            Call(NetFuncPointClickMovement, position);
        else
            GoTo(position);
    }

    public abstract void StopMove();

    public abstract void SetLookRotation(Quaternion rotation);

    public abstract Quaternion GetLookRotation();

    public abstract void Teleport(Vector3 position);

    public abstract bool FindGroundedPosition(Vector3 fromPosition, float findDistance, out Vector3 result);

    public virtual void PrepareRelatesData() { }

    [ToServer]
    protected void NetFuncPointClickMovement(Vector3 position)
    {
        if (Entity.CanMove())
            GoTo(position);
    }

    /// <summary>Drops the destination and the direction that its owner has given it.</summary>
    protected abstract void ForgetOrders();

    /// <summary>Starts moving to a point; called on the simulating process.</summary>
    protected abstract void GoTo(Vector3 position);

    /// <summary>Fills the list with a vehicle's riders, who would otherwise push it away.</summary>
    protected void IgnoreRiders(List<SceneObject> ignored)
    {
        ignored.Clear();
        if (Entity is not VehicleEntity vehicle)
            return;
        for (byte i = 0; i < vehicle.Seats.Count; i++)
        {
            if (vehicle.GetPassenger(i) is { } rider)
                ignored.Add(rider.SceneObject);
        }
    }

    /// <summary>The current yaw of the entity, or of its vehicle.</summary>
    protected Quaternion GetTeleportRotation() => MathEx.Euler(0, Entity.MovementTransform.EulerAngles.Y, 0);
}

/// <summary>When a jump leaves the ground.</summary>
public enum ApplyJumpForceMode
{
    ApplyImmediately = 0,
    ApplyAfterFixedDuration = 1,

    /// <summary>After the model's jump animation has lifted the body.</summary>
    ApplyAfterJumpDuration = 2,
}
