namespace Vantrel.Game.Network;

// Player, guild and building storages, held in the host's memory and saved in its files. Callers check access before moving
// items.
public partial class LanRpgNetworkManager
{
    private readonly Dictionary<StorageId, List<CharacterItem>> storageItems = [];

    /// <summary>The object ids of the characters that have each storage open.</summary>
    private readonly Dictionary<StorageId, HashSet<uint>> usingStorageCharacters = [];

    public override void OpenStorage(BasePlayerCharacterEntity playerCharacter)
    {
        var storageId = playerCharacter.CurrentStorageId;
        if (!CanAccessStorage(playerCharacter, storageId))
        {
            playerCharacter.Notify(GameMessage.Type.CannotAccessStorage);
            return;
        }
        if (!usingStorageCharacters.TryGetValue(storageId, out var users))
            usingStorageCharacters.Add(storageId, users = []);
        users.Add(playerCharacter.ObjectId);
        Tidy(storageId);
        playerCharacter.StorageItems = [.. GetItems(storageId)];
    }

    public override void CloseStorage(BasePlayerCharacterEntity playerCharacter)
    {
        playerCharacter.StorageItems = [];
        var storageId = playerCharacter.CurrentStorageId;
        if (!usingStorageCharacters.TryGetValue(storageId, out var users))
            return;
        users.Remove(playerCharacter.ObjectId);
        if (users.Count > 0)
            return;
        usingStorageCharacters.Remove(storageId);
        // Players may open any number of storages, each with its own empty slots.
        if (!GetItems(storageId).HoldAnything())
            storageItems.Remove(storageId);
    }

    public override void MoveItemToStorage(
        IPlayerCharacterData playerCharacter, StorageId storageId, short inventoryIndex, short amount,
        short storageItemIndex)
    {
        var bag = playerCharacter.NonEquipItems;
        if (!HasSlot(bag, inventoryIndex))
            return;
        var moving = bag[inventoryIndex];
        if (!SwapUnlike(bag, inventoryIndex, storageId, storageItemIndex) && HasAmount(moving, amount))
        {
            if (AddItem(storageId, Part(moving, amount)))
                playerCharacter.DecreaseItemsByIndex(inventoryIndex, amount);
            else
                TellNoRoom(playerCharacter);
        }
        playerCharacter.FillEmptySlots();
        UpdateViewers(storageId);
    }

    public override void MoveItemFromStorage(
        IPlayerCharacterData playerCharacter, StorageId storageId, short storageItemIndex, short amount,
        short inventoryIndex)
    {
        var (bag, items) = (playerCharacter.NonEquipItems, GetItems(storageId));
        if (!HasSlot(items, storageItemIndex))
            return;
        var moving = items[storageItemIndex];
        if (!SwapUnlike(bag, inventoryIndex, storageId, storageItemIndex) && HasAmount(moving, amount))
        {
            if (!playerCharacter.IncreasingItemsWillOverwhelming(moving.dataId, amount)
                && playerCharacter.IncreaseItems(Part(moving, amount)))
            {
                takenOutItems.Add((storageId, Part(moving, amount), null));
                items.DecreaseItemsByIndex(storageItemIndex, amount, GetStorage(storageId).slotLimit > 0);
            }
            else
                TellNoRoom(playerCharacter);
        }
        playerCharacter.FillEmptySlots();
        UpdateViewers(storageId);
    }

    public override void SwapOrMergeStorageItem(
        IPlayerCharacterData playerCharacter, StorageId storageId, short fromIndex, short toIndex)
    {
        GetItems(storageId).SwapOrMergeItems(fromIndex, toIndex, GetStorage(storageId).slotLimit > 0);
        UpdateViewers(storageId);
    }

    public override void IncreaseStorageItems(StorageId storageId, CharacterItem addingItem, Action<bool>? callback = null)
    {
        if (addingItem.IsEmptySlot())
        {
            callback?.Invoke(false);
            return;
        }
        bool isAdded = AddItem(storageId, addingItem);
        callback?.Invoke(isAdded);
        UpdateViewers(storageId);
    }

    public override void DecreaseStorageItems(
        StorageId storageId, int dataId, short amount, Action<bool, Dictionary<int, short>>? callback = null)
    {
        bool isTaken = GetItems(storageId).DecreaseItems(
            dataId, amount, GetStorage(storageId).slotLimit > 0, out var decreaseItems);
        callback?.Invoke(isTaken, decreaseItems);
        UpdateViewers(storageId);
    }

    public override bool IsStorageEntityOpen(StorageEntity? storageEntity) =>
        storageEntity != null && usingStorageCharacters.TryGetValue(IdOf(storageEntity), out var users) && users.Count > 0;

    public override List<CharacterItem> GetStorageEntityItems(StorageEntity? storageEntity) =>
        storageEntity == null ? [] : GetItems(IdOf(storageEntity));

    public override bool IsStorageEntityFilled(StorageEntity storageEntity) =>
        storageItems.TryGetValue(IdOf(storageEntity), out var items) && items.HoldAnything();

    /// <summary>Nobody could get at its storage any more.</summary>
    public override void DestroyBuildingEntity(string id)
    {
        TryGetBuildingEntity<StorageEntity>(id, out var storage);
        base.DestroyBuildingEntity(id);
        storageItems.Remove(new StorageId(StorageType.Building, id));
        if (storage != null)
            KeepInFiles(storage);
    }

    public override void DepositGold(BasePlayerCharacterEntity playerCharacter, int amount)
    {
        if (!CanPay(playerCharacter, playerCharacter.Gold, amount, GameMessage.Type.NotEnoughGoldToDeposit))
            return;
        amount = GetFittingGold(amount, playerCharacter.UserGold);
        playerCharacter.Gold -= amount;
        playerCharacter.UserGold += amount;
    }

    public override void WithdrawGold(BasePlayerCharacterEntity playerCharacter, int amount)
    {
        if (!CanPay(playerCharacter, playerCharacter.UserGold, amount, GameMessage.Type.NotEnoughGoldToWithdraw))
            return;
        amount = GetFittingGold(amount, playerCharacter.Gold);
        playerCharacter.UserGold -= amount;
        playerCharacter.Gold += amount;
    }

    public override void DepositGuildGold(BasePlayerCharacterEntity playerCharacter, int amount)
    {
        if (FindGuild(playerCharacter) is not { } guild
            || !CanPay(playerCharacter, playerCharacter.Gold, amount, GameMessage.Type.NotEnoughGoldToDeposit))
            return;
        amount = GetFittingGold(amount, guild.gold);
        playerCharacter.Gold -= amount;
        guild.gold += amount;
        Guilds.Send(guild, UpdateGuildMessage.UpdateType.SetGold);
    }

    public override void WithdrawGuildGold(BasePlayerCharacterEntity playerCharacter, int amount)
    {
        if (FindGuild(playerCharacter) is not { } guild
            || !CanPay(playerCharacter, guild.gold, amount, GameMessage.Type.NotEnoughGoldToWithdraw))
            return;
        amount = GetFittingGold(amount, playerCharacter.Gold);
        guild.gold -= amount;
        playerCharacter.Gold += amount;
        Guilds.Send(guild, UpdateGuildMessage.UpdateType.SetGold);
    }

    /// <summary>In 64 bits: a guest's record may hold negative gold.</summary>
    private static int GetFittingGold(int amount, int held) => (int)Math.Min(amount, (long)int.MaxValue - held);

    private static StorageId IdOf(StorageEntity building) => new(StorageType.Building, building.Id);

    private static bool HasSlot(IList<CharacterItem> items, int index) => index >= 0 && index < items.Count;

    private static bool HasAmount(CharacterItem item, short amount) => amount > 0 && item.amount >= amount;

    private static CharacterItem Part(CharacterItem item, short amount)
    {
        var part = item.Clone(generateNewId: true);
        part.amount = amount;
        return part;
    }

    /// <summary>
    /// Swaps the whole slots when they hold different items, or one is empty. A stack above its maximum leaves the storage
    /// only in parts: its taker must have room for the stacks that it makes.
    /// </summary>
    private bool SwapUnlike(IList<CharacterItem> bag, short inventoryIndex, StorageId storageId, short storageItemIndex)
    {
        var items = GetItems(storageId);
        if (!HasSlot(bag, inventoryIndex) || !HasSlot(items, storageItemIndex)
            || bag[inventoryIndex].dataId == items[storageItemIndex].dataId
            || !items[storageItemIndex].IsEmptySlot()
            && items[storageItemIndex].amount > items[storageItemIndex].GetMaxStack())
            return false;
        if (!items[storageItemIndex].IsEmptySlot())
            takenOutItems.Add((storageId, items[storageItemIndex].Clone(generateNewId: true), null));
        (bag[inventoryIndex], items[storageItemIndex]) = (items[storageItemIndex], bag[inventoryIndex]);
        return true;
    }

    /// <summary>In the bag or in the storage. A record that isn't in the game has nobody to be told.</summary>
    private void TellNoRoom(IPlayerCharacterData playerCharacter)
    {
        if (playerCharacter is BasePlayerCharacterEntity player)
            player.Notify(GameMessage.Type.CannotCarryAnymore);
    }

    private List<CharacterItem> GetItems(StorageId storageId)
    {
        if (!storageItems.TryGetValue(storageId, out var items))
            storageItems.Add(storageId, items = []);
        return items;
    }

    /// <summary>All of it or nothing.</summary>
    private bool AddItem(StorageId storageId, CharacterItem item)
    {
        var (items, limits) = (GetItems(storageId), GetStorage(storageId));
        return !items.IncreasingItemsWillOverwhelming(
            item.dataId, item.amount, limits.weightLimit > 0, limits.weightLimit, items.GetTotalItemWeight(),
            limits.slotLimit > 0, limits.slotLimit) && items.IncreaseItems(item);
    }

    private void Tidy(StorageId storageId)
    {
        short slotLimit = GetStorage(storageId).slotLimit;
        GetItems(storageId).FillEmptySlots(slotLimit > 0, slotLimit);
    }

    /// <summary>Sends the storage's items to all characters that have it open.</summary>
    private void UpdateViewers(StorageId storageId)
    {
        Tidy(storageId);
        if (!usingStorageCharacters.TryGetValue(storageId, out var users))
            return;
        foreach (uint objectId in users)
        {
            if (this.TryGetEntityByObjectId<BasePlayerCharacterEntity>(objectId, out var user))
                user.StorageItems = [.. GetItems(storageId)];
        }
    }

    /// <summary>An amount below 1 is refused silently: only a modified client sends it.</summary>
    private bool CanPay(BasePlayerCharacterEntity playerCharacter, int gold, int amount, GameMessage.Type refusal)
    {
        if (amount > gold)
            playerCharacter.Notify(refusal);
        return amount > 0 && amount <= gold;
    }

    private GuildData? FindGuild(BasePlayerCharacterEntity playerCharacter)
    {
        if (TryGetGuild(playerCharacter.GuildId, out var guild))
            return guild;
        playerCharacter.Notify(GameMessage.Type.NotJoinedGuild);
        return null;
    }
}
