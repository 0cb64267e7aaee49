namespace Vantrel.Game.Character;

// Adding and removing inventory items. With a slot limit a list keeps empty records, so that other stacks keep their
// indexes; otherwise it holds only real stacks. The list overloads also serve storages, trades and trial copies.
// Nothing here checks permissions.
public static partial class CharacterDataExtension
{
    /// <summary>Adds or removes empty slots to match the slot limit.</summary>
    /// <param name="recacheStats">True when the slot limit may have changed too.</param>
    public static void FillEmptySlots(this ICharacterData character, bool recacheStats = false)
    {
        if (recacheStats)
            character.MarkToMakeCaches();
        character.NonEquipItems.FillEmptySlots(IsLimitSlot, character.GetCaches().LimitItemSlot);
    }

    /// <summary>Never removes an item: a list with more stacks than slots stays too long.</summary>
    public static void FillEmptySlots(this IList<CharacterItem> itemList, bool isLimitSlot, int slotLimit)
    {
        while (isLimitSlot && itemList.Count < slotLimit)
            itemList.Add(CharacterItem.CreateEmptySlot());
        for (int i = itemList.Count - 1; i >= 0 && (!isLimitSlot || itemList.Count > slotLimit); i--)
        {
            if (!itemList[i].HoldsAnything())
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

    /// <summary>Only the current weight is compared with the limit; the new items' weight isn't added.</summary>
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
            if (!item.HoldsAnything())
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
        // A copy of the list only for a second item: mostly there is but one, and bags can be large.
        List<CharacterItem>? trial = null;
        CharacterItem? added = null;
        foreach (var item in increasingItems)
        {
            if (item.IsEmptySlot())
                continue;
            for (int left = added?.amount ?? 0; left > 0; left -= added!.GetMaxStack())
            {
                var stack = added!.Clone();
                stack.amount = (short)Math.Min(left, added.GetMaxStack());
                (trial ??= [.. itemList]).AddOrSetItems(stack);
            }
            if ((trial ?? itemList).IncreasingItemsWillOverwhelming(
                item.dataId, item.amount, isLimitWeight, weightLimit, totalItemWeight, isLimitSlot, slotLimit))
                return true;
            added = item;
        }
        return false;
    }

    /// <summary>Unequipping needs free slots only: the weight is already counted.</summary>
    public static bool UnEquipItemWillOverwhelming(this ICharacterData character, int unEquipCount = 1)
    {
        var caches = character.GetCaches();
        return IsLimitSlot && caches.TotalItemSlot + unEquipCount > caches.LimitItemSlot;
    }

    /// <param name="onIncrease">Receives the data id, level and amount.</param>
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
    /// Tops up the stacks of the same item, then adds new stacks in the first empty slots and at the end. New stacks
    /// are copies of the incoming record with new ids. Check the capacity before, and call FillEmptySlots after.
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

    /// <summary>Removes the full amount or nothing, from the last stacks first.</summary>
    /// <param name="decreaseItems">The amounts removed, by each stack's index before the removal.</param>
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

    /// <returns>False if the stack is too small, or the amount is negative.</returns>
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

    /// <summary>Merges two stacks of one item up to the maximum stack size; otherwise swaps the two slots.</summary>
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

    /// <summary>Removes an amount from a slot and returns it as a copy of the record.</summary>
    /// <returns>False if the stack is too small.</returns>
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

    internal static bool HoldAnything(this IEnumerable<CharacterItem> items) =>
        items.Any(static item => item.HoldsAnything());

    /// <summary>
    /// Unlike IsEmptySlot also true for an item that the game data has lost, or a guest's pet that it has never had: nothing
    /// else may take its slot.
    /// </summary>
    internal static bool HoldsAnything(this CharacterItem item) => item.dataId != 0 && item.amount > 0;

    /// <summary>Copies the records with their ids, for trial changes.</summary>
    public static List<CharacterItem> Clone(this IList<CharacterItem> itemList) =>
        [.. itemList.Select(item => item.Clone())];

    private static bool IsLimitSlot => GameInstance.Singleton.IsLimitInventorySlot;

    private static IEnumerable<CharacterItem> NewItems(IEnumerable<ItemAmount>? amounts) =>
        from entry in amounts ?? []
        where entry is { item: not null, amount: > 0 }
        select CharacterItem.Create(entry.item!, 1, entry.amount);

    /// <summary>
    /// Goes from the last entry to the first, so that removing an emptied one doesn't shift the remaining indexes.
    /// </summary>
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
