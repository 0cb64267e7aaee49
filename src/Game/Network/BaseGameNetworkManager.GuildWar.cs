namespace Vantrel.Game.Network;

// The war between guilds joins the manager's steps like any other extension.
public abstract partial class BaseGameNetworkManager
{
    private const string GUILD_WAR_UPDATE = "Update_GuildWar";

    /// <summary>Of the message that tells how the war stands.</summary>
    public ushort guildWarStatusMsgType = 200;

    /// <summary>The castle's monsters are whole again after each round.</summary>
    public bool recoverMonstersWhenRoundEnd = true;

    public GuildWar GuildWar { get; }

    [DevExtMethods("OnServerOnlineSceneLoaded")]
    public void SendGuildWarStatus() => Server.Send(Server.ConnectionIds, guildWarStatusMsgType, GuildWar);

    protected virtual void HandleGuildWarStatusAtClient(long connectionId, ByteReader reader)
    {
        if (!IsServer)
            GuildWar.Deserialize(reader);
    }

    [DevExtMethods("RegisterClientMessages")]
    protected void RegisterGuildWarMessages() => Client.Handle(guildWarStatusMsgType, HandleGuildWarStatusAtClient);

    [DevExtMethods("OnStartServer")]
    protected void StartGuildWar() => World.CallRepeating(GUILD_WAR_UPDATE, 1, 1, GuildWar.Update);

    [DevExtMethods("OnPeerConnected")]
    protected void SendGuildWarStatus(long connectionId) => Server.Send(connectionId, guildWarStatusMsgType, GuildWar);

    [DevExtMethods("Clean")]
    protected void EndGuildWar()
    {
        World.CancelRepeating(GUILD_WAR_UPDATE);
        GuildWar.Reset();
    }
}
