using System.Globalization;

namespace Vantrel.Game.Player;

// Storage access, one storage at a time.
public abstract partial class BasePlayerCharacterEntity
{
    /// <param name="password">Counts only where the box is locked.</param>
    public bool CallServerOpenStorage(uint objectId, string password) => Call(ServerOpenStorage, objectId, password);

    public bool CallServerCloseStorage() => Call(ServerCloseStorage);

    // Between the bag and the open storage. A target outside the storage means any free slot.

    public bool CallServerMoveItemToStorage(short inventoryIndex, short amount, short storageIndex) =>
        MayNameIndex() && Call(ServerMoveItemToStorage, inventoryIndex, amount, storageIndex);

    public bool CallServerMoveItemFromStorage(short storageIndex, short amount, short inventoryIndex) =>
        MayNameIndex() && Call(ServerMoveItemFromStorage, storageIndex, amount, inventoryIndex);

    public bool CallServerSwapOrMergeStorageItem(short fromIndex, short toIndex) =>
        MayNameIndex() && Call(ServerSwapOrMergeStorageItem, fromIndex, toIndex);

    /// <summary>On the server.</summary>
    /// <param name="targetEntity">The building, for a building's storage.</param>
    public void OpenStorage(StorageType storageType, BaseGameEntity? targetEntity)
    {
        string? ownerId = storageType switch
        {
            StorageType.None => null,
            StorageType.Building => (targetEntity as BuildingEntity)?.Id,
            StorageType.Guild => GuildId > 0 ? GuildId.ToString(CultureInfo.InvariantCulture) : null,
            _ => UserId,
        };
        if (!IsServer)
            return;
        if (ownerId == null)
        {
            if (storageType == StorageType.Guild)
                Notify(GameMessage.Type.NotJoinedGuild);
            return;
        }
        var storageId = new StorageId(storageType, ownerId);
        if (!CurrentGameManager.CanAccessStorage(this, storageId))
        {
            Notify(GameMessage.Type.CannotAccessStorage);
            return;
        }
        if (CurrentStorageId == storageId)
            return;
        CurrentGameManager.CloseStorage(this);
        CurrentStorageId = storageId;
        CurrentGameManager.OpenStorage(this);
        var limits = CurrentGameManager.GetStorage(storageId);
        CallOwnerShowStorage(storageType, targetEntity.GetObjectId(), limits.weightLimit, limits.slotLimit);
    }

    /// <summary>On the server. Its panel closes too.</summary>
    public void CloseStorage()
    {
        ServerCloseStorage();
        CallOwnerShowStorage(StorageType.None, 0, 0, 0);
    }

    /// <summary>The dead use none, and those of buildings are used within reach.</summary>
    private void CloseStorageOutOfReach()
    {
        if (CurrentStorageId.storageType == StorageType.Building
            && (this.IsDead()
                || !CurrentGameManager.TryGetBuildingEntity<StorageEntity>(CurrentStorageId.storageOwnerId, out var storage)
                || !IsGameEntityInDistance(storage, CurrentGameInstance.conversationDistance, includeUnHittable: true)))
            CloseStorage();
    }

    [ToServer]
    protected virtual void ServerOpenStorage(uint objectId, string password)
    {
        if (CanDoActions() && TryReach<StorageEntity>(objectId, out var storage) && CanOpen(storage, password))
            OpenStorage(StorageType.Building, storage);
    }

    [ToServer]
    protected virtual void ServerCloseStorage()
    {
        CurrentGameManager.CloseStorage(this);
        CurrentStorageId = StorageId.Empty;
    }

    [ToServer]
    protected virtual void ServerMoveItemToStorage(short inventoryIndex, short amount, short storageIndex)
    {
        if (HasStorageOpen())
            CurrentGameManager.MoveItemToStorage(this, CurrentStorageId, inventoryIndex, amount, storageIndex);
    }

    [ToServer]
    protected virtual void ServerMoveItemFromStorage(short storageIndex, short amount, short inventoryIndex)
    {
        if (HasStorageOpen())
            CurrentGameManager.MoveItemFromStorage(this, CurrentStorageId, storageIndex, amount, inventoryIndex);
    }

    [ToServer]
    protected virtual void ServerSwapOrMergeStorageItem(short fromIndex, short toIndex)
    {
        if (HasStorageOpen())
            CurrentGameManager.SwapOrMergeStorageItem(this, CurrentStorageId, fromIndex, toIndex);
    }

    private bool HasStorageOpen()
    {
        if (this.IsDead())
            return false;
        if (CurrentGameManager.CanAccessStorage(this, CurrentStorageId))
            return true;
        Notify(GameMessage.Type.CannotAccessStorage);
        return false;
    }
}
