using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using LiteNetLib;
using LiteNetLib.Layers;
using Library = LiteNetLib;

namespace Vantrel.Networking.Transports;

/// <summary>
/// Reliable UDP. The library's own threads send, acknowledge and keep connections alive while the game loads a scene.
/// A server may do without them; then all that happens in <see cref="Poll"/> and <see cref="Flush"/>.
/// </summary>
internal sealed class UdpTransport : ITransport, INetEventListener
{
    private readonly ITransportEvents events;
    private readonly Library.NetManager manager;
    private readonly ByteReader reader = new();
    private readonly List<(UdpConnection Connection, Task<IPEndPoint> Lookup, byte[] Greeting)> lookups = [];
    private readonly bool listensWithoutThreads;

    /// <summary>Without threads the library tells of an end at once, even while the server walks its connections.</summary>
    private readonly Queue<(UdpConnection Connection, DisconnectInfo Info)> ended = new();

    /// <summary>Since the last flush; it runs only without threads.</summary>
    private readonly Stopwatch manualClock = new();

    /// <summary>Held while the library gets a new peer.</summary>
    private readonly Lock adding = new();

    static UdpTransport() => NetDebug.Logger = new LibraryLog();

    /// <param name="timeout">Seconds.</param>
    public UdpTransport(ITransportEvents events, float timeout, bool listensWithoutThreads = false)
    {
        this.events = events;
        this.listensWithoutThreads = listensWithoutThreads;
        manager = new Library.NetManager(this, new PeersFirst(adding))
        {
            AutoRecycle = true,
            DisconnectTimeout = (int)(timeout * 1000),
            IPv6Enabled = false,
            MaxFragmentsCount = 1024, // messages up to 1 MB; what a hostile peer can make us hold goes with it
            MaxPacketPerManualReceive = 4096, // a flood must not hold up the frame
            PacketPoolSize = 4096, // packets stay out until they are acknowledged
        };
    }

    public int Port => manager.LocalPort;

    public int Arriving { get; private set; }

    // After a stop or a disconnect inside a handler the library still raises the rest of its batch.
    private bool IsStopped => !manager.IsRunning;

    public bool Listen(int port)
    {
        if (!listensWithoutThreads)
            return manager.Start(port);
        manualClock.Start();
        return manager.StartInManualMode(port);
    }

    public Connection Connect(string address, int port, ReadOnlySpan<byte> greeting)
    {
        // A client should fail at once when the host is unreachable; a server waits for the route to return.
        manager.DisconnectOnUnreachable = true;
        if (!manager.IsRunning)
            manager.Start();
        var connection = new UdpConnection();
        lookups.Add((connection, LookUp(address, port), greeting.ToArray()));
        return connection;
    }

    public void Poll()
    {
        if (IsStopped)
            return;
        for (int i = lookups.Count - 1; i >= 0; i--)
        {
            var (connection, lookup, greeting) = lookups[i];
            if (!lookup.IsCompleted)
                continue;
            lookups.RemoveAt(i);
            if (lookup.IsCompletedSuccessfully)
            {
                lock (adding)
                    connection.Attach(manager.Connect(lookup.Result, greeting));
            }
            else if (lookup.Exception?.InnerException is ArgumentException)
                events.Disconnected(connection, new DisconnectInfo(DisconnectReason.ConnectionFailed));
            else
                events.Disconnected(connection, new DisconnectInfo(DisconnectReason.UnknownAddress));
        }
        manager.PollEvents();
        while (!IsStopped && ended.TryDequeue(out var end))
            events.Disconnected(end.Connection, end.Info);
    }

    public void Flush()
    {
        if (!manualClock.IsRunning)
        {
            manager.TriggerUpdate();
            return;
        }
        float milliseconds = (float)manualClock.Elapsed.TotalMilliseconds;
        manualClock.Restart();
        manager.ManualUpdate(milliseconds);
    }

    public void Dispose() => manager.Stop();

    void INetEventListener.OnConnectionRequest(ConnectionRequest request)
    {
        if (IsStopped)
            return;
        var greeting = request.Data;
        reader.Reset(greeting.RawData ?? [], greeting.Position, greeting.AvailableBytes);
        // A forced refusal with data costs one packet; a plain one keeps a dead peer for five seconds, and a forced one
        // without data sends nothing, so the client keeps retrying.
        if (events.Refuse(reader) is { } refusal)
        {
            request.RejectForce(refusal.Length > 0 ? refusal : [0]);
            return;
        }
        NetPeer accepted;
        lock (adding)
            accepted = request.Accept();
        // A copy of a request that is just being accepted brings the same peer again, and no second event.
        if (accepted is { Tag: null })
        {
            new UdpConnection().Attach(accepted);
            Arriving++;
        }
    }

    void INetEventListener.OnPeerConnected(NetPeer peer)
    {
        if (IsStopped)
            return;
        // Without threads this runs before the acceptance returns.
        if (peer.Tag == null)
            new UdpConnection().Attach(peer);
        else if (Arriving > 0)
            Arriving--;
        events.Connected((UdpConnection)peer.Tag!);
    }

    void INetEventListener.OnNetworkReceive(NetPeer peer, NetPacketReader packet, byte channel, DeliveryMethod method)
    {
        var connection = (UdpConnection)peer.Tag;
        if (IsStopped || connection.IsClosed)
            return;
        reader.Reset(packet.RawData, packet.Position, packet.AvailableBytes);
        events.Received(connection, reader);
    }

    void INetEventListener.OnPeerDisconnected(NetPeer peer, Library.DisconnectInfo info)
    {
        if (IsStopped)
            return;
        byte[] extra = info.AdditionalData is { IsNull: false } data ? data.GetRemainingBytes() : [];
        // Only a kicked client gets data, at least the trailing byte; a server that shuts down sends none.
        bool isDropped = info.Reason == Library.DisconnectReason.RemoteConnectionClose && extra.Length > 0;
        var reason = isDropped ? DisconnectReason.Dropped : Translate(info.Reason);
        var end = new DisconnectInfo(reason, isDropped ? extra[..^1] : extra);
        if (manualClock.IsRunning)
            ended.Enqueue(((UdpConnection)peer.Tag, end));
        else
            events.Disconnected((UdpConnection)peer.Tag, end);
    }

    void INetEventListener.OnNetworkError(IPEndPoint endPoint, SocketError error)
    {
        if (!IsStopped)
            events.NetworkError(endPoint, error);
    }

    void INetEventListener.OnNetworkReceiveUnconnected(
        IPEndPoint endPoint, NetPacketReader packet, UnconnectedMessageType type)
    { }

    void INetEventListener.OnNetworkLatencyUpdate(NetPeer peer, int latency) { }

    /// <summary>
    /// Fails for what can't be an address or a port. The library would look the name up on the caller's thread and might
    /// pick an address family that is off.
    /// </summary>
    private static async Task<IPEndPoint> LookUp(string address, int port)
    {
        var found = await Dns.GetHostAddressesAsync(address, AddressFamily.InterNetwork).ConfigureAwait(false);
        return new IPEndPoint(found[0], port);
    }

    private static DisconnectReason Translate(Library.DisconnectReason reason) => reason switch
    {
        Library.DisconnectReason.ConnectionFailed => DisconnectReason.ConnectionFailed,
        // A restarted server no longer knows its old peers.
        Library.DisconnectReason.Timeout or Library.DisconnectReason.PeerNotFound => DisconnectReason.Timeout,
        Library.DisconnectReason.HostUnreachable or Library.DisconnectReason.NetworkUnreachable =>
            DisconnectReason.HostUnreachable,
        Library.DisconnectReason.RemoteConnectionClose => DisconnectReason.RemoteClosed,
        Library.DisconnectReason.ConnectionRejected => DisconnectReason.Rejected,
        Library.DisconnectReason.InvalidProtocol => DisconnectReason.InvalidProtocol,
        _ => DisconnectReason.Other,
    };

    private sealed class UdpConnection : Connection
    {
        private NetPeer? peer;

        public bool IsClosed { get; private set; }

        public override IPAddress Address => peer?.Address ?? IPAddress.None;

        public override int MaxDatagram => peer?.GetMaxSinglePacketSize(DeliveryMethod.ReliableOrdered) ?? 0;

        // Each packet takes a whole buffer, however small it is.
        public override long Backlog => (long)(peer?.GetPacketsCountInReliableQueue(0, ordered: true) ?? 0) * MaxDatagram;

        public void Attach(NetPeer newPeer)
        {
            peer = newPeer;
            peer.Tag = this;
        }

        public override void Send(ReadOnlySpan<byte> packet, bool reliable) =>
            peer?.Send(packet, reliable ? DeliveryMethod.ReliableOrdered : DeliveryMethod.Unreliable);

        public override void Disconnect(ReadOnlySpan<byte> extra)
        {
            IsClosed = true;
            peer?.Disconnect([.. extra, 0]);
        }
    }

    /// <summary>
    /// The library greets a new peer before it knows that peer itself, and turns away whoever it doesn't know. On a busy
    /// machine the reply can arrive in between, so the receiving thread waits here.
    /// </summary>
    private sealed class PeersFirst(Lock adding) : PacketLayerBase(extraPacketSizeForLayer: 0)
    {
        public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
        {
            adding.Enter();
            adding.Exit();
        }

        public override void ProcessOutBoundPacket(
            ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
        { }
    }

    /// <summary>
    /// Rate-limits the library's log: it writes a line, on its own threads, for each bad datagram that anyone sends, which
    /// could fill a disk. None of them is an error of ours.
    /// </summary>
    private sealed class LibraryLog : INetLogger
    {
        private const int LINES_A_MINUTE = 20;

        private readonly Lock sync = new();
        private long minute;
        private int lines;

        // The text may contain braces, so it is not a format.
        public void WriteNet(Library.NetLogLevel level, string text, params object[] args)
        {
            lock (sync)
            {
                long now = Environment.TickCount64 / 60_000;
                if (now != minute)
                    (minute, lines) = (now, 0);
                if (++lines > LINES_A_MINUTE)
                    return;
            }
            // The remaining lines are the library's stack trace, even for a taken port.
            string first = text.Split('\n', 2)[0];
            if (level is Library.NetLogLevel.Warning or Library.NetLogLevel.Error)
                NetLog.Warning("UDP", first);
            else
                NetLog.Info("UDP", first);
        }
    }
}
