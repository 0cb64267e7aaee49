namespace Vantrel.Game.Network;

// How characters come into the world. Each client sends its own as soon as its scene is there. Those that come before the
// world is ready wait, and so do those whose old connection hasn't ended yet.
public partial class LanRpgNetworkManager
{
    /// <summary>Seconds, a little more than it takes to notice that a connection is lost.</summary>
    private const double PATIENCE = 10;

    private readonly OrderedDictionary<long, PendingCharacter> pendingSpawnPlayerCharacters = [];

    /// <summary>
    /// On their way to another map, as they left the last one. What a guest sends there is as old as its arrival.
    /// </summary>
    private readonly Dictionary<long, PlayerCharacterData> travellers = [];

    /// <summary>Where the last change of the map led; none before the first.</summary>
    private Vector3? teleportPosition;

    protected override void SerializeClientReadyData(ByteWriter writer) => SelectedCharacter!.SerializeCharacterData(writer);

    protected override async Task<bool> DeserializeClientReadyData(long connectionId, ByteReader reader)
    {
        uint scene = SceneNumber;
        await World.NextFrame();
        // It may have left meanwhile, or all go elsewhere and it will ask again.
        if (scene != SceneNumber || GetPlayer(connectionId) is not { } player || playerCharacters.ContainsKey(connectionId))
            return false;
        if (Logs(NetLogLevel.Developer))
        {
            NetLog.Info(this, IsReadyToInstantiatePlayers
                ? "[LanRpgNetworkManager] Deserializing client ready extra"
                : "[LanRpgNetworkManager] Not ready to deserializing client ready extra");
        }
        if (!travellers.Remove(connectionId, out var character))
        {
            character = ReadCharacter(reader);
            if (character == null || !player.IsLocal && character.Id == SelectedCharacter?.Id)
                return Refuse(connectionId, "its character can't be read, or is the host's own");
        }
        if (IsReadyToInstantiatePlayers && !playerCharactersById.ContainsKey(character.Id))
            return SpawnPlayerCharacter(connectionId, character);
        pendingSpawnPlayerCharacters.TryAdd(connectionId, new PendingCharacter(character));
        return false;
    }

    protected override void OnPeerDisconnected(long connectionId, DisconnectInfo info)
    {
        pendingSpawnPlayerCharacters.Remove(connectionId);
        travellers.Remove(connectionId);
        UnregisterPlayerCharacter(connectionId);
        base.OnPeerDisconnected(connectionId, info);
    }

    /// <summary>None when it is damaged.</summary>
    private static PlayerCharacterData? ReadCharacter(ByteReader reader)
    {
        try
        {
            return new PlayerCharacterData().DeserializeCharacterData(reader);
        }
        catch (MalformedPacketException)
        {
            return null;
        }
    }

    private void LetInWaiting()
    {
        if (pendingSpawnPlayerCharacters.Count == 0 || !IsReadyToInstantiatePlayers)
            return;
        foreach (var (connectionId, pending) in pendingSpawnPlayerCharacters.ToArray())
        {
            bool isFree = !playerCharactersById.ContainsKey(pending.Character.Id);
            pending.Deadline ??= World.RealTime + PATIENCE;
            if (!isFree && World.RealTime < pending.Deadline)
                continue;
            // Taken out first: one that can't be spawned must not come again in the next frame.
            pendingSpawnPlayerCharacters.Remove(connectionId);
            if (isFree)
            {
                SetReady(connectionId);
                SpawnPlayerCharacter(connectionId, pending.Character);
            }
            else
            {
                Refuse(connectionId, "its character plays here already");
            }
        }
    }

    /// <returns>False when it can't play here; its connection ends then.</returns>
    private bool SpawnPlayerCharacter(long connectionId, PlayerCharacterData character)
    {
        if (character.GetEntityTemplate() is not BasePlayerCharacterEntity template)
        {
            NetLog.Error(this, $"[LanRpgNetworkManager] Cannot find player character with entity Id: {character.EntityId}");
            return Refuse(connectionId, "its body isn't known here");
        }
        if (RecordCheck.FindFault(character, isHosts: GetPlayer(connectionId)!.IsLocal) is { } recordFault)
            return Refuse(connectionId, $"its character can't play here, {recordFault}");
        if (character.CurrentMapName != CurrentMapInfo?.Id)
            character.CurrentPosition = teleportPosition ?? CurrentMapInfo?.StartPosition ?? Vector3.Zero;
        var entity = World.Instantiate(template, character.CurrentPosition, Quaternion.Identity);
        try
        {
            character.CloneTo(entity);
            entity.UserId = entity.Id;
            Parties.Rejoin(entity);
            Guilds.Rejoin(entity);
            Assets.Spawn(entity.Identity, connectionId);
            // Of all players only the host's own has its client here.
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
            Parties.SendGroup(entity);
            Guilds.SendGroup(entity);
            return true;
        }
        catch (Exception fault)
        {
            // The record is whatever its player has made of it.
            NetLog.Exception(this, fault);
            World.Destroy(entity.SceneObject);
            return Refuse(connectionId, "its character can't live here");
        }
    }

    private bool Refuse(long connectionId, string reason)
    {
        NetLog.Warning(this, $"Connection {connectionId} is refused: {reason}.");
        Server.Drop(connectionId);
        return false;
    }

    private sealed class PendingCharacter(PlayerCharacterData character)
    {
        public PlayerCharacterData Character => character;

        /// <summary>Real time; from the moment at which it could come in, if nobody else played with it.</summary>
        public double? Deadline { get; set; }
    }
}
