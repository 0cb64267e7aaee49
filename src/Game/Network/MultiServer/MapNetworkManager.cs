namespace Vantrel.MMO;

/// <summary>
/// The game's network in the multi-server mode. On a client it is the connection to the character's map server, and follows
/// warps to other ones. A map server, which is another program (docs/servers.md), derives from it: here it only learns to
/// apply what other map servers have changed in parties and guilds.
/// </summary>
public partial class MapNetworkManager : BaseGameNetworkManager, IAppServer
{
    /// <summary>Seconds after which an instance that is empty should end.</summary>
    public const float TERMINATE_INSTANCE_DELAY = 30;

    /// <summary>Toward the central server; chosen by <c>useWebSocket</c> when unset.</summary>
    public TransportFactory? centralTransportFactory;
    public string centralNetworkAddress = "127.0.0.1";
    public int centralNetworkPort = 6000;

    /// <summary>The address that is announced to the central server.</summary>
    public string machineAddress = "127.0.0.1";

    /// <summary>Seconds between a map server's saves.</summary>
    public float autoSaveDuration = 2;

    /// <summary>Seconds that a map server waits for an instance to start; 0 waits for ever.</summary>
    public long mapSpawnDuration;

    /// <summary>Empty on an ordinary map.</summary>
    public string MapInstanceId { get; set; } = "";

    // Where characters enter the instance.
    public Vector3 MapInstanceWarpToPosition { get; set; }

    public bool MapInstanceWarpOverrideRotation { get; set; }

    public Vector3 MapInstanceWarpToRotation { get; set; }

    public string CentralNetworkAddress => centralNetworkAddress;

    public int CentralNetworkPort => centralNetworkPort;

    public string AppAddress => machineAddress;

    public int AppPort => IsServer ? Server.Port : networkPort;

    public string AppExtra => IsInstanceMap() ? MapInstanceId : CurrentMapInfo?.Id ?? "";

    public CentralServerPeerType PeerType =>
        IsInstanceMap() ? CentralServerPeerType.InstanceMapServer : CentralServerPeerType.MapServer;

    public override bool IsInstanceMap() => MapInstanceId.Length > 0;

    // From the chat relay. Changes of a group that this server doesn't hold are ignored.

    public virtual void OnUpdatePartyMember(UpdateSocialMemberMessage message) => UpdateMember(Parties, message);

    public virtual void OnUpdateGuildMember(UpdateSocialMemberMessage message) => UpdateMember(Guilds, message);

    public virtual void OnUpdateParty(UpdatePartyMessage message)
    {
        if (!TryGetParty(message.id, out var party))
            return;
        if (message.type == UpdatePartyMessage.UpdateType.Terminate)
            Parties.Terminate(party);
        else if (message.type is UpdatePartyMessage.UpdateType.ChangeLeader or UpdatePartyMessage.UpdateType.Setting)
            Parties.Update(party, message);
    }

    public virtual void OnUpdateGuild(UpdateGuildMessage message)
    {
        if (!TryGetGuild(message.id, out var guild))
            return;
        if (message.type == UpdateGuildMessage.UpdateType.Terminate)
            Guilds.Terminate(guild);
        else if (message.type is > UpdateGuildMessage.UpdateType.Create and < UpdateGuildMessage.UpdateType.UpdateStorage)
            Guilds.Update(guild, message);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Singleton == this)
            centralTransportFactory = ChooseFactory(centralTransportFactory);
    }

    /// <summary>Only the identity: the map server has it confirmed by the central server and loads the character.</summary>
    protected override void SerializeClientReadyData(ByteWriter writer)
    {
        writer.Text(MMOClientInstance.UserId);
        writer.Text(MMOClientInstance.AccessToken);
        writer.Text(MMOClientInstance.SelectCharacterId);
    }

    protected override void HandleWarpAtClient(long connectionId, ByteReader reader)
    {
        var message = reader.Value<MMOWarpMessage>();
        // Skips the home scene while switching servers. StartClient sets the name again.
        offlineScene = "";
        StopClient();
        StartClient(message.networkAddress, message.networkPort);
    }

    private static void UpdateMember<TGroup>(GroupService<TGroup> groups, UpdateSocialMemberMessage message)
        where TGroup : SocialGroupData
    {
        if (!groups.TryGet(message.id, out var group))
            return;
        if (message.type == UpdateSocialMemberMessage.UpdateType.Add)
            groups.AddMember(group, message.data);
        else if (message.type == UpdateSocialMemberMessage.UpdateType.Remove)
            groups.RemoveMember(group, message.data.id);
        else
            UpdateSocialGroupMember(group, message);
    }

    /// <summary>A client's identity that waits to be confirmed and spawned.</summary>
    public struct PendingSpawnPlayerCharacter
    {
        public long connectionId;
        public string userId;
        public string selectCharacterId;
    }

    /// <summary>Where a character goes when its instance is ready.</summary>
    public struct InstanceMapWarpingLocation
    {
        public string mapName;
        public Vector3 position;
        public bool overrideRotation;
        public Vector3 rotation;
    }
}
