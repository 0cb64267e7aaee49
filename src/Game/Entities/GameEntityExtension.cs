namespace Vantrel.Game.Entities;

/// <summary>Null-safe accessors for entities that may be missing or destroyed.</summary>
public static class GameEntityExtension
{
    /// <summary>−1 for none.</summary>
    public static long GetConnectionId(this IGameEntity? gameEntity) => gameEntity.Find()?.ConnectionId ?? -1;

    /// <summary>0 for none.</summary>
    public static uint GetObjectId(this IGameEntity? gameEntity) => gameEntity.Find()?.ObjectId ?? 0;

    public static Transform? GetTransform(this IGameEntity? gameEntity) => gameEntity.Find()?.Transform;

    public static SceneObject? GetSceneObject(this IGameEntity? gameEntity) => gameEntity.Find()?.SceneObject;

    /// <summary>None also for one that is no character.</summary>
    public static BaseCharacterEntity? GetCharacter(this IGameEntity? gameEntity) =>
        gameEntity.Find() as BaseCharacterEntity;

    private static BaseGameEntity? Find(this IGameEntity? gameEntity) =>
        gameEntity.IsAlive() && gameEntity.Entity.IsAlive() ? gameEntity.Entity : null;
}
