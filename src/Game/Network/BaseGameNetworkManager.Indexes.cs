namespace Vantrel.Game.Network;

// Clients name items, offers and menu entries by index. Until a client knows what its last request has changed, the next
// index may belong to something else: a double click would sell the neighbour of what was chosen.
public abstract partial class BaseGameNetworkManager
{
    /// <summary>Seconds. The state that belongs to the answer may come one packet later.</summary>
    private const double STATE_DELAY = 0.05;

    /// <summary>Seconds, in case that the server doesn't answer.</summary>
    private const double LONGEST_WAIT = 5;

    private double indexesKnownAt;
    private bool isIndexNamed;

    /// <summary>
    /// Whether a request may name an index. If so, it must be sent in this frame, and the next one has to wait for its
    /// effect. Always without a player at this client, whose clicks these are.
    /// </summary>
    internal bool MayNameIndex()
    {
        if (IsServer || BasePlayerCharacterController.OwningCharacter == null)
            return true;
        if (World.RealTime < indexesKnownAt)
            return false;
        indexesKnownAt = World.RealTime + LONGEST_WAIT;
        return isIndexNamed = true;
    }

    /// <summary>
    /// Requests have no answer of their own. But the server handles everything in order, so its answer to a question that
    /// follows the request tells that the request is done.
    /// </summary>
    private void AskWhetherDone()
    {
        if (isIndexNamed && BasePlayerCharacterController.OwningCharacter is { } player)
            SendOnlineQuery(player.Id);
        isIndexNamed = false;
    }

    private void HearThatDone(string characterId)
    {
        if (characterId == BasePlayerCharacterController.OwningCharacter?.Id)
            indexesKnownAt = World.RealTime + STATE_DELAY;
    }
}
