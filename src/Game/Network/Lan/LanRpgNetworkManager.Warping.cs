namespace Vantrel.Game.Network;

// Warping. A process runs one map, so only the host's character can change it, and all players follow.
public partial class LanRpgNetworkManager
{
    /// <summary>
    /// To this map's start position if the target is another map that can't be reached. None can during a guild war: the
    /// host would take the winners along.
    /// </summary>
    public override void SendAway(BasePlayerCharacterEntity playerCharacter, string mapName, Vector3 position)
    {
        if (!IsHere(mapName))
        {
            if (CurrentMapInfo is not GuildWarMapInfo)
                WarpCharacter(playerCharacter, mapName, position, false, Vector3.Zero);
            if (IsHere(mapName))
                return;
            (mapName, position) = ("", CurrentMapInfo?.StartPosition ?? position);
        }
        base.SendAway(playerCharacter, mapName, position);
    }

    public override void WarpCharacter(
        BasePlayerCharacterEntity playerCharacter, string mapName, Vector3 position, bool overrideRotation, Vector3 rotation)
    {
        if (!CanWarpCharacter(playerCharacter) || !CanReachMap(playerCharacter, mapName))
            return;
        if (!IsHere(mapName))
        {
            ChangeMap(GameInstance.MapInfos[mapName], playerCharacter, position, overrideRotation ? rotation : null);
            return;
        }
        if (overrideRotation)
            playerCharacter.CurrentRotation = rotation;
        playerCharacter.Teleport(position);
    }

    public override void WarpCharacterToInstance(
        BasePlayerCharacterEntity playerCharacter, string mapName, Vector3 position, bool overrideRotation,
        Vector3 rotation) =>
        WarpCharacter(playerCharacter, mapName, position, overrideRotation, rotation);

    private bool CanReachMap(BasePlayerCharacterEntity playerCharacter, string mapName) =>
        IsHere(mapName)
        || playerCharacter is { IsServer: true, IsOwnerClient: true }
        && playerCharacters.ContainsKey(playerCharacter.ConnectionId)
        && GameInstance.MapInfos.GetValueOrDefault(mapName).IsSceneSet();

    private bool IsHere(string mapName) => mapName.Length == 0 || mapName == CurrentMapInfo?.Id;

    private void ChangeMap(BaseMapInfo mapInfo, BasePlayerCharacterEntity host, Vector3 position, Vector3? rotation)
    {
        // Autosaves rarely repeat their warning, but a host who can't leave has to know why each time.
        nextWarningTime = 0;
        // The next map's storages are read from the disk, so what isn't there would be lost.
        bool isSaved = TrySaveWorldWith(host);
        if (!TrySave(FinishWrites) || !isSaved)
            return;
        // Suspends world saves until the new map's buildings are loaded.
        SaveSystem.OnServerStart();
        buildingEntities.Clear();
        storageItems.Clear();
        takenOutItems.Clear();
        SaveSystem.TornDownStorages.Clear();

        // Before SetMapInfo: a character's saved position depends on the current map.
        foreach (var (connectionId, character) in playerCharacters)
            travellers[connectionId] = character.CloneTo(new PlayerCharacterData());
        // Who waits for a place sends its character again.
        pendingSpawnPlayerCharacters.Clear();
        foreach (var traveller in travellers.Values)
        {
            (traveller.CurrentMapName, traveller.CurrentPosition) = (mapInfo.Id, position);
            traveller.CurrentRotation = rotation ?? traveller.CurrentRotation;
        }

        SetMapInfo(mapInfo);
        teleportPosition = position;
        SelectedCharacter = travellers[host.ConnectionId];
        TrySaveCharacter(SelectedCharacter);
        foreach (long connectionId in travellers.Keys)
            UnregisterPlayerCharacter(connectionId);
        host.Identity.Leave();
        ChangeScene(mapInfo.GetSceneName());
    }
}
