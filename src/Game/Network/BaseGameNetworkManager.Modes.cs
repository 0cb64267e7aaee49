namespace Vantrel.Game.Network;

// What each play mode must supply.
public abstract partial class BaseGameNetworkManager
{
    /// <summary>Chooses the id and calls the overload that takes one.</summary>
    public abstract void CreateParty(BasePlayerCharacterEntity player, bool shareExp, bool shareItem);

    /// <inheritdoc cref="CreateParty(BasePlayerCharacterEntity, bool, bool)"/>
    public abstract void CreateGuild(BasePlayerCharacterEntity player, string guildName);

    /// <summary>Stays on the current map when the name is empty or that map's.</summary>
    public abstract void WarpCharacter(
        BasePlayerCharacterEntity playerCharacter, string mapName, Vector3 position,
        bool overrideRotation, Vector3 rotation);

    /// <summary>Warps to an instance of the map for the character's party.</summary>
    public abstract void WarpCharacterToInstance(
        BasePlayerCharacterEntity playerCharacter, string mapName, Vector3 position,
        bool overrideRotation, Vector3 rotation);

    public abstract bool IsInstanceMap();

    /// <summary>Opens the storage that the character's <c>CurrentStorageId</c> names.</summary>
    public abstract void OpenStorage(BasePlayerCharacterEntity playerCharacter);

    public abstract void CloseStorage(BasePlayerCharacterEntity playerCharacter);

    /// <param name="storageItemIndex">Out of range: any free slot.</param>
    public abstract void MoveItemToStorage(
        IPlayerCharacterData playerCharacter, StorageId storageId,
        short inventoryIndex, short amount, short storageItemIndex);

    /// <param name="inventoryIndex">Out of range: any free slot.</param>
    public abstract void MoveItemFromStorage(
        IPlayerCharacterData playerCharacter, StorageId storageId,
        short storageItemIndex, short amount, short inventoryIndex);

    public abstract void SwapOrMergeStorageItem(
        IPlayerCharacterData playerCharacter, StorageId storageId, short fromIndex, short toIndex);

    /// <param name="callback">Receives whether the items fitted.</param>
    public abstract void IncreaseStorageItems(StorageId storageId, CharacterItem addingItem, Action<bool>? callback = null);

    /// <param name="callback">Receives whether there were enough, and the amount taken from each slot.</param>
    public abstract void DecreaseStorageItems(
        StorageId storageId, int dataId, short amount, Action<bool, Dictionary<int, short>>? callback = null);

    /// <summary>Whether any player has the storage open.</summary>
    public abstract bool IsStorageEntityOpen(StorageEntity? storageEntity);

    /// <summary>The list itself, which may be changed. It is made when there is none.</summary>
    public abstract List<CharacterItem> GetStorageEntityItems(StorageEntity? storageEntity);

    /// <summary>Whether the box holds anything.</summary>
    public virtual bool IsStorageEntityFilled(StorageEntity storageEntity) =>
        GetStorageEntityItems(storageEntity).HoldAnything();

    // Transfers between the character's gold and the player's or the guild's bank.

    public abstract void DepositGold(BasePlayerCharacterEntity playerCharacter, int amount);

    public abstract void WithdrawGold(BasePlayerCharacterEntity playerCharacter, int amount);

    public abstract void DepositGuildGold(BasePlayerCharacterEntity playerCharacter, int amount);

    public abstract void WithdrawGuildGold(BasePlayerCharacterEntity playerCharacter, int amount);

    public abstract void FindCharacters(BasePlayerCharacterEntity playerCharacter, string characterName);

    public abstract void AddFriend(BasePlayerCharacterEntity playerCharacter, string friendCharacterId);

    public abstract void RemoveFriend(BasePlayerCharacterEntity playerCharacter, string friendCharacterId);

    public abstract void GetFriends(BasePlayerCharacterEntity playerCharacter);
}
