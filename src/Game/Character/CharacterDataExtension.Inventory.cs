namespace Vantrel.Game.Character;

// Putting things into a bag and taking them out. A list in a game with limited slots keeps empty records, so that other
// stacks stay where they are; else it holds real stacks only. The forms that take a list also serve storages, trades and
// copies on which something is tried out. Nothing here asks whether somebody may do it.
public static partial class CharacterDataExtension
{
    /// <summary>Brings the empty slots in line with the game's rules.</summary>
    /// <param name="recacheStats">When the number of slots may have changed too.</param>
    public static void FillEmptySlots(this ICharacterData character, bool recacheStats = false)
    {
        if (recacheStats)
            character.MarkToMakeCaches();
        character.NonEquipItems.FillEmptySlots(IsLimitSlot, character.GetCaches().LimitItemSlot);
    }

    /// <summary>Never removes a thing: a list with more stacks than slots stays too long.</summary>
    public static void FillEmptySlots(this IList<CharacterItem> itemList, bool isLimitSlot, int slotLimit)
    {
        while (isLimitSlot && itemList.Count < slotLimit)
            itemList.Add(CharacterItem.CreateEmptySlot());
        for (int i = itemList.Count - 1; i >= 0 && (!isLimitSlot || itemList.Count > slotLimit); i--)
        {
            if (itemList[i].IsEmptySlot())
                itemList.RemoveAt(i);
        }
    }

    public static bool IncreasingItemsWillOverwhelming(this ICharacterData character, int dataId, int amount)
    {
        var caches = character.GetCaches();
        return character.NonEquipItems.IncreasingItemsWillOverwhelming(
            dataId, amount, true, caches.LimitItemWeight, caches.TotalItemWeight, IsLimitSlot, caches.LimitItemSlot);
    }

    public static bool IncreasingItemsWillOverwhelming(
        this ICharacterData character, IEnumerable<ItemAmount>? increasingItems) =>
        character.IncreasingItemsWillOverwhelming(NewItems(increasingItems));

    public static bool IncreasingItemsWillOverwhelming(
        this ICharacterData character, IEnumerable<CharacterItem>? increasingItems)
    {
        var caches = character.GetCaches();
        return character.NonEquipItems.IncreasingItemsWillOverwhelming(
            increasingItems, true, caches.LimitItemWeight, caches.TotalItemWeight, IsLimitSlot, caches.LimitItemSlot);
    }

    /// <summary>
    /// Whoever isn't over the weight limit yet may take anything, however heavy: the new weight isn't added.
    /// </summary>
    public static bool IncreasingItemsWillOverwhelming(
        this IList<CharacterItem> itemList,
        int dataId,
        int amount,
        bool isLimitWeight,
        float weightLimit,
        float totalItemWeight,
        bool isLimitSlot,
        int slotLimit)
    {
        if (amount < 1 || !GameInstance.Items.TryGetValue(dataId, out var definition))
            return false;
        if (isLimitWeight && totalItemWeight > weightLimit)
            return true;
        // Without any limit a list could grow beyond what can be sent and saved.
        if (!isLimitSlot)
            slotLimit = RecordCheck.MOST_STACKS;
        long room = (long)definition.MaxStack * Math.Max(0, slotLimit - itemList.Count);
        for (int i = 0; i < itemList.Count && room < amount; i++)
        {
            var item = itemList[i];
            if (item.IsEmptySlot())
                room += definition.MaxStack;
            else if (item.dataId == dataId)
                room += Math.Max(0, definition.MaxStack - item.amount);
        }
        return room < amount;
    }

    public static bool IncreasingItemsWillOverwhelming(
        this IList<CharacterItem>? itemList,
        IEnumerable<ItemAmount>? increasingItems,
        bool isLimitWeight,
        float weightLimit,
        float totalItemWeight,
        bool isLimitSlot,
        int slotLimit) =>
        itemList.IncreasingItemsWillOverwhelming(
            NewItems(increasingItems), isLimitWeight, weightLimit, totalItemWeight, isLimitSlot, slotLimit);

    /// <summary>
    /// Stricter than the adding itself: each entry is given slots of its own, even where it would join a stack.
    /// </summary>
    public static bool IncreasingItemsWillOverwhelming(
        this IList<CharacterItem>? itemList,
        IEnumerable<CharacterItem>? increasingItems,
        bool isLimitWeight,
        float weightLimit,
        float totalItemWeight,
        bool isLimitSlot,
        int slotLimit)
    {
        if (itemList == null || increasingItems == null)
            return false;
        List<CharacterItem> trial = [.. itemList];
        foreach (var item in increasingItems)
        {
            if (item.IsEmptySlot())
                continue;
            if (trial.IncreasingItemsWillOverwhelming(
                item.dataId, item.amount, isLimitWeight, weightLimit, totalItemWeight, isLimitSlot, slotLimit))
                return true;
            for (int left = item.amount; left > 0; left -= item.GetMaxStack())
            {
                var stack = item.Clone();
                stack.amount = (short)Math.Min(left, item.GetMaxStack());
                trial.AddOrSetItems(stack);
            }
        }
        return false;
    }

    /// <summary>For what is taken off: it needs slots, but the weight was there before.</summary>
    public static bool UnEquipItemWillOverwhelming(this ICharacterData character, int unEquipCount = 1)
    {
        var caches = character.GetCaches();
        return IsLimitSlot && caches.TotalItemSlot + unEquipCount > caches.LimitItemSlot;
    }

    /// <param name="onIncrease">Told the data id, level and amount.</param>
    public static bool IncreaseItems(
        this ICharacterData character, CharacterItem increasingItem, Action<int, short, short>? onIncrease = null)
    {
        if (!character.NonEquipItems.IncreaseItems(increasingItem))
            return false;
        onIncrease?.Invoke(increasingItem.dataId, increasingItem.level, increasingItem.amount);
        return true;
    }

    public static void IncreaseItems(
        this ICharacterData character,
        IEnumerable<ItemAmount>? increasingItems,
        Action<int, short, short>? onIncrease = null) =>
        character.NonEquipItems.IncreaseItems(increasingItems, onIncrease);

    public static void IncreaseItems(
        this ICharacterData character,
        IEnumerable<CharacterItem>? increasingItems,
        Action<int, short, short>? onIncrease = null) =>
        character.NonEquipItems.IncreaseItems(increasingItems, onIncrease);

    public static void IncreaseItems(
        this IList<CharacterItem> itemList,
        IEnumerable<ItemAmount>? increasingItems,
        Action<int, short, short>? onIncrease = null) =>
        itemList.IncreaseItems(NewItems(increasingItems), onIncrease);

    public static void IncreaseItems(
        this IList<CharacterItem> itemList,
        IEnumerable<CharacterItem>? increasingItems,
        Action<int, short, short>? onIncrease = null)
    {
        foreach (var item in increasingItems ?? [])
        {
            if (itemList.IncreaseItems(item))
                onIncrease?.Invoke(item.dataId, item.level, item.amount);
        }
    }

    /// <summary>
    /// Fills up the stacks of the same item, then begins new ones in the first empty slots and at the end. These are copies
    /// of the incoming record with ids of their own. Ask before whether there is room, and fill the empty slots after.
    /// </summary>
    /// <returns>False for an empty record.</returns>
    public static bool IncreaseItems(this IList<CharacterItem> itemList, CharacterItem increasingItem)
    {
        if (increasingItem.IsEmptySlot())
            return false;
        short maxStack = increasingItem.GetMaxStack();
        short left = increasingItem.amount;
        for (int i = 0; i < itemList.Count && left > 0; i++)
        {
            var item = itemList[i];
            if (item.dataId != increasingItem.dataId || item.amount >= maxStack || item.IsEmptySlot())
                continue;
            short joining = Math.Min(left, (short)(maxStack - item.amount));
            item.amount += joining;
            left -= joining;
            itemList[i] = item;
        }
        while (left > 0)
        {
            var stack = increasingItem.Clone(true);
            stack.amount = Math.Min(left, maxStack);
            left -= stack.amount;
            itemList.AddOrSetItems(stack);
        }
        return true;
    }

    public static void AddOrSetNonEquipItems(this ICharacterData character, CharacterItem characterItem) =>
        character.NonEquipItems.AddOrSetItems(characterItem, out _);

    public static void AddOrSetNonEquipItems(this ICharacterData character, CharacterItem characterItem, out int index) =>
        character.NonEquipItems.AddOrSetItems(characterItem, out index);

    public static void AddOrSetItems(this IList<CharacterItem> itemList, CharacterItem characterItem) =>
        itemList.AddOrSetItems(characterItem, out _);

    /// <summary>Puts in the record itself, without stacking.</summary>
    public static void AddOrSetItems(this IList<CharacterItem> itemList, CharacterItem characterItem, out int index)
    {
        index = itemList.IndexOfEmptyItemSlot();
        if (index >= 0)
        {
            itemList[index] = characterItem;
            return;
        }
        index = itemList.Count;
        itemList.Add(characterItem);
    }

    public static bool DecreaseItems(this ICharacterData character, int dataId, int amount, bool isLimitInventorySlot) =>
        character.DecreaseItems(dataId, amount, isLimitInventorySlot, out _);

    public static bool DecreaseItems(
        this ICharacterData character,
        int dataId,
        int amount,
        bool isLimitInventorySlot,
        out Dictionary<int, short> decreaseItems) =>
        character.NonEquipItems.DecreaseItems(dataId, amount, isLimitInventorySlot, out decreaseItems);

    /// <summary>All of it or nothing, from the last stacks first.</summary>
    /// <param name="decreaseItems">What was taken by index, as the indexes were before.</param>
    public static bool DecreaseItems(
        this IList<CharacterItem> itemList,
        int dataId,
        int amount,
        bool isLimitInventorySlot,
        out Dictionary<int, short> decreaseItems)
    {
        var taken = itemList.Take(amount, isLimitInventorySlot, item => item.dataId == dataId);
        decreaseItems = taken?.ToDictionary(entry => entry.Index, entry => entry.Amount) ?? [];
        return taken != null;
    }

    public static bool DecreaseAmmos(this ICharacterData character, AmmoType? ammoType, int amount) =>
        character.DecreaseAmmos(ammoType, amount, out _);

    /// <param name="decreaseItems">The records taken from, which may have left the bag.</param>
    public static bool DecreaseAmmos(
        this ICharacterData character, AmmoType? ammoType, int amount, out Dictionary<CharacterItem, short> decreaseItems)
    {
        var taken = character.NonEquipItems.Take(amount, IsLimitSlot, item => item.IsAmmoOf(ammoType));
        decreaseItems = taken?.ToDictionary(entry => entry.Item, entry => entry.Amount) ?? [];
        return taken != null;
    }

    public static bool DecreaseItemsByIndex(this ICharacterData character, int index, int amount) =>
        character.NonEquipItems.DecreaseItemsByIndex(index, amount, IsLimitSlot);

    /// <returns>False when there isn't as much; a negative amount would add.</returns>
    public static bool DecreaseItemsByIndex(
        this IList<CharacterItem> itemList, int index, int amount, bool isLimitInventorySlot)
    {
        if (index < 0 || index >= itemList.Count || amount < 0)
            return false;
        var item = itemList[index];
        if (item.IsEmptySlot() || item.amount < amount)
            return false;
        if (item.amount > amount)
        {
            item.amount -= (short)amount;
            itemList[index] = item;
        }
        else if (isLimitInventorySlot)
        {
            itemList[index] = CharacterItem.Empty;
        }
        else
        {
            itemList.RemoveAt(index);
        }
        return true;
    }

    /// <summary>Joins two stacks of one item, as far as a stack may grow. Anything else changes places.</summary>
    public static void SwapOrMergeItems(this IList<CharacterItem> itemList, int fromIndex, int toIndex, bool isLimitSlot)
    {
        if (fromIndex < 0 || fromIndex >= itemList.Count || toIndex < 0 || toIndex >= itemList.Count || fromIndex == toIndex)
            return;
        var (from, to) = (itemList[fromIndex], itemList[toIndex]);
        int joining = from.dataId == to.dataId && !from.IsFull() ? Math.Min(from.amount, to.GetMaxStack() - to.amount) : 0;
        if (joining <= 0)
        {
            (itemList[fromIndex], itemList[toIndex]) = (to, from);
            return;
        }
        to.amount += (short)joining;
        itemList[toIndex] = to;
        itemList.DecreaseItemsByIndex(fromIndex, joining, isLimitSlot);
    }

    /// <summary>Takes so many out of a slot, to put them elsewhere.</summary>
    /// <returns>False when there aren't as many.</returns>
    public static bool TryTakeItems(this ICharacterData character, int index, short amount, out CharacterItem taken)
    {
        taken = CharacterItem.Empty;
        if (amount < 1 || index < 0 || index >= character.NonEquipItems.Count)
            return false;
        var part = character.NonEquipItems[index].Clone();
        if (!character.DecreaseItemsByIndex(index, amount))
            return false;
        part.amount = amount;
        taken = part;
        return true;
    }

    /// <summary>Copies that keep their ids, to try something out on.</summary>
    public static List<CharacterItem> Clone(this IList<CharacterItem> itemList) => [.. itemList.Select(item => item.Clone())];

    private static bool IsLimitSlot => GameInstance.Singleton.IsLimitInventorySlot;

    private static IEnumerable<CharacterItem> NewItems(IEnumerable<ItemAmount>? amounts) =>
        from entry in amounts ?? []
        where entry is { item: not null, amount: > 0 }
        select CharacterItem.Create(entry.item!, 1, entry.amount);

    /// <summary>From the last entry to the first, so that emptied ones may go without moving those still to come.</summary>
    internal static List<(int Index, CharacterItem Item, short Amount)>? Take(
        this IList<CharacterItem> itemList, int amount, bool isLimitSlot, Predicate<CharacterItem> isWanted)
    {
        var plan = new List<(int Index, CharacterItem Item, short Amount)>();
        for (int i = itemList.Count - 1; i >= 0 && amount > 0; i--)
        {
            var item = itemList[i];
            if (item.IsEmptySlot() || !isWanted(item))
                continue;
            short taken = (short)Math.Min(item.amount, amount);
            amount -= taken;
            plan.Add((i, item, taken));
        }
        if (amount > 0)
            return null;
        foreach (var (index, _, taken) in plan)
            itemList.DecreaseItemsByIndex(index, taken, isLimitSlot);
        return plan;
    }
}
