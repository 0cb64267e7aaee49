namespace Vantrel.Game.Network;

// What each mode of play does in its own way. Where it doesn't, nothing happens.
public abstract partial class BaseGameNetworkManager
{
    /// <summary>To a place on this map when the name is empty or its own.</summary>
    public virtual void WarpCharacter(
        BasePlayerCharacterEntity playerCharacter, string mapName, Vector3 position,
        bool overrideRotation, Vector3 rotation) { }

    /// <summary>To a copy of the map for the character's party.</summary>
    public virtual void WarpCharacterToInstance(
        BasePlayerCharacterEntity playerCharacter, string mapName, Vector3 position,
        bool overrideRotation, Vector3 rotation) { }

    public virtual bool IsInstanceMap() => false;

    /// <summary>Whether the character would get there.</summary>
    public virtual bool CanReachMap(BasePlayerCharacterEntity playerCharacter, string mapName) => true;

    /// <summary>Opens the storage that the character's <c>CurrentStorageId</c> names.</summary>
    public virtual void OpenStorage(BasePlayerCharacterEntity playerCharacter) { }

    public virtual void CloseStorage(BasePlayerCharacterEntity playerCharacter) { }

    /// <param name="storageItemIndex">Outside the storage: into any free slot.</param>
    public virtual void MoveItemToStorage(
        IPlayerCharacterData playerCharacter, StorageId storageId,
        short inventoryIndex, short amount, short storageItemIndex) { }

    /// <param name="inventoryIndex">Outside the inventory: into any free slot.</param>
    public virtual void MoveItemFromStorage(
        IPlayerCharacterData playerCharacter, StorageId storageId,
        short storageItemIndex, short amount, short inventoryIndex) { }

    public virtual void SwapOrMergeStorageItem(
        IPlayerCharacterData playerCharacter, StorageId storageId, short fromIndex, short toIndex) { }

    /// <param name="callback">With whether there was room.</param>
    public virtual void IncreaseStorageItems(StorageId storageId, CharacterItem addingItem, Action<bool>? callback = null) { }

    /// <param name="callback">With whether there was enough, and what each slot gave.</param>
    public virtual void DecreaseStorageItems(
        StorageId storageId, int dataId, short amount, Action<bool, Dictionary<int, short>>? callback = null) { }

    /// <summary>Somebody looks into it.</summary>
    public virtual bool IsStorageEntityOpen(StorageEntity? storageEntity) => false;

    public virtual List<CharacterItem> GetStorageEntityItems(StorageEntity? storageEntity) => [];

    // Between the purse and the player's bank, or its guild's.

    public virtual void DepositGold(BasePlayerCharacterEntity playerCharacter, int amount) { }

    public virtual void WithdrawGold(BasePlayerCharacterEntity playerCharacter, int amount) { }

    public virtual void DepositGuildGold(BasePlayerCharacterEntity playerCharacter, int amount) { }

    public virtual void WithdrawGuildGold(BasePlayerCharacterEntity playerCharacter, int amount) { }

    public virtual void FindCharacters(BasePlayerCharacterEntity playerCharacter, string characterName) { }

    public virtual void AddFriend(BasePlayerCharacterEntity playerCharacter, string friendCharacterId) { }

    public virtual void RemoveFriend(BasePlayerCharacterEntity playerCharacter, string friendCharacterId) { }

    public virtual void GetFriends(BasePlayerCharacterEntity playerCharacter) { }
}
