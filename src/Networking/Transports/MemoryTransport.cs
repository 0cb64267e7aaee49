namespace Vantrel.Networking.Transports;

/// <summary>
/// An in-process network with adjustable delay, jitter and loss, for tests and for a host's own client. The test sets its
/// time, so a seed gives the same run each time.
/// </summary>
public sealed class MemoryNetwork(int seed)
{
    private readonly Random random = new(seed);

    /// <summary>All times in seconds.</summary>
    public double Now { get; set; }
    public double Delay { get; set; }
    public double Jitter { get; set; }

    /// <summary>The share of packets that are lost; reliable ones are delayed instead.</summary>
    public double Loss { get; set; }

    internal Dictionary<int, MemoryTransport> Listeners { get; } = [];

    internal bool Loses() => Loss > 0 && random.NextDouble() < Loss;

    /// <summary>When a packet sent now arrives; a lost reliable one arrives after its retransmission.</summary>
    internal double Arrival(bool reliable)
    {
        double due = Now + Delay + (Jitter > 0 ? random.NextDouble() * Jitter : 0);
        while (reliable && Loses())
            due += 2 * Delay + 0.05;
        return due;
    }
}

/// <summary>
/// Joins a server and its clients inside one process. Packets are copied and arrive at the receiver's next poll, never
/// inside the call that sends them.
/// </summary>
internal sealed class MemoryTransport(ITransportEvents events, MemoryNetwork network) : LinkTransport(events)
{
    /// <summary>The time-out for a silent peer, in seconds; the same as with UDP.</summary>
    private const double SILENCE = 5;

    private readonly MemoryNetwork network = network;
    private readonly PriorityQueue<Arrival, (double Due, long Order)> inbox = new();
    private long arrivals;

    public override bool Listen(int port)
    {
        Port = port > 0 ? port : network.Listeners.Keys.DefaultIfEmpty().Max() + 1;
        return network.Listeners.TryAdd(Port, this);
    }

    public override Connection Connect(string address, int port, ReadOnlySpan<byte> greeting)
    {
        var near = new MemoryLink(this);
        if (network.Listeners.TryGetValue(port, out var server))
        {
            near.Other = new MemoryLink(server) { Other = near };
            near.Write(Kind.Greeting, greeting);
        }
        else
        {
            near.Receive(Kind.End, [], reason: DisconnectReason.ConnectionFailed);
        }
        return near;
    }

    public override void Dispose()
    {
        base.Dispose();
        if (network.Listeners.GetValueOrDefault(Port) == this)
            network.Listeners.Remove(Port);
    }

    /// <summary>Simulates a cut cable: the other side only notices by time-out.</summary>
    internal void Vanish()
    {
        foreach (MemoryLink link in Links)
            link.Other?.Receive(Kind.End, [], reason: DisconnectReason.Timeout, delay: SILENCE);
        Links.Clear();
        Dispose();
    }

    protected override bool TryTake(out Arrival arrival)
    {
        bool isDue = inbox.TryPeek(out arrival, out var at) && at.Due <= network.Now;
        if (isDue)
            inbox.Dequeue();
        return isDue;
    }

    private sealed class MemoryLink : Link
    {
        private readonly MemoryTransport owner;
        private double lastReliable;

        public MemoryLink(MemoryTransport owner)
        {
            this.owner = owner;
            owner.Links.Add(this);
        }

        public MemoryLink? Other { get; set; }

        public override int MaxDatagram => 1020;

        public override void Write(
            Kind kind, ReadOnlySpan<byte> data, bool reliable = true, DisconnectReason reason = default) =>
            Other?.Receive(kind, data, reliable, reason);

        public void Receive(
            Kind kind, ReadOnlySpan<byte> data, bool reliable = true, DisconnectReason reason = default, double delay = 0)
        {
            if (owner.IsStopped || !reliable && owner.network.Loses())
                return;
            double due = owner.network.Arrival(reliable) + delay;
            if (reliable)
                due = lastReliable = Math.Max(due, lastReliable);
            owner.inbox.Enqueue(new Arrival(this, kind, data.ToArray(), reason), (due, owner.arrivals++));
        }

        protected override void End() => Receive(Kind.End, [], reason: DisconnectReason.Other);
    }
}
