namespace Vantrel.Game.Network;

// The guild war hooks into the manager like any other extension.
public abstract partial class BaseGameNetworkManager
{
    /// <summary>The id of the guild war status message.</summary>
    public ushort guildWarStatusMsgType = 200;

    /// <summary>The castle's monsters are healed after each round.</summary>
    public bool recoverMonstersWhenRoundEnd = true;

    public GuildWar GuildWar { get; }

    public void SendGuildWarStatus() => Server.Send(Server.ConnectionIds, guildWarStatusMsgType, GuildWar);

    public void SendGuildWarStatus(long connectionId) => Server.Send(connectionId, guildWarStatusMsgType, GuildWar);

    protected virtual void HandleGuildWarStatusAtClient(long connectionId, ByteReader reader)
    {
        if (!IsServer)
            GuildWar.Deserialize(reader);
    }

    [DevExtMethods("RegisterClientMessages")]
    protected void RegisterClientMessages_GuildWar() =>
        Client.Handle(guildWarStatusMsgType, HandleGuildWarStatusAtClient);

    [DevExtMethods("OnStartServer")]
    protected void OnStartServer_GuildWar() =>
        World.CallRepeating(nameof(GuildWar.Update_GuildWar), 1, 1, GuildWar.Update_GuildWar);

    [DevExtMethods("OnPeerConnected")]
    protected void OnPeerConnected_GuildWar(long connectionId) => SendGuildWarStatus(connectionId);

    [DevExtMethods("OnServerOnlineSceneLoaded")]
    protected void OnServerOnlineSceneLoaded_GuildWar() => SendGuildWarStatus();

    [DevExtMethods("Clean")]
    protected void Clean_GuildWar()
    {
        World.CancelRepeating(nameof(GuildWar.Update_GuildWar));
        GuildWar.Reset();
    }
}
