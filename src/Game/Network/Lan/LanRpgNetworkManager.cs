namespace Vantrel.Game.Network;

/// <summary>
/// The manager for LAN games, as guest or host, and for single player. Each player saves its own character; the host also
/// saves the world.
/// </summary>
public partial class LanRpgNetworkManager : BaseGameNetworkManager
{
    /// <summary>Seconds.</summary>
    public float autoSaveDuration = 2;

    /// <summary>What <see cref="StartGame"/> starts.</summary>
    public GameStartType startType;
    public EnableGmCommandType enableGmCommands;

    /// <summary>Logs each extension hook when it runs.</summary>
    public bool writeAddonLog;

    private double lastSaveTime;

    public LanRpgNetworkManager() => secondsToAskAgain = (float)RECONNECT_WAIT_SECONDS;

    /// <summary>The character to play with.</summary>
    public PlayerCharacterData? SelectedCharacter { get; set; }

    /// <summary>Why the last start refused the character, in the player's language.</summary>
    public string? CharacterRefusal { get; private set; }

    public LanDiscovery CacheDiscovery => SceneObject.GetOrAdd<LanDiscovery>();

    private BaseGameSaveSystem SaveSystem => CurrentGameInstance.SaveSystem;

    /// <summary>A guest sets the address beforehand; the port comes from the game's network setting.</summary>
    /// <returns>False when no character is selected, the character is refused, or the port is taken.</returns>
    public bool StartGame()
    {
        if (SelectedCharacter == null)
        {
            NetLog.Error(this, "No character is selected to play with.");
            return false;
        }
        if (IsNetworkActive)
            return false;
        CharacterRefusal = ClaimCharacter();
        if (CharacterRefusal == null && StartWith(SelectedCharacter))
            return true;
        ReleaseCharacter();
        if (CharacterRefusal != null)
            UISceneGlobal.Singleton?.ShowMessageDialog(LanguageManager.GetText(UITextKeys.UI_LABEL_ERROR), CharacterRefusal);
        else
            UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_PORT_TAKEN, networkPort);
        return false;
    }

    private bool StartWith(PlayerCharacterData character)
    {
        var setting = CurrentGameInstance.NetworkSetting;
        networkPort = setting.networkPort;
        CacheDiscovery.StopSearching();
        if (startType == GameStartType.Client)
            return StartClient();
        SetMapInfo(character.CurrentMapName);
        // The content may have changed since the character was saved.
        if (CurrentMapInfo == null)
            SetMapInfo(GameInstance.MapInfos.Values.FirstOrDefault());
        onlineScene = CurrentMapInfo.GetSceneName();
        if (startType == GameStartType.SinglePlayer)
            return StartHost(offline: true);
        maxConnections = setting.maxConnections;
        if (!StartHost())
            return false;
        CacheDiscovery.AdvertisedText = new DiscoveryData(character.Id, character.CharacterName, character.Level).ToString();
        CacheDiscovery.StartAdvertising();
        return true;
    }

    public override bool IsInstanceMap() => false;

    public override void CreateParty(BasePlayerCharacterEntity player, bool shareExp, bool shareItem) =>
        CreateParty(player, shareExp, shareItem, Parties.NextId);

    public override void CreateGuild(BasePlayerCharacterEntity player, string guildName) =>
        CreateGuild(player, guildName, Guilds.NextId);

    public override void FindCharacters(BasePlayerCharacterEntity playerCharacter, string characterName) =>
        SendUpdateFoundCharactersToClient(
            playerCharacter.ConnectionId,
            [.. GetPlayerCharacters()
                .Where(found => found.Id != playerCharacter.Id && found.CharacterName == characterName)
                .Select(SocialCharacterData.Create)]);

    // LAN games have no friend lists. Whoever looks at the empty one has asked for nothing that could be refused.

    public override void AddFriend(BasePlayerCharacterEntity playerCharacter, string friendCharacterId) =>
        RefuseService(playerCharacter);

    public override void RemoveFriend(BasePlayerCharacterEntity playerCharacter, string friendCharacterId) =>
        RefuseService(playerCharacter);

    public override void GetFriends(BasePlayerCharacterEntity playerCharacter) { }

    protected override void OnCreate()
    {
        base.OnCreate();
        World.Ending += Save;
    }

    protected override void OnDestroyed()
    {
        World.Ending -= Save;
        ReleaseCharacter();
        base.OnDestroyed();
    }

    protected override void OnStartServer()
    {
        base.OnStartServer();
        SaveSystem.OnServerStart();
    }

    /// <summary>Refuses a whisper to nobody. Of several map servers, another one might have the receiver.</summary>
    protected override void ReadChatMessage(ChatMessage message, BasePlayerCharacterEntity? sender)
    {
        base.ReadChatMessage(message, sender);
        if (message.channel == ChatChannel.Whisper && !connectionIdsByCharacterName.ContainsKey(message.receiver))
            sender?.Notify(GameMessage.Type.NotFoundCharacter);
    }

    /// <summary>A host stops when its own client disconnects: nothing could save the world without it.</summary>
    protected override void OnClientDisconnected(DisconnectInfo info)
    {
        // Saves the progress since the last autosave, whichever side disconnected. But when something unknown here has come,
        // the file keeps what was paid for it.
        if (info.Reason != DisconnectReason.UnknownContent)
            Save();
        base.OnClientDisconnected(info);
        if (IsServer && info.Reason != DisconnectReason.Stopped)
            StopHost();
    }

    /// <summary>
    /// A guest saves before the next map: it may leave, or be cut off, while that one loads. At most once a frame, however
    /// often the host names a map.
    /// </summary>
    protected override void HandleUpdateMapInfoAtClient(long connectionId, ByteReader reader)
    {
        if (!IsServer && World.RealTime > lastSaveTime)
        {
            lastSaveTime = World.RealTime;
            Save();
        }
        base.HandleUpdateMapInfoAtClient(connectionId, reader);
    }

    protected override void OnStopHost()
    {
        base.OnStopHost();
        CacheDiscovery.StopSearching();
        CacheDiscovery.StopAdvertising();
    }

    protected override void OnAfterFrame()
    {
        base.OnAfterFrame();
        if (World.RealTime - lastSaveTime > autoSaveDuration)
        {
            lastSaveTime = World.RealTime;
            if (Client.IsConnected)
                Save();
        }
        SpawnPendingCharacters();
    }

    protected override void Clean()
    {
        base.Clean();
        ReleaseCharacter();
        // The last save of a game that has ended.
        TrySave(FinishWrites);
        storageItems.Clear();
        takenOutItems.Clear();
        SaveSystem.TornDownStorages.Clear();
        usingStorageCharacters.Clear();
        teleportPosition = null;
        pendingSpawnPlayerCharacters.Clear();
        travellers.Clear();
    }

    /// <summary>
    /// Loads the map's buildings and all storages. If they can't be read, for whatever reason a save system may have, the
    /// game stops, or the next save would overwrite them with empty data.
    /// </summary>
    protected override async Task PreSpawnEntities()
    {
        try
        {
            await SaveSystem.PreSpawnEntities(SelectedCharacter, buildingEntities, storageItems);
        }
        catch (Exception fault)
        {
            // A web request may fail long after its game has ended. Then this ends here.
            await World.NextFrame();
            NetLog.Exception(this, fault);
            StopHost();
            UISceneGlobal.Singleton?.ShowError(UITextKeys.UI_ERROR_UNREADABLE_WORLD, World.Folder, fault.Message);
            throw new OperationCanceledException();
        }
    }

    [DevExtMethods("Init")]
    protected void LogInit() => LogStep("Init");

    [DevExtMethods("RegisterClientMessages")]
    protected void LogRegisterClientMessages() => LogStep("RegisterClientMessages");

    [DevExtMethods("RegisterServerMessages")]
    protected void LogRegisterServerMessages() => LogStep("RegisterServerMessages");

    [DevExtMethods("OnClientOnlineSceneLoaded")]
    protected void LogOnClientOnlineSceneLoaded() => LogStep("OnClientOnlineSceneLoaded");

    [DevExtMethods("OnServerOnlineSceneLoaded")]
    protected void LogOnServerOnlineSceneLoaded() => LogStep("OnServerOnlineSceneLoaded");

    private void RefuseService(BasePlayerCharacterEntity playerCharacter) =>
        playerCharacter.Notify(GameMessage.Type.ServiceNotAvailable);

    private void LogStep(string step)
    {
        if (writeAddonLog)
            Log.Info(this, $"[{SceneObject.Name}] LanRpgNetworkManager.{step}()");
    }
}

public enum GameStartType
{
    Client = 0,
    Host = 1,
    SinglePlayer = 2,
}

/// <summary>Who may use GM commands.</summary>
public enum EnableGmCommandType
{
    Everyone = 0,
    HostOnly = 1,
}
