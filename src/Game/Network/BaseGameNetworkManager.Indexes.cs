namespace Vantrel.Game.Network;

// Clients name items, offers and menu entries by index. Until a client knows what its last request has changed, the next
// index may belong to something else: a double click would sell the neighbour of what was chosen.
public abstract partial class BaseGameNetworkManager
{
    /// <summary>Seconds. A connection that is silent for longer ends.</summary>
    private const double LONGEST_WAIT = 5;

    /// <summary>Seconds, for a server that has never answered. It may not know the question.</summary>
    private const double WAIT_WITHOUT_ANSWERS = 0.5;

    private double indexesKnownAt;
    private bool isIndexNamed;
    private bool isAnswered;

    /// <summary>
    /// False while a request that named an index waits for its effect. Always true without a player at this client, whose
    /// clicks these are.
    /// </summary>
    internal bool AreIndexesKnown =>
        IsServer || BasePlayerCharacterController.OwningCharacter == null || World.RealTime > indexesKnownAt;

    /// <summary>
    /// Whether a request may name an index. If so, it must be sent in this frame, and the next one has to wait for its
    /// effect.
    /// </summary>
    internal bool MayNameIndex()
    {
        if (!AreIndexesKnown)
            return false;
        indexesKnownAt = World.RealTime + (isAnswered ? LONGEST_WAIT : WAIT_WITHOUT_ANSWERS);
        return isIndexNamed = true;
    }

    /// <summary>
    /// Requests have no answer of their own. But the server handles everything in order, so its answer to a question that
    /// follows the request tells that the request is done.
    /// </summary>
    private void AskWhetherDone()
    {
        if (isIndexNamed && !IsServer && BasePlayerCharacterController.OwningCharacter is { } player)
            SendOnlineQuery(player.Id);
        isIndexNamed = false;
    }

    /// <summary>From the next frame on, when the screens show what has changed.</summary>
    private void HearThatDone(string characterId)
    {
        if (characterId != BasePlayerCharacterController.OwningCharacter?.Id)
            return;
        isAnswered = true;
        indexesKnownAt = World.RealTime;
    }
}
