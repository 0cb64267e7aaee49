namespace Vantrel.Game.Entities;

/// <summary>What can be told to move: an entity's own movement, or the vehicle that carries it.</summary>
public interface IEntityMovement : IGameEntity
{
    /// <summary>Nearer than this to a goal counts as there.</summary>
    float StoppingDistance { get; }

    /// <summary>Drops any goal or path.</summary>
    void StopMove();

    /// <summary>This frame's input direction, of length 1 at most; zero without input.</summary>
    void KeyMovement(Vector3 moveDirection, MovementState movementState);

    /// <summary>Go to a point of the world.</summary>
    void PointClickMovement(Vector3 position);

    void SetLookRotation(Quaternion rotation);

    Quaternion GetLookRotation();

    void Teleport(Vector3 position);

    /// <summary>False without ground; then the result is the position asked for.</summary>
    bool FindGroundedPosition(Vector3 fromPosition, float findDistance, out Vector3 result);
}
