namespace Vantrel.Game.Entities;

/// <summary>Monster AI for 2D path movement: attacks only at the end of a path.</summary>
public class MonsterActivityComponent2DAI : MonsterActivityComponent
{
    protected override bool OverlappedEntity<T>(
        T entity, Vector3 measuringPosition, Vector3 targetPosition, float distance) =>
        base.OverlappedEntity(entity, measuringPosition, targetPosition, distance)
        && CacheEntity.Movement is AstarCharacterMovement2D { ReachedEndOfPath: true };
}
