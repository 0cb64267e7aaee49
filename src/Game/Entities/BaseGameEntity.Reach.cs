using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Entities;

// Whether another entity is near enough to be used.
public abstract partial class BaseGameEntity
{
    /// <summary>Reach is measured from outside, so that big things can be used from their edge.</summary>
    public const float FIND_ENTITY_DISTANCE_BUFFER = 1;

    /// <summary>Shared by all entities: results are valid until the next query.</summary>
    public IPhysicFunctions FindPhysicFunctions => World.Get<SearchBuffers>().Find;

    public bool IsGameEntityInDistance<T>(T targetEntity, float distance, bool includeUnHittable)
        where T : class, IGameEntity =>
        FindPhysicFunctions.IsGameEntityInDistance(
            targetEntity, Transform.Position, distance + FIND_ENTITY_DISTANCE_BUFFER, includeUnHittable);

    /// <summary>Finds the entity and checks that it is in reach. The owner gets a message when it is too far.</summary>
    protected bool TryReach<T>(uint objectId, [NotNullWhen(true)] out T? entity) where T : BaseGameEntity =>
        CurrentGameManager.TryGetEntityByObjectId(objectId, out entity) && IsInReach(entity);

    protected bool IsInReach(BaseGameEntity entity)
    {
        if (IsGameEntityInDistance(entity, CurrentGameInstance.conversationDistance, includeUnHittable: true))
            return true;
        Notify(GameMessage.Type.CharacterIsTooFar);
        return false;
    }

    /// <summary>From the server to the player whose entity this is.</summary>
    internal void Notify(GameMessage.Type message) => CurrentGameManager.SendServerGameMessage(ConnectionId, message);
}
