using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Network;

/// <summary>Finds spawned entities, on any peer.</summary>
public static class NetworkBehaviourExtensions
{
    /// <returns>False when no such object is spawned or it has no component of that kind.</returns>
    public static bool TryGetEntityByObjectId<T>(
        this BaseGameNetworkManager manager, uint objectId, [NotNullWhen(true)] out T? entity) where T : class =>
        manager.Assets.TryGet(objectId, out entity);
}
