namespace Vantrel.Game.Network;

// Spawning player characters. Each client sends its character once its scene has loaded. It waits while the map isn't ready,
// or while an older connection still holds the same character.
public partial class LanRpgNetworkManager
{
    /// <summary>Seconds to wait for an old connection to end; slightly more than the disconnect timeout.</summary>
    private const double RECONNECT_WAIT_SECONDS = 10;

    private readonly OrderedDictionary<long, PendingCharacter> pendingSpawnPlayerCharacters = [];

    /// <summary>
    /// Characters as they left the last map, until they are on this one. They replace what guests send after a map change,
    /// which is stale.
    /// </summary>
    private readonly Dictionary<long, PlayerCharacterData> travellers = [];

    /// <summary>The destination of the last map change; null before the first.</summary>
    private Vector3? teleportPosition;

    protected override void SerializeClientReadyData(ByteWriter writer) => SelectedCharacter!.SerializeCharacterData(writer);

    protected override async Task<bool> DeserializeClientReadyData(long connectionId, ByteReader reader)
    {
        uint scene = SceneNumber;
        await World.NextFrame();
        // The client may have left meanwhile, or the scene has changed and it will send its data again.
        if (scene != SceneNumber || GetPlayer(connectionId) is not { } player || playerCharacters.ContainsKey(connectionId)
            || pendingSpawnPlayerCharacters.ContainsKey(connectionId))
            return false;
        if (Logs(NetLogLevel.Developer))
        {
            NetLog.Info(this, IsReadyToInstantiatePlayers
                ? "[LanRpgNetworkManager] Deserializing client ready extra"
                : "[LanRpgNetworkManager] Not ready to deserializing client ready extra");
        }
        bool isIn = false;
        Server.RunFor(connectionId, () => isIn = Receive(player, reader));
        return isIn;
    }

    protected override void OnPeerDisconnected(long connectionId, DisconnectInfo info)
    {
        pendingSpawnPlayerCharacters.Remove(connectionId);
        travellers.Remove(connectionId);
        UnregisterPlayerCharacter(connectionId);
        base.OnPeerDisconnected(connectionId, info);
    }

    /// <returns>Whether its character has spawned. It may do so later.</returns>
    private bool Receive(NetPlayer player, ByteReader reader)
    {
        long connectionId = player.ConnectionId;
        if (!travellers.TryGetValue(connectionId, out var character))
        {
            character = ReadCharacter(reader, out int unknown);
            if (character == null)
                return Refuse(connectionId, "its character can't be read", Refusal.OfContent(unknown));
            if (!player.IsLocal && character.Id == SelectedCharacter?.Id)
                return RefuseCopy(connectionId, character);
        }
        if (IsReadyToInstantiatePlayers && IsFree(character.Id, connectionId))
            return SpawnPlayerCharacter(connectionId, character);
        pendingSpawnPlayerCharacters.Add(connectionId, new PendingCharacter(character));
        return false;
    }

    /// <summary>No other connection plays this character, or brings it along from the last map.</summary>
    private bool IsFree(string characterId, long connectionId) =>
        !playerCharactersById.ContainsKey(characterId)
        && !travellers.Any(traveller => traveller.Value.Id == characterId && traveller.Key != connectionId);

    /// <summary>
    /// Null when the data is malformed. Bytes left over mean that something in it was misread, which the guest would save.
    /// </summary>
    /// <param name="unknown">The data id of an item that isn't in the content here; else 0.</param>
    private static PlayerCharacterData? ReadCharacter(ByteReader reader, out int unknown)
    {
        unknown = 0;
        try
        {
            var character = new PlayerCharacterData().DeserializeCharacterData(reader);
            return reader.Remaining == 0 ? character : null;
        }
        catch (MalformedPacketException fault)
        {
            unknown = (fault as UnknownContentException)?.DataId ?? 0;
            return null;
        }
    }

    private void SpawnPendingCharacters()
    {
        if (pendingSpawnPlayerCharacters.Count == 0 || !IsReadyToInstantiatePlayers)
            return;
        foreach (var (connectionId, pending) in pendingSpawnPlayerCharacters.ToArray())
        {
            bool isFree = IsFree(pending.Character.Id, connectionId);
            pending.Deadline ??= World.RealTime + RECONNECT_WAIT_SECONDS;
            if (!isFree && World.RealTime < pending.Deadline)
                continue;
            // Removed first, so that a failed spawn isn't retried every frame.
            pendingSpawnPlayerCharacters.Remove(connectionId);
            if (isFree)
            {
                SetReady(connectionId);
                Server.RunFor(connectionId, () => SpawnPlayerCharacter(connectionId, pending.Character));
            }
            else
            {
                RefuseCopy(connectionId, pending.Character);
            }
        }
    }

    /// <returns>False when the character is refused, which drops the connection.</returns>
    private bool SpawnPlayerCharacter(long connectionId, PlayerCharacterData character)
    {
        if (character.GetEntityTemplate() is not BasePlayerCharacterEntity template)
        {
            NetLog.Error(this, $"[LanRpgNetworkManager] Cannot find player character with entity Id: {character.EntityId}");
            return Refuse(connectionId, "its body isn't known here", Refusal.OfContent(character.EntityId));
        }
        if (!GameInstance.PlayerCharacters.ContainsKey(character.DataId))
            return Refuse(connectionId, $"its class {character.DataId} isn't known", Refusal.OfContent(character.DataId));
        if (RecordCheck.FindFault(character, isHosts: GetPlayer(connectionId)!.IsLocal) is { } recordFault)
            return Refuse(connectionId, $"its character can't play here, {recordFault}");
        RecordCheck.RemoveSurplus(character);
        if (character.CurrentMapName != CurrentMapInfo?.Id)
            character.CurrentPosition = teleportPosition ?? CurrentMapInfo?.StartPosition ?? Vector3.Zero;
        var entity = World.Instantiate(template, character.CurrentPosition, Quaternion.Identity);
        try
        {
            character.CurrentPosition = GetPlaceToStand(entity, character.CurrentPosition);
            character.CloneTo(entity);
            // What the content here lets nobody wear any more goes into the bag, or it would be lost.
            foreach (var item in character.EquipItems.Except(entity.EquipItems).Where(static item => item.HoldsAnything()))
                entity.AddOrSetNonEquipItems(item);
            entity.UserId = entity.Id;
            Parties.Rejoin(entity);
            Guilds.Rejoin(entity);
            Assets.Spawn(entity.Identity, connectionId);
            // On the server, only the host's own character has IsOwnerClient.
            entity.UserLevel = enableGmCommands == EnableGmCommandType.Everyone || entity.IsOwnerClient ? (byte)1 : (byte)0;
            // A saved object id belongs to another entity by now.
            foreach (var summon in entity.Summons)
                summon.objectId = 0;
            entity.SummonMissing();
            if (GameInstance.VehicleEntities.TryGetValue(character.MountDataId, out var mount))
                entity.Mount(mount);
            entity.ForceMakeCaches();
            entity.FillEmptySlots();
            if (entity.IsDead())
                entity.CallAllOnDead();
            else
                entity.CallAllOnRespawn();
            RegisterPlayerCharacter(entity);
            travellers.Remove(connectionId);
            Parties.SendGroup(entity);
            Guilds.SendGroup(entity);
            return true;
        }
        catch (Exception fault)
        {
            // The record is untrusted client data.
            NetLog.Exception(this, fault);
            World.Destroy(entity.SceneObject);
            return Refuse(connectionId, "its character can't live here");
        }
    }

    private bool RefuseCopy(long connectionId, PlayerCharacterData character) =>
        Refuse(
            connectionId, "its character plays here already", new(RefusalReason.CharacterJoined, character.CharacterName));

    /// <param name="reason">For the log.</param>
    /// <param name="told">For the player.</param>
    private bool Refuse(long connectionId, string reason, Refusal told = default)
    {
        NetLog.Warning(this, $"Connection {connectionId} is refused: {reason}.");
        Server.Drop(connectionId, told.ToBytes());
        return false;
    }

    private sealed class PendingCharacter(PlayerCharacterData character)
    {
        public PlayerCharacterData Character => character;

        /// <summary>In real time; set once the map is ready for players.</summary>
        public double? Deadline { get; set; }
    }
}
