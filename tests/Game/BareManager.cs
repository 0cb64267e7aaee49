namespace Vantrel.Game.Tests;

/// <summary>A play mode without storages, banks, friends or warps, for tests and benchmarks that need none.</summary>
public class BareManager : BaseGameNetworkManager
{
    public override void CreateParty(BasePlayerCharacterEntity player, bool shareExp, bool shareItem) =>
        CreateParty(player, shareExp, shareItem, Parties.NextId);

    public override void CreateGuild(BasePlayerCharacterEntity player, string guildName) { }

    public override void WarpCharacter(
        BasePlayerCharacterEntity playerCharacter, string mapName, Vector3 position,
        bool overrideRotation, Vector3 rotation)
    { }

    public override void WarpCharacterToInstance(
        BasePlayerCharacterEntity playerCharacter, string mapName, Vector3 position,
        bool overrideRotation, Vector3 rotation)
    { }

    public override bool IsInstanceMap() => false;

    /// <summary>Also in no scene at all.</summary>
    protected override bool CanPlayIn(string sceneName) => true;

    public override void OpenStorage(BasePlayerCharacterEntity playerCharacter) { }

    public override void CloseStorage(BasePlayerCharacterEntity playerCharacter) { }

    public override void MoveItemToStorage(
        IPlayerCharacterData playerCharacter, StorageId storageId,
        short inventoryIndex, short amount, short storageItemIndex)
    { }

    public override void MoveItemFromStorage(
        IPlayerCharacterData playerCharacter, StorageId storageId,
        short storageItemIndex, short amount, short inventoryIndex)
    { }

    public override void SwapOrMergeStorageItem(
        IPlayerCharacterData playerCharacter, StorageId storageId, short fromIndex, short toIndex)
    { }

    public override void IncreaseStorageItems(StorageId storageId, CharacterItem addingItem, Action<bool>? callback = null)
    {
    }

    public override void DecreaseStorageItems(
        StorageId storageId, int dataId, short amount, Action<bool, Dictionary<int, short>>? callback = null)
    { }

    public override bool IsStorageEntityOpen(StorageEntity? storageEntity) => false;

    public override List<CharacterItem> GetStorageEntityItems(StorageEntity? storageEntity) => [];

    public override void DepositGold(BasePlayerCharacterEntity playerCharacter, int amount) { }

    public override void WithdrawGold(BasePlayerCharacterEntity playerCharacter, int amount) { }

    public override void DepositGuildGold(BasePlayerCharacterEntity playerCharacter, int amount) { }

    public override void WithdrawGuildGold(BasePlayerCharacterEntity playerCharacter, int amount) { }

    public override void FindCharacters(BasePlayerCharacterEntity playerCharacter, string characterName) { }

    public override void AddFriend(BasePlayerCharacterEntity playerCharacter, string friendCharacterId) { }

    public override void RemoveFriend(BasePlayerCharacterEntity playerCharacter, string friendCharacterId) { }

    public override void GetFriends(BasePlayerCharacterEntity playerCharacter) { }
}
