/*
 * Hosts one map and moves characters between the central server, which owns the stored copy, and
 * the entities that players control here. A joining client is confirmed with ENTER, then spawned,
 * registered and announced to the chat relay; leaving or warping sends a snapshot back with LEAVE.
 * Requests are awaited while frames go on, so code that resumes has to check that the player is
 * still connected. The links to the central server and the relay are created in PostSpawnEntities,
 * and KeepInTouch then saves periodically and restores them.
 */
using UpdateType = Vantrel.MMO.UpdateUserCharacterMessage.UpdateType;

namespace Vantrel.StandIns;

/// <summary>
/// A map server with just enough to play: it has identities confirmed, spawns and saves characters, warps them to other
/// servers, and passes whispers and global chat through the relay. It has no groups, storages or banks.
/// </summary>
public sealed class StandInMapServer : MapNetworkManager
{
    /// <summary>
    /// Both links are null until PostSpawnEntities has run, so code that can run earlier has to
    /// allow for that.
    /// </summary>
    private CentralAppServerRegister? central;
    private ChatNetworkManager? chat;

    private bool IsChatConnected => chat?.Client.IsConnected == true;

    public bool StartMap(string mapId)
    {
        // The map has to be set first: CurrentMapInfo stays null for an unknown id, and the scene
        // name comes from it.
        SetMapInfo(mapId);
        if (CurrentMapInfo == null)
        {
            NetLog.Error(this, "There is no such map.");
            return false;
        }
        (onlineScene, maxConnections) = (CurrentMapInfo.GetSceneName(), 100);
        return StartServer();
    }

    public override string GetCurrentMapId(BasePlayerCharacterEntity player) => CurrentMapInfo!.Id;

    public override Vector3 GetCurrentPosition(BasePlayerCharacterEntity player) => player.Transform.Position;

    public override void WarpCharacter(
        BasePlayerCharacterEntity player, string mapName, Vector3 position, bool overrideRotation, Vector3 rotation)
    {
        if (!CanWarpCharacter(player))
            return;
        if (mapName.Length == 0 || mapName == CurrentMapInfo!.Id)
            player.Teleport(position);
        else
            World.Start(this, () => SendToOtherServer(player, mapName, position, overrideRotation ? rotation : null));
    }

    /// <summary>
    /// Tells the relay about players who joined before it was connected.
    /// </summary>
    public override void OnChatServerConnected() => UpdateMapUsers(chat!.Client, UpdateType.Add);

    public override void UpdateMapUsers(NetClient relay, UpdateType updateType)
    {
        foreach (var player in GetPlayerCharacters())
            Announce(player, updateType);
    }

    public override void OnChatMessageReceive(ChatMessage message)
    {
        TryGetPlayerCharacterByName(message.sender, out var sender);
        // Calls the base method on purpose: the override below would send a global message or
        // whisper straight back to the relay. The sender is null if that character isn't on this
        // map.
        base.ReadChatMessage(message, sender);
    }

    protected override void ReadChatMessage(ChatMessage message, BasePlayerCharacterEntity? sender)
    {
        // Without a relay, global chat and whispers fall back to the base handling, like the other
        // channels.
        if (IsChatConnected && message.channel is ChatChannel.Global or ChatChannel.Whisper)
            chat!.Client.Send(MMOMessageTypes.CHAT, message);
        else
            base.ReadChatMessage(message, sender);
    }

    /// <summary>Registers only after the map's entities have spawned, so no player is sent here too early.</summary>
    protected override async Task PostSpawnEntities()
    {
        await base.PostSpawnEntities();
        central = new CentralAppServerRegister(ChooseFactory(centralTransportFactory), this);
        central.OnStartServer();
        chat = SceneObject.Add<ChatNetworkManager>();
        (chat.useWebSocket, chat.transportFactory) = (useWebSocket, transportFactory);
        // The loop waits before its first pass, so it doesn't look for a relay until one save
        // interval has gone by.
        World.Start(this, KeepInTouch);
    }

    protected override async Task<bool> DeserializeClientReadyData(long connectionId, ByteReader reader)
    {
        var identity = new CharacterMessage { user = reader.Value<CentralUserPeerInfo>(), characterId = reader.Text() };
        // The pattern needs both an answer and a character in it, so a refusal, a timeout and a
        // missing connection all lead to the drop.
        if (await Ask<CharacterMessage>(CharacterMessage.ENTER, identity) is not { character: { } character })
        {
            NetLog.Warning(this, $"Connection {connectionId} is refused: the central server doesn't confirm its identity.");
            Server.Drop(connectionId);
            return false;
        }
        // The client may have disconnected during the wait. OnPeerDisconnected found no character
        // to save then, so the claim is released here; otherwise the account would stay in play
        // until this server loses its central connection.
        if (GetPlayer(connectionId) == null)
        {
            await Save(CharacterMessage.LEAVE, identity.user.userId, character);
            return false;
        }
        var template = (BasePlayerCharacterEntity)character.GetEntityTemplate()!;
        var player = World.Instantiate(template, character.CurrentPosition, Quaternion.Identity);
        // The saved data is copied in before the spawn, and the dead state is announced after it.
        character.CloneTo(player).UserId = identity.user.userId;
        Assets.Spawn(player.Identity, connectionId);
        player.ForceMakeCaches();
        player.FillEmptySlots();
        if (player.IsDead())
            player.CallAllOnDead();
        RegisterPlayerCharacter(player);
        Announce(player, UpdateType.Add);
        return true;
    }

    protected override void OnPeerDisconnected(long connectionId, DisconnectInfo info)
    {
        if (TryGetPlayerCharacter(connectionId, out var player))
        {
            // The snapshot is taken and sent before the player is unregistered. After a warp has
            // called Dismiss, the lookup above finds nothing, so no second LEAVE with the old map
            // follows.
            Save(CharacterMessage.LEAVE, player.UserId, player.CloneTo(new PlayerCharacterData()));
            Dismiss(player);
        }
        base.OnPeerDisconnected(connectionId, info);
    }

    protected override void OnAfterFrame()
    {
        base.OnAfterFrame();
        central?.Update();
    }

    protected override void OnDestroyed()
    {
        central?.StopClient();
        base.OnDestroyed();
    }

    private async Task SendToOtherServer(
        BasePlayerCharacterEntity player, string mapName, Vector3 position, Vector3? rotation)
    {
        // Kept in a local because the player may be gone once the lookup returns.
        long connectionId = player.ConnectionId;
        player.IsWarping = true;
        var target = await FindServer(CentralServerPeerType.MapServer, mapName);
        // If the player disconnected meanwhile, OnPeerDisconnected has already saved the character
        // on its old map, and the warp ends here.
        if (!TryGetPlayerCharacter(connectionId, out _))
            return;
        if (target is not { } server)
        {
            player.IsWarping = false;
            SendServerGameMessage(connectionId, GameMessage.Type.ServiceNotAvailable);
            return;
        }
        // The destination goes into the snapshot, because the central server lets a character
        // enter only on the server of its stored map. A null rotation keeps the current one.
        var character = player.CloneTo(new PlayerCharacterData());
        (character.CurrentMapName, character.CurrentPosition) = (mapName, position);
        character.CurrentRotation = rotation ?? character.CurrentRotation;
        // Unregistering before the wait keeps a disconnect in that time from sending its own
        // LEAVE.
        Dismiss(player);
        // The target server may request the character as soon as the client has its address.
        await Save(CharacterMessage.LEAVE, player.UserId, character);
        var warp = new MMOWarpMessage { networkAddress = server.networkAddress, networkPort = server.networkPort };
        Server.Send(connectionId, MsgTypes.WARP, warp);
    }

    /// <summary>Saves characters, and retries a missing registration or relay connection.</summary>
    private async Task KeepInTouch()
    {
        while (true)
        {
            // The duration is in seconds: 2 becomes 2000 milliseconds.
            await World.Delay((int)(autoSaveDuration * 1000), Clock.Real);
            foreach (var player in GetPlayerCharacters())
                _ = Save(CharacterMessage.SAVE, player.UserId, player.CloneTo(new PlayerCharacterData()));
            // After a crash the central server lists the old process until its connection has timed out.
            if (central is { IsConnected: true, IsRegisteredToCentralServer: false, WaitingRequests: 0 })
                central.OnCentralServerConnected();
            // The address is looked up again on each pass until a relay client has been started.
            if (!chat!.IsClient && await FindServer(CentralServerPeerType.Chat, "") is { } relay)
                chat.StartClient(this, relay.networkAddress, relay.networkPort);
        }
    }

    private void Dismiss(BasePlayerCharacterEntity player)
    {
        Announce(player, UpdateType.Remove);
        UnregisterPlayerCharacter(player.ConnectionId);
    }

    private void Announce(BasePlayerCharacterEntity player, UpdateType type) =>
        chat!.Client.Send(MMOMessageTypes.UPDATE_MAP_USER, new UpdateUserCharacterMessage
        {
            type = type,
            data = SocialCharacterData.Create(player) with { userId = player.UserId },
        });

    /// <summary>
    /// Sends only the user id, as the central server recognises the claim by this connection. The
    /// task also completes when the save is refused, without telling the caller.
    /// </summary>
    private Task Save(ushort requestType, string userId, PlayerCharacterData character) =>
        Ask<EmptyMessage>(requestType, new CharacterMessage { user = new() { userId = userId }, character = character });

    private async Task<CentralServerPeerInfo?> FindServer(CentralServerPeerType type, string extra)
    {
        var request = new RequestAppServerAddressMessage { peerType = type, extra = extra };
        return (await Ask<ResponseAppServerAddressMessage>(MMORequestTypes.REQUEST_APP_SERVER_ADDRESS, request))?.peerInfo;
    }

    /// <summary>Null if the central server refuses, times out or isn't connected.</summary>
    private Task<TResponse?> Ask<TResponse>(ushort requestType, NetSerializable request)
        where TResponse : NetSerializable, new()
    {
        var answer = new TaskCompletionSource<TResponse?>();
        // Turns the callback into a task. SetResult may be called only once, so this relies on
        // SendRequest not calling back when it reports that nothing was sent; a null central
        // counts as not sent.
        bool? isSent = central?.SendRequest<TResponse>(
            requestType, request,
            (code, response) => answer.SetResult(code == AckResponseCode.Success ? response : default));
        if (isSent != true)
            answer.SetResult(default);
        return answer.Task;
    }
}
