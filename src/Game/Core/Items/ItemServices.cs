namespace Vantrel.Game.Core;

/// <summary>
/// What a smith does for players, with or without being there. On the server; a refusal changes nothing and says why in a
/// message for the player.
/// </summary>
public static class ItemServices
{
    /// <summary>Tries to raise an item by a level. The message tells success and failure apart.</summary>
    public static void RefineItem(IPlayerCharacterData character, ItemPlace place, out GameMessage.Type gameMessageType) =>
        gameMessageType = GameMessage.Type.CannotRefine; // not built yet

    public static void RepairItem(IPlayerCharacterData character, ItemPlace place, out GameMessage.Type gameMessageType) =>
        gameMessageType = GameMessage.Type.CannotRepair; // not built yet

    /// <param name="socketIndex">Below 0: the first empty one.</param>
    public static void EnhanceSocketItem(
        IPlayerCharacterData character, ItemPlace place, int enhancerId, int socketIndex,
        out GameMessage.Type gameMessageType) =>
        gameMessageType = GameMessage.Type.CannotEnhanceSocket; // not built yet

    /// <summary>Ask <see cref="EnhancerRemoval.CanRemove(IPlayerCharacterData)"/> first.</summary>
    /// <param name="returnEnhancer">Off: it is lost.</param>
    public static void RemoveEnhancerFromItem(
        IPlayerCharacterData character, ItemPlace place, int socketIndex, bool returnEnhancer,
        out GameMessage.Type gameMessageType) =>
        gameMessageType = GameMessage.Type.CannotRemoveEnhancer; // not built yet

    /// <summary>What becomes of so many units, with the enhancers in their sockets.</summary>
    public static List<ItemAmount> GetDismantleReturnItems(CharacterItem dismantlingItem, short amount) => []; // not built yet
}
