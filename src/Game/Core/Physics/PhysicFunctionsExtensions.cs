namespace Vantrel.Game.Core;

public static class PhysicFunctionsExtensions
{
    /// <summary>Each once, however many of its colliders are near. Makes a new list.</summary>
    public static List<T> FindGameEntitiesInDistance<T>(
        this IPhysicFunctions functions, Vector3 position, float distance, int layerMask) where T : class
    {
        var found = new List<T>();
        int count = functions.OverlapObjects(position, distance, layerMask);
        for (int i = 0; i < count; i++)
        {
            if (functions.GetOverlapObject(i).Get<IGameEntity>()?.Entity is T entity && !found.Contains(entity))
                found.Add(entity);
        }
        return found;
    }

    /// <summary>Sees only colliders on the layer of the target's own object.</summary>
    /// <param name="includeUnHittable">False: only what a blow can hit, so no heads that are there for shots.</param>
    public static bool IsGameEntityInDistance<T>(
        this IPhysicFunctions functions, T targetEntity, Vector3 position, float distance, bool includeUnHittable)
        where T : class, IGameEntity
    {
        int count = functions.OverlapObjects(position, distance, 1 << targetEntity.Entity.SceneObject.Layer);
        for (int i = 0; i < count; i++)
        {
            var found = functions.GetOverlapObject(i);
            if (found.Get<IGameEntity>()?.Entity == targetEntity.Entity
                && (includeUnHittable
                    || found.Get<IUnHittable>() == null && found.Get<DamageableHitBox>() is not { isOnlyShot: true }))
                return true;
        }
        return false;
    }
}
