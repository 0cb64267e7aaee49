namespace Vantrel.MMO;

// Map server operations. They need its database, so they are empty here for a map server to override.
public partial class MapNetworkManager
{
    public virtual void OnChatServerConnected() { }

    public virtual void OnChatMessageReceive(ChatMessage message) { }

    public virtual void OnUpdateMapUser(UpdateUserCharacterMessage message) { }

    /// <summary>Sends all users of this map to the chat relay.</summary>
    public virtual void UpdateMapUsers(NetClient transportHandler, UpdateUserCharacterMessage.UpdateType updateType) { }

    public virtual void UpdateMapUser(
        NetClient transportHandler, UpdateUserCharacterMessage.UpdateType updateType, SocialCharacterData userData)
    { }

    public override string GetCurrentMapId(BasePlayerCharacterEntity playerCharacter) => "";

    public override Vector3 GetCurrentPosition(BasePlayerCharacterEntity playerCharacter) => Vector3.Zero;

    public override void WarpCharacter(
        BasePlayerCharacterEntity player, string mapName, Vector3 position, bool overrideRotation, Vector3 rotation)
    { }

    public override void WarpCharacterToInstance(
        BasePlayerCharacterEntity player, string mapName, Vector3 position, bool overrideRotation, Vector3 rotation)
    { }

    public override void CreateParty(BasePlayerCharacterEntity player, bool shareExp, bool shareItem) { }

    public override void ChangePartyLeader(BasePlayerCharacterEntity player, string characterId) { }

    public override void PartySetting(BasePlayerCharacterEntity player, bool shareExp, bool shareItem) { }

    public override void AddPartyMember(BasePlayerCharacterEntity? inviter, BasePlayerCharacterEntity player) { }

    public override void KickFromParty(BasePlayerCharacterEntity player, string characterId) { }

    public override void LeaveParty(BasePlayerCharacterEntity player) { }

    public override void CreateGuild(BasePlayerCharacterEntity player, string guildName) { }

    public override void ChangeGuildLeader(BasePlayerCharacterEntity player, string characterId) { }

    public override void SetGuildMessage(BasePlayerCharacterEntity player, string guildMessage) { }

    public override void SetGuildRole(
        BasePlayerCharacterEntity player, byte guildRole, string roleName, bool canInvite, bool canKick,
        byte shareExpPercentage)
    { }

    public override void SetGuildMemberRole(BasePlayerCharacterEntity player, string characterId, byte guildRole) { }

    public override void AddGuildMember(BasePlayerCharacterEntity? inviter, BasePlayerCharacterEntity player) { }

    public override void KickFromGuild(BasePlayerCharacterEntity player, string characterId) { }

    public override void LeaveGuild(BasePlayerCharacterEntity player) { }

    public override void IncreaseGuildExp(BasePlayerCharacterEntity player, int exp) { }

    public override void AddGuildSkill(BasePlayerCharacterEntity player, int dataId) { }

    public override void OpenStorage(BasePlayerCharacterEntity player) { }

    public override void CloseStorage(BasePlayerCharacterEntity player) { }

    public override void MoveItemToStorage(
        IPlayerCharacterData player, StorageId storageId, short inventoryIndex, short amount, short storageItemIndex)
    { }

    public override void MoveItemFromStorage(
        IPlayerCharacterData player, StorageId storageId, short storageItemIndex, short amount, short inventoryIndex)
    { }

    public override void SwapOrMergeStorageItem(
        IPlayerCharacterData player, StorageId storageId, short fromIndex, short toIndex)
    { }

    public override void IncreaseStorageItems(
        StorageId storageId, CharacterItem addingItem, Action<bool>? callback = null)
    { }

    public override void DecreaseStorageItems(
        StorageId storageId, int dataId, short amount, Action<bool, Dictionary<int, short>>? callback = null)
    { }

    public override bool IsStorageEntityOpen(StorageEntity? storageEntity) => false;

    public override List<CharacterItem> GetStorageEntityItems(StorageEntity? storageEntity) => [];

    public override void DepositGold(BasePlayerCharacterEntity player, int amount) { }

    public override void WithdrawGold(BasePlayerCharacterEntity player, int amount) { }

    public override void DepositGuildGold(BasePlayerCharacterEntity player, int amount) { }

    public override void WithdrawGuildGold(BasePlayerCharacterEntity player, int amount) { }

    public override void FindCharacters(BasePlayerCharacterEntity player, string characterName) { }

    public override void AddFriend(BasePlayerCharacterEntity player, string friendCharacterId) { }

    public override void RemoveFriend(BasePlayerCharacterEntity player, string friendCharacterId) { }

    public override void GetFriends(BasePlayerCharacterEntity player) { }
}
