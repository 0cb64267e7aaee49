namespace Vantrel.Game.Control;

/// <summary>
/// For 2D characters that use pathfinding. It finds the path before it moves the character, and lets it act only at the end
/// of that path.
/// </summary>
public class PlayerCharacterController2DAI : PlayerCharacterController
{
    private AstarCharacterMovement2D? movement;
    private PathRequester2D groundSeeker = null!;
    private PathRequester2D entitySeeker = null!;

    /// <summary>
    /// The range check that the path to a target must meet: its origin's offset, the target's position and the range.
    /// </summary>
    private (Vector3 MeasuringOffset, Vector3 TargetPosition, float Distance) approach;

    protected override void OnCreate()
    {
        base.OnCreate();
        groundSeeker = MakeSeeker("_ControllerGroundSeeker", OnGroundPathComplete);
        entitySeeker = MakeSeeker("_ControllerEntitySeeker", OnEntityPathComplete);
    }

    protected override void Setup(BasePlayerCharacterEntity characterEntity)
    {
        base.Setup(characterEntity);
        movement = characterEntity.SceneObject.Get<AstarCharacterMovement2D>();
    }

    protected override void Desetup(BasePlayerCharacterEntity? characterEntity)
    {
        base.Desetup(characterEntity);
        movement = null;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        World.Destroy(groundSeeker.SceneObject);
        World.Destroy(entitySeeker.SceneObject);
    }

    protected override void OnPointClickOnGround(Vector3 targetPosition)
    {
        var position = PlayerCharacterEntity!.MovementTransform.Position;
        if (Vector3.Distance(position, targetPosition) > MIN_START_MOVE_DISTANCE)
            groundSeeker.StartPath(position, targetPosition);
    }

    protected override bool OverlappedEntity<T>(
        T entity, Vector3 measuringPosition, Vector3 targetPosition, float distance) =>
        movement is { ReachedEndOfPath: true } && base.OverlappedEntity(entity, measuringPosition, targetPosition, distance);

    protected override void UpdateTargetEntityPosition(Vector3 measuringPosition, Vector3 targetPosition, float distance)
    {
        var character = PlayerCharacterEntity!;
        var position = character.MovementTransform.Position;
        if (character.IsPlayingActionAnimation()
            || Vector3.Distance(position, targetPosition) <= MIN_START_MOVE_DISTANCE
            || IsSentTo(targetPosition))
            return;
        approach = (measuringPosition - position, targetPosition, distance);
        entitySeeker.StartPath(position, targetPosition);
        PreviousPointClickPosition = targetPosition;
    }

    private static PathRequester2D MakeSeeker(string name, Action<IReadOnlyList<Vector3>> onComplete)
    {
        var seeker = new SceneObject(name).Add<PathRequester2D>();
        seeker.Completed += onComplete;
        return seeker;
    }

    private void OnGroundPathComplete(IReadOnlyList<Vector3> nodes)
    {
        if (nodes.Count == 0 || !PlayerCharacterEntity.IsAlive())
            return;
        Destination = nodes[^1];
        PlayerCharacterEntity.PointClickMovement(nodes[^1]);
    }

    /// <summary>Moves to the first path node from which the target is in range.</summary>
    private void OnEntityPathComplete(IReadOnlyList<Vector3> nodes)
    {
        if (TargetEntity is not { } target || !PlayerCharacterEntity.IsAlive())
            return;
        foreach (var node in nodes)
        {
            if (!base.OverlappedEntity(target, node + approach.MeasuringOffset, approach.TargetPosition, approach.Distance))
                continue;
            Destination = null;
            PlayerCharacterEntity.PointClickMovement(node);
            return;
        }
    }
}
