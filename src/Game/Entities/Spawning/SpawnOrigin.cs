namespace Vantrel.Game.Entities;

/// <summary>
/// Where an entity was spawned, and so how it respawns: through its spawn area, in place for a scene object, or never.
/// On the server.
/// </summary>
/// <param name="Template">What the area makes again.</param>
public readonly record struct SpawnOrigin<T>(GameSpawnArea<T>? Area, T? Template, short Level, Vector3 Position)
    where T : BaseGameEntity
{
    /// <param name="destroyDelay">Seconds until it goes.</param>
    /// <param name="respawnDelay">From then on.</param>
    /// <param name="initialize">Makes a scene object new before it comes back.</param>
    /// <param name="rotation">With which a scene object comes back; a random one when unset.</param>
    public void Leave(
        T entity, float destroyDelay, float respawnDelay, Action initialize, Clock clock = Clock.Game,
        Quaternion? rotation = null)
    {
        if (Area.IsAlive() && Template != null)
            Area.Spawn(Template, Level, destroyDelay + respawnDelay);
        else if (entity.Identity.IsSceneObject)
            ReturnLater(entity, Position, rotation, destroyDelay + respawnDelay, initialize, clock);
        entity.Identity.Leave(destroyDelay);
    }

    private static void ReturnLater(
        T entity, Vector3 position, Quaternion? rotation, float delay, Action initialize, Clock clock) =>
        entity.World.Start(entity, async () =>
        {
            await entity.World.Delay(GameplayUtils.ToMilliseconds(delay), clock);
            initialize();
            BaseGameNetworkManager.Singleton.Assets.Respawn(
                entity.Identity, position, rotation ?? GameplayUtils.GetRandomRotation());
        });
}

/// <summary>How rare something is that an area has made.</summary>
public enum SpawnResourceRarity
{
    Init = 0,
    Common = 1,
    Uncommon = 2,
    Rare = 3,
    Epic = 4,
}
