namespace Vantrel.Game.Control;

/// <summary>
/// Moves its entity on the one process that decides where it is: the server, or the owning client for those that are
/// trusted. There the owner's wishes work at once; else they travel to the server as remote calls. Everybody else is shown
/// where it is by its <see cref="NetTransform"/>.
/// </summary>
public abstract class BaseEntityMovement : BaseGameEntityComponent<BaseGameEntity>, IEntityMovement
{
    public BaseGameEntity Entity => CacheEntity;

    public abstract float StoppingDistance { get; }

    public NetTransform CacheNetTransform { get; private set; } = null!;

    /// <summary>Whether this process moves the entity.</summary>
    protected bool IsSimulating => Entity.MovementSecure switch
    {
        MovementSecure.ServerAuthoritative => IsServer,
        MovementSecure.NotSecure => IsOwnerClient,
        _ => false,
    };

    /// <summary>The server moves the entity, and this is the process of somebody else.</summary>
    protected bool SendsWishes => IsServerAuthoritative && !IsServer;

    private bool IsServerAuthoritative => Entity.MovementSecure == MovementSecure.ServerAuthoritative;

    public override void EntityAwake() => CacheNetTransform = SceneObject.GetOrAdd<NetTransform>();

    /// <summary>The entity's mode may change while it runs.</summary>
    public override void EntityLateUpdate()
    {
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
        if (SendsWishes)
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

    /// <summary>Where the entity is moved: begins to walk to a point.</summary>
    protected abstract void GoTo(Vector3 position);

    /// <summary>Facing the way that the entity, or what it rides, faces already.</summary>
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
