using System.Globalization;

namespace Vantrel.Game.Network;

// Who may go where, where somebody counts as being, and who may look into which storage.
public abstract partial class BaseGameNetworkManager
{
    public virtual bool CanWarpCharacter(BasePlayerCharacterEntity? playerCharacter) =>
        playerCharacter != null && IsServer && !playerCharacter.IsWarping;

    /// <summary>Takes a dead character to where it wakes up. The map may have a place of its own for that.</summary>
    public virtual void RespawnCharacter(BasePlayerCharacterEntity playerCharacter)
    {
        string mapName = playerCharacter.RespawnMapName;
        var position = playerCharacter.RespawnPosition;
        CurrentMapInfo?.GetRespawnPoint(playerCharacter, out mapName, out position);
        SendAway(playerCharacter, mapName, position);
    }

    /// <summary>
    /// For those who can't stay where they are, such as the dead and the expelled. Where they can't get to the other map
    /// either, they go to the start of this one.
    /// </summary>
    public void SendAway(BasePlayerCharacterEntity playerCharacter, string mapName, Vector3 position)
    {
        if (!CanReachMap(playerCharacter, mapName))
            (mapName, position) = ("", CurrentMapInfo?.StartPosition ?? position);
        WarpCharacter(playerCharacter, mapName, position, false, Vector3.Zero);
    }

    /// <summary>Where the character is, as far as its record is concerned: some maps, or the whole game, keep no place.</summary>
    public virtual string GetCurrentMapId(BasePlayerCharacterEntity playerCharacter) =>
        KeepsPosition ? CurrentMapInfo!.Id : playerCharacter.RespawnMapName;

    public virtual Vector3 GetCurrentPosition(BasePlayerCharacterEntity playerCharacter) =>
        KeepsPosition ? playerCharacter.Transform.Position : playerCharacter.RespawnPosition;

    public virtual void SetCurrentPosition(BasePlayerCharacterEntity playerCharacter, Vector3 position) =>
        playerCharacter.Teleport(position);

    public void WarpCharacter(
        WarpPortalType warpPortalType, BasePlayerCharacterEntity playerCharacter, string mapName, Vector3 position,
        bool overrideRotation, Vector3 rotation)
    {
        if (warpPortalType == WarpPortalType.Default)
            WarpCharacter(playerCharacter, mapName, position, overrideRotation, rotation);
        else if (warpPortalType == WarpPortalType.EnterInstance)
            WarpCharacterToInstance(playerCharacter, mapName, position, overrideRotation, rotation);
    }

    public Storage GetStorage(StorageId storageId) => storageId.storageType switch
    {
        StorageType.Player => CurrentGameInstance.playerStorage,
        StorageType.Guild => CurrentGameInstance.guildStorage,
        StorageType.Building when TryGetBuildingEntity<StorageEntity>(storageId.storageOwnerId, out var building) =>
            building.storage,
        _ => default,
    };

    public bool CanAccessStorage(BasePlayerCharacterEntity playerCharacter, StorageId storageId) => storageId.storageType switch
    {
        StorageType.Player => storageId.storageOwnerId == playerCharacter.UserId,
        StorageType.Guild => TryGetGuild(playerCharacter.GuildId, out _)
            && storageId.storageOwnerId == playerCharacter.GuildId.ToString(CultureInfo.InvariantCulture),
        StorageType.Building => TryGetBuildingEntity<StorageEntity>(storageId.storageOwnerId, out var building)
            && (building.canUseByEveryone || building.IsCreator(playerCharacter)),
        _ => false,
    };

    private bool KeepsPosition => CurrentGameInstance.currentPositionSaveMode != CurrentPositionSaveMode.UseRespawnPosition
        && CurrentMapInfo is { SaveCurrentMapPosition: true };
}
