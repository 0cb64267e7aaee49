namespace Vantrel.Game.Control;

/// <summary>
/// Moves its entity on the one process that decides where it is: the server, or the owning client for those that are
/// trusted. There the owner's wishes work at once; else they travel to the server as remote calls.
/// </summary>
public abstract class BaseEntityMovement : BaseGameEntityComponent<BaseGameEntity>, IEntityMovement
{
    public BaseGameEntity Entity => CacheEntity;

    public abstract float StoppingDistance { get; }

    /// <summary>Whether this process moves the entity. The others show where it is.</summary>
    protected bool IsSimulating => Entity.MovementSecure switch
    {
        MovementSecure.ServerAuthoritative => IsServer,
        MovementSecure.NotSecure => IsOwnerClient,
        _ => false,
    };

    public abstract void KeyMovement(Vector3 moveDirection, MovementState movementState);

    public abstract void PointClickMovement(Vector3 position);

    public abstract void StopMove();

    public abstract void SetLookRotation(Quaternion rotation);

    public abstract Quaternion GetLookRotation();

    public abstract void Teleport(Vector3 position);

    public abstract bool FindGroundedPosition(Vector3 fromPosition, float findDistance, out Vector3 result);

    public virtual void PrepareRelatesData() { }
}

/// <summary>When a jump leaves the ground.</summary>
public enum ApplyJumpForceMode
{
    ApplyImmediately = 0,
    ApplyAfterFixedDuration = 1,

    /// <summary>After the model's jump animation has lifted the body.</summary>
    ApplyAfterJumpDuration = 2,
}
