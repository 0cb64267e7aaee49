namespace Vantrel.Game.Entities;

/// <summary>Wanders, hunts and fights.</summary>
public class MonsterActivityComponent : BaseMonsterActivityComponent // not built yet
{
    /// <summary>Whether a blow from one point reaches the entity: its middle, or its outside.</summary>
    protected virtual bool OverlappedEntity<T>(T entity, Vector3 measuringPosition, Vector3 targetPosition, float distance)
        where T : class, IGameEntity =>
        Vector3.Distance(measuringPosition, targetPosition) <= distance
        || CacheEntity.FindPhysicFunctions.IsGameEntityInDistance(entity, measuringPosition, distance, includeUnHittable: false);
}
