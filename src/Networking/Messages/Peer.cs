namespace Vantrel.Networking.Messages;

/// <summary>The first byte of each entry in a packet.</summary>
internal enum EntryKind : byte
{
    /// <summary>Id, payload.</summary>
    Message,

    /// <summary>Object, template or place in the scene, whole state.</summary>
    Spawn,

    /// <summary>Object, reason.</summary>
    Leave,

    /// <summary>Object, (element, value)...</summary>
    Fields,

    /// <summary>Object, element, (operation, index, value)...</summary>
    List,

    /// <summary>Object, component, call, arguments.</summary>
    Call,

    /// <summary>Like <see cref="Call"/>, for calls of which only the newest counts.</summary>
    RepeatedCall,

    /// <summary>Object, teleport number, position, yaw.</summary>
    Placement,

    /// <summary>Object, teleport number, position, rotation.</summary>
    Teleport,

    /// <summary>Object, whether it is the receiver's.</summary>
    Owner,
}

/// <summary>A range of a frame's shared bytes.</summary>
internal readonly record struct Entry(int Start, int Length);

/// <summary>
/// One connection with its queued entries. An entry is encoded once into the frame's bytes and may be queued for many
/// peers; at the frame's end each peer packs its entries into few packets: the tick (4 bytes), then every entry after its
/// packed length.
/// </summary>
internal sealed class Peer(Connection connection, long senderId)
{
    private const int MAX_LOG_LINES = 20;

    /// <summary>The receivers' size limit; a rejected packet would block all later ones.</summary>
    private const int MAX_PACKET = 1_000_000;
    private const int LENGTH_BYTES = 3;

    /// <summary>In bytes; many times what a joining client receives in a crowded world.</summary>
    internal const int MAX_BACKLOG = 16_000_000;

    private readonly List<Entry> reliable = [];
    private readonly List<Entry> unreliable = [];
    private PeerClock clock;
    private int logLines;

    public Connection Connection => connection;

    /// <summary>Used only by servers.</summary>
    public Account Account { get; } = new();

    /// <summary>The id that handlers get: the connection's on a server, −1 for a client's server.</summary>
    public long Id => senderId;

    /// <summary>True while connected. Otherwise entries are dropped in both directions.</summary>
    public bool IsOpen { get; set; }

    public void Add(Entry entry, bool isReliable)
    {
        if (IsOpen)
            (isReliable ? reliable : unreliable).Add(entry);
    }

    /// <summary>The disconnect is raised with the transport's next events.</summary>
    public void Drop(ReadOnlySpan<byte> extra = default)
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        connection.Disconnect(extra);
    }

    /// <summary>When it sent a packet, in this process's real time.</summary>
    public double TimeOf(uint tick, double now) => clock.Read(tick, now);

    /// <param name="frame">The bytes that the entries point into.</param>
    /// <param name="packet">Scratch space, shared by all peers.</param>
    public void Flush(uint tick, ReadOnlySpan<byte> frame, ByteWriter packet)
    {
        Pack(reliable, true, tick, frame, packet);
        Pack(unreliable, false, tick, frame, packet);
    }

    /// <summary>Logs a warning about this peer's input. Limited per peer, or it could fill the disk.</summary>
    public void LogBadInput(string text)
    {
        if (MayLog())
            NetLog.Warning(this, text);
    }

    /// <summary>Logs an exception that a handler threw on this peer's input, under the same limit.</summary>
    public void LogHandlerFault(Exception fault)
    {
        if (MayLog())
            NetLog.Exception(this, fault);
    }

    public override string ToString() => senderId < 0 ? "Server" : $"Connection {senderId}";

    private bool MayLog() => logLines < MAX_LOG_LINES && ++logLines > 0;

    private void Pack(List<Entry> entries, bool isReliable, uint tick, ReadOnlySpan<byte> frame, ByteWriter packet)
    {
        if (entries.Count == 0)
            return;
        int limit = connection.MaxDatagram;
        packet.Clear();
        foreach (var entry in entries)
        {
            if (!IsOpen)
                break;
            if (packet.Length > 0 && packet.Length + LENGTH_BYTES + entry.Length > limit)
                Send();
            if (packet.Length == 0)
                packet.UInt32(tick);
            packet.PackedUInt((uint)entry.Length);
            packet.Bytes(frame.Slice(entry.Start, entry.Length));
        }
        Send();
        entries.Clear();

        void Send()
        {
            // A packet larger than a datagram is fragmented, which needs the reliable channel.
            if (packet.Length <= MAX_PACKET)
                connection.Send(packet.Written, isReliable || packet.Length > limit);
            else
                NetLog.Error(this, $"A message of {packet.Length} bytes is too large and wasn't sent.");
            packet.Clear();
            if (IsOpen && connection.Backlog > MAX_BACKLOG)
            {
                NetLog.Warning(this, "Dropped: its send backlog is too large.");
                Drop();
            }
        }
    }
}
