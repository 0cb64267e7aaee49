/*
 * Writes a line into Diary when hooks of the network manager run, so that tests can compare what
 * ran and in which order. The recording hooks go through Write, which also calls OnLine, so a test
 * can start or stop the network in the middle of a hook. LetsIn and Release set what the ready
 * check and the version hook return.
 */
namespace Vantrel.Networking.Tests.Managers;

/// <summary>Records which hooks run, and lets tests act inside them.</summary>
public class Diarist : NetGameManager
{
    public readonly List<string> Diary = [];

    /// <summary>Called for each recorded line; may stop or start the network.</summary>
    public Action<string>? OnLine { get; set; }

    /// <summary>What the ready check returns, a frame later.</summary>
    public bool LetsIn { get; set; } = true;

    public uint Release { get; set; } = 4;

    protected override void RegisterServerMessages()
    {
        base.RegisterServerMessages();
        Write("server messages");
    }

    protected override void RegisterClientMessages()
    {
        base.RegisterClientMessages();
        Write("client messages");
    }

    protected override void OnStartServer() => Write("start server");

    protected override void OnStopServer()
    {
        // Written before the base call, so the line shows IsServer as it is on entry.
        Write($"stop server {IsServer}");
        base.OnStopServer();
    }

    protected override void OnStartClient(NetClient client) => Write("start client");

    protected override void OnStopClient() => Write($"stop client {IsServer}");

    protected override void OnStopHost() => Write("stop host");

    protected override void OnClientConnected() => Write("connected");

    protected override void OnClientDisconnected(DisconnectInfo info) => Write($"disconnected {info.Reason}");

    protected override void OnPeerConnected(long connectionId) => Write("peer");

    protected override void OnPeerDisconnected(long connectionId, DisconnectInfo info)
    {
        Write($"peer gone {info.Reason}");
        base.OnPeerDisconnected(connectionId, info);
    }

    protected override void OnServerOnlineSceneLoaded() => Write($"server scene {World.ActiveScene.Name}");

    protected override void OnClientOnlineSceneLoaded() => Write($"client scene {World.ActiveScene.Name}");

    protected override uint PacketVersion() => Release;

    protected override void SerializeClientReadyData(ByteWriter writer) => writer.Text("Ann");

    protected override async Task<bool> DeserializeClientReadyData(long connectionId, ByteReader reader)
    {
        // The text is read only after the wait, so the reader's bytes must still be there a frame
        // later.
        await World.NextFrame();
        Write($"ready {reader.Text()}");
        return LetsIn;
    }

    private void Write(string line)
    {
        // Added before OnLine runs, so lines caused by the callback stand after this one.
        Diary.Add(line);
        OnLine?.Invoke(line);
    }
}
