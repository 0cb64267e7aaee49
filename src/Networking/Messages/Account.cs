namespace Vantrel.Networking.Messages;

/// <summary>
/// What one connection asks of a server: the entries that wait for their turn, and the cost of those that were handled,
/// which time pays back.
/// </summary>
internal sealed class Account
{
    /// <summary>In bytes: minutes of a client's traffic, or two of the largest messages.</summary>
    private const int MOST_WAITING = 2_000_000;

    /// <summary>What a waiting packet takes besides its bytes.</summary>
    private const int PACKET_OVERHEAD = 100;

    /// <summary>
    /// What a connection may make the server send, all the time and in a burst. A home's line carries the first, and the
    /// second is a small part of the backlog at which a receiver is dropped.
    /// </summary>
    private const double BYTES_A_SECOND = 250_000;
    private const double MOST_BYTES = 1_000_000;

    /// <summary>The seconds of work that a second pays back.</summary>
    private const double WORK_A_SECOND = 0.1;

    private readonly Queue<Waiting> packets = new();
    private int size;
    private double bytes;
    private double paidAt;

    /// <summary>The seconds that the server has worked for this connection lately.</summary>
    public double Work { get; private set; }

    /// <summary>The real time at which that work is paid back.</summary>
    public double PaidBack => paidAt + Work / WORK_A_SECOND;

    public bool IsWaiting => packets.Count > 0;

    /// <summary>The packet whose entries come next.</summary>
    public Waiting First => packets.Peek();

    /// <summary>Set when the connection has ended while entries of it wait.</summary>
    public DisconnectInfo? End { get; set; }

    /// <summary>The real time at which entries of an ended connection are given up.</summary>
    public double EndDue { get; set; }

    /// <summary>The real time at which it has waited long enough for others from its address; set on first asking.</summary>
    public double? JoinDue { get; set; }

    /// <summary>False when too much waits already.</summary>
    public bool TryAdd(uint tick, ByteReader packet)
    {
        if (size + packet.Remaining > MOST_WAITING)
            return false;
        size += packet.Remaining + PACKET_OVERHEAD;
        packets.Enqueue(new Waiting(tick, packet.Copy(), packet.Remaining + PACKET_OVERHEAD));
        return true;
    }

    public void RemoveFirst() => size -= packets.Dequeue().Size;

    public void Clear()
    {
        packets.Clear();
        (size, End) = (0, null);
    }

    public void AddWork(double seconds) => Work += seconds;

    public void AddBytes(long count) => bytes += count;

    /// <summary>
    /// Settles what time has paid back. False while what it has made the server send is more than its share.
    /// </summary>
    public bool MayAsk(double now)
    {
        double seconds = now - paidAt;
        paidAt = now;
        Work = Math.Max(0, Work - seconds * WORK_A_SECOND);
        bytes = Math.Max(0, bytes - seconds * BYTES_A_SECOND);
        return bytes < MOST_BYTES;
    }

    public readonly record struct Waiting(uint Tick, ByteReader Packet, int Size);
}
