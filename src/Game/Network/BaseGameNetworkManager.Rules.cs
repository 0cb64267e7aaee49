using System.Globalization;

namespace Vantrel.Game.Network;

// Rules for warping, respawning, saved positions and storage access.
public abstract partial class BaseGameNetworkManager
{
    public virtual bool CanWarpCharacter(BasePlayerCharacterEntity? playerCharacter) =>
        playerCharacter != null && IsServer && !playerCharacter.IsWarping;

    /// <summary>Warps a dead character to its respawn point, which the map may override.</summary>
    public virtual void RespawnCharacter(BasePlayerCharacterEntity playerCharacter)
    {
        string mapName = playerCharacter.RespawnMapName;
        var position = playerCharacter.RespawnPosition;
        CurrentMapInfo?.GetRespawnPoint(playerCharacter, out mapName, out position);
        SendAway(playerCharacter, mapName, position);
    }

    /// <summary>Warps a character that must leave, such as a dead or expelled one.</summary>
    public virtual void SendAway(BasePlayerCharacterEntity playerCharacter, string mapName, Vector3 position)
    {
        // Or the vehicle would go along, with everybody in it.
        playerCharacter.ExitVehicle();
        if (mapName.Length == 0 || mapName == CurrentMapInfo?.Id)
            position = GetPlaceToStand(playerCharacter, position);
        WarpCharacter(playerCharacter, mapName, position, false, Vector3.Zero);
    }

    /// <summary>
    /// This map's start position if the given one has no ground or lies beyond the border: the map may have changed, and
    /// other peers may have chosen the point. The character would fall to its death, again after each respawn, or never
    /// get back in.
    /// </summary>
    protected Vector3 GetPlaceToStand(BasePlayerCharacterEntity playerCharacter, Vector3 position) =>
        CurrentMapInfo == null || playerCharacter.HasGroundNear(position) && !IsInBorder(position)
            ? position
            : CurrentMapInfo.StartPosition;

    /// <summary>
    /// The map to save for the character: its respawn map when this map, or the game, doesn't save positions.
    /// </summary>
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

    public bool CanAccessStorage(BasePlayerCharacterEntity playerCharacter, StorageId storageId) =>
        storageId.storageType switch
        {
            StorageType.Player => storageId.storageOwnerId == playerCharacter.UserId,
            StorageType.Guild => TryGetGuild(playerCharacter.GuildId, out _)
                && storageId.storageOwnerId == playerCharacter.GuildId.ToString(CultureInfo.InvariantCulture),
            StorageType.Building => TryGetBuildingEntity<StorageEntity>(storageId.storageOwnerId, out var building)
                && (building.canUseByEveryone || building.IsCreator(playerCharacter)),
            _ => false,
        };

    /// <summary>Of all solids only borders are passed by rays.</summary>
    private bool IsInBorder(Vector3 position) => World.Physics.OverlapSphere(
        position, 0.1f, new Collider[1], 1 << BuiltInLayers.IGNORE_RAYCAST, TriggerMode.Ignore) > 0;

    private bool KeepsPosition => CurrentGameInstance.currentPositionSaveMode != CurrentPositionSaveMode.UseRespawnPosition
        && CurrentMapInfo is { SaveCurrentMapPosition: true };
}
