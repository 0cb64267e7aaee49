namespace Vantrel.Game.Entities;

/// <summary>Does the same along paths of the painted world, and strikes only where a path has ended.</summary>
public class MonsterActivityComponent2DAI : MonsterActivityComponent
{
    protected override bool OverlappedEntity<T>(T entity, Vector3 measuringPosition, Vector3 targetPosition, float distance) =>
        base.OverlappedEntity(entity, measuringPosition, targetPosition, distance)
        && CacheEntity.Movement is AstarCharacterMovement2D { ReachedEndOfPath: true };
}
