namespace Vantrel.Game.Core;

/// <summary>
/// Refining, repairing, socketing and dismantling, with or without an NPC. Runs on the server; a refusal changes nothing
/// and returns the reason as a game message.
/// </summary>
public static class ItemServices
{
    private static bool IsLimitSlot => GameInstance.Singleton.IsLimitInventorySlot;

    private static BaseGameplayRule GameplayRule => GameInstance.Singleton.GameplayRule;

    /// <summary>Tries to raise an item by a level. A failure costs the same; the message gives the outcome.</summary>
    public static void RefineItem(IPlayerCharacterData character, ItemPlace place, out GameMessage.Type gameMessageType)
    {
        gameMessageType = GameMessage.Type.CannotRefine;
        if (!place.TryRead(character, out var item) || item.IsEmptySlot()
            || !item.GetItem()!.CanRefine(character, item.level, out gameMessageType, item))
            return;
        var step = item.GetItem()!.ItemRefine!.levels[item.level - 1];
        bool isSuccess = World.Current.Random.Value <= step.successRate;
        gameMessageType = isSuccess ? GameMessage.Type.RefineSuccess : GameMessage.Type.RefineFail;
        if (!isSuccess && step.refineFailDestroyItem)
        {
            place.Clear(character);
        }
        else
        {
            item.level = (short)Math.Max(1, item.level + (isSuccess ? 1 : -step.refineFailDecreaseLevels));
            place.Write(character, item);
        }

        // Last, since taking materials may move the item within the bag.
        character.TakeMaterials(step.CacheRequireItems, item);
        GameplayRule.DecreaseCurrenciesWhenRefineItem(character, step);
    }

    public static void RepairItem(IPlayerCharacterData character, ItemPlace place, out GameMessage.Type gameMessageType)
    {
        gameMessageType = GameMessage.Type.CannotRepair;
        if (!place.TryRead(character, out var item) || item.IsEmptySlot()
            || !item.GetItem()!.CanRepair(
                character, item.durability, out float maxDurability, out var repairPrice, out gameMessageType))
            return;
        gameMessageType = GameMessage.Type.RepairSuccess;
        item.durability = maxDurability;
        place.Write(character, item);
        GameplayRule.DecreaseCurrenciesWhenRepairItem(character, repairPrice);
    }

    /// <param name="socketIndex">Below 0: the first empty one.</param>
    public static void EnhanceSocketItem(
        IPlayerCharacterData character, ItemPlace place, int enhancerId, int socketIndex,
        out GameMessage.Type gameMessageType)
    {
        gameMessageType = GameMessage.Type.CannotEnhanceSocket;
        if (!place.TryRead(character, out var item) || item.GetEquipmentItem() == null)
            return;
        gameMessageType = GameMessage.Type.NoEmptySocket;
        int maxSocket = GameplayRule.GetItemMaxSocket(character, item);
        if (maxSocket == 0)
            return;
        while (item.Sockets.Count < maxSocket)
            item.Sockets.Add(0);
        int index = socketIndex < 0 ? item.Sockets.IndexOf(0) : socketIndex;
        if (index < 0)
            return;
        if (index >= item.Sockets.Count || item.Sockets[index] != 0)
            gameMessageType = GameMessage.Type.SocketNotEmpty;
        else if (!GameInstance.Items.GetValueOrDefault(enhancerId).IsSocketEnhancer())
            gameMessageType = GameMessage.Type.CannotEnhanceSocket;
        else if (!character.HasOneInNonEquipItems(enhancerId))
            gameMessageType = GameMessage.Type.NotEnoughSocketEnchaner;
        else
            gameMessageType = GameMessage.Type.None;
        if (gameMessageType != GameMessage.Type.None)
            return;
        item.Sockets[index] = enhancerId;

        // Before the enhancer is taken, since that may move the item within the bag.
        place.Write(character, item);
        character.DecreaseItems(enhancerId, 1, IsLimitSlot);
        character.FillEmptySlots();
    }

    /// <summary>Ask <see cref="EnhancerRemoval.CanRemove(IPlayerCharacterData)"/> first.</summary>
    /// <param name="returnEnhancer">When false, the enhancer is destroyed.</param>
    public static void RemoveEnhancerFromItem(
        IPlayerCharacterData character, ItemPlace place, int socketIndex, bool returnEnhancer,
        out GameMessage.Type gameMessageType)
    {
        gameMessageType = GameMessage.Type.CannotRemoveEnhancer;
        if (!place.TryRead(character, out var item) || item.IsEmpty()
            || socketIndex < 0 || socketIndex >= item.Sockets.Count)
            return;
        int enhancerId = item.Sockets[socketIndex];
        gameMessageType = GameMessage.Type.None;
        if (enhancerId == 0)
            gameMessageType = GameMessage.Type.NoEnhancer;
        else if (returnEnhancer && character.IncreasingItemsWillOverwhelming(enhancerId, 1))
            gameMessageType = GameMessage.Type.CannotCarryAnymore;
        if (gameMessageType != GameMessage.Type.None)
            return;
        item.Sockets[socketIndex] = 0;
        place.Write(character, item);
        if (returnEnhancer)
        {
            character.IncreaseItems(CharacterItem.Create(enhancerId));
            character.FillEmptySlots();
        }
        GameplayRule.DecreaseCurrenciesWhenRemoveEnhancer(character, GameInstance.Singleton.enhancerRemoval);
    }

    /// <summary>The items that dismantling this amount returns, including socketed enhancers.</summary>
    /// <param name="amount">Below 0 or too many: all of them.</param>
    public static List<ItemAmount> GetDismantleReturnItems(CharacterItem dismantlingItem, short amount)
    {
        var returned = new List<ItemAmount>();
        if (amount == 0 || dismantlingItem.IsEmptySlot())
            return returned;
        if (amount < 0 || amount > dismantlingItem.amount)
            amount = dismantlingItem.amount;
        foreach (var entry in dismantlingItem.GetItem()!.DismantleReturnItems)
        {
            for (int left = entry.amount * amount; left > 0; left -= short.MaxValue)
                returned.Add(entry with { amount = (short)Math.Min(left, short.MaxValue) });
        }
        foreach (int enhancerId in dismantlingItem.Sockets)
        {
            if (GameInstance.Items.TryGetValue(enhancerId, out var enhancer))
                returned.Add(new ItemAmount { item = enhancer, amount = 1 });
        }
        return returned;
    }

    /// <param name="except">An item that is being worked on.</param>
    internal static bool HasMaterials(
        this ICharacterData character, Dictionary<BaseItem, short> materials, CharacterItem? except = null)
    {
        foreach (var (material, amount) in materials)
        {
            int count = character.CountNonEquipItems(material.DataId);
            if (except?.dataId == material.DataId && character.NonEquipItems.Contains(except))
                count -= except.amount;
            if (count < amount)
                return false;
        }
        return true;
    }

    internal static void TakeMaterials(
        this ICharacterData character, Dictionary<BaseItem, short> materials, CharacterItem? except = null)
    {
        foreach (var (material, amount) in materials)
            character.NonEquipItems.Take(amount, IsLimitSlot, item => item.dataId == material.DataId && item != except);
        character.FillEmptySlots();
    }
}
