namespace Vantrel.Game.Network;

// What each play mode must supply.
public abstract partial class BaseGameNetworkManager
{
    /// <summary>Chooses the id, and goes on with the form that takes one.</summary>
    public abstract void CreateParty(BasePlayerCharacterEntity player, bool shareExp, bool shareItem);

    /// <inheritdoc cref="CreateParty(BasePlayerCharacterEntity, bool, bool)"/>
    public abstract void CreateGuild(BasePlayerCharacterEntity player, string guildName);

    /// <summary>To a place on this map when the name is empty or its own.</summary>
    public abstract void WarpCharacter(
        BasePlayerCharacterEntity playerCharacter, string mapName, Vector3 position,
        bool overrideRotation, Vector3 rotation);

    /// <summary>To a copy of the map for the character's party.</summary>
    public abstract void WarpCharacterToInstance(
        BasePlayerCharacterEntity playerCharacter, string mapName, Vector3 position,
        bool overrideRotation, Vector3 rotation);

    public abstract bool IsInstanceMap();

    /// <summary>Whether the character would get there.</summary>
    public virtual bool CanReachMap(BasePlayerCharacterEntity playerCharacter, string mapName) => true;

    /// <summary>Opens the storage that the character's <c>CurrentStorageId</c> names.</summary>
    public abstract void OpenStorage(BasePlayerCharacterEntity playerCharacter);

    public abstract void CloseStorage(BasePlayerCharacterEntity playerCharacter);

    /// <param name="storageItemIndex">Outside the storage: into any free slot.</param>
    public abstract void MoveItemToStorage(
        IPlayerCharacterData playerCharacter, StorageId storageId,
        short inventoryIndex, short amount, short storageItemIndex);

    /// <param name="inventoryIndex">Outside the inventory: into any free slot.</param>
    public abstract void MoveItemFromStorage(
        IPlayerCharacterData playerCharacter, StorageId storageId,
        short storageItemIndex, short amount, short inventoryIndex);

    public abstract void SwapOrMergeStorageItem(
        IPlayerCharacterData playerCharacter, StorageId storageId, short fromIndex, short toIndex);

    /// <param name="callback">With whether there was room.</param>
    public abstract void IncreaseStorageItems(StorageId storageId, CharacterItem addingItem, Action<bool>? callback = null);

    /// <param name="callback">With whether there was enough, and what each slot gave.</param>
    public abstract void DecreaseStorageItems(
        StorageId storageId, int dataId, short amount, Action<bool, Dictionary<int, short>>? callback = null);

    /// <summary>Somebody looks into it.</summary>
    public abstract bool IsStorageEntityOpen(StorageEntity? storageEntity);

    public abstract List<CharacterItem> GetStorageEntityItems(StorageEntity? storageEntity);

    // Between the purse and the player's bank, or its guild's.

    public abstract void DepositGold(BasePlayerCharacterEntity playerCharacter, int amount);

    public abstract void WithdrawGold(BasePlayerCharacterEntity playerCharacter, int amount);

    public abstract void DepositGuildGold(BasePlayerCharacterEntity playerCharacter, int amount);

    public abstract void WithdrawGuildGold(BasePlayerCharacterEntity playerCharacter, int amount);

    public abstract void FindCharacters(BasePlayerCharacterEntity playerCharacter, string characterName);

    public abstract void AddFriend(BasePlayerCharacterEntity playerCharacter, string friendCharacterId);

    public abstract void RemoveFriend(BasePlayerCharacterEntity playerCharacter, string friendCharacterId);

    public abstract void GetFriends(BasePlayerCharacterEntity playerCharacter);
}
