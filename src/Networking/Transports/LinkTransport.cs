namespace Vantrel.Networking.Transports;

/// <summary>
/// The base of message transports that need their own connection handshake: the client sends a greeting, and the server
/// answers with a welcome or an end.
/// </summary>
internal abstract class LinkTransport(ITransportEvents events) : ITransport
{
    private readonly ByteReader reader = new();

    protected enum Kind : byte
    {
        Greeting,
        Welcome,
        Packet,
        End,
    }

    public int Port { get; protected set; }

    protected bool IsStopped { get; private set; }

    protected List<Link> Links { get; } = [];

    public abstract bool Listen(int port);

    public abstract Connection Connect(string address, int port, ReadOnlySpan<byte> greeting);

    public void Poll()
    {
        while (!IsStopped && TryTake(out var arrival))
        {
            var link = arrival.To;
            reader.Reset(arrival.Data, 0, arrival.Data.Length);
            switch (arrival.Kind)
            {
                case Kind.Greeting when events.Refuse(reader) is { } refusal:
                    Links.Remove(link);
                    link.Write(Kind.End, refusal, reason: DisconnectReason.Rejected);
                    break;
                case Kind.Greeting:
                    link.Write(Kind.Welcome, []);
                    link.IsOpen = true;
                    events.Connected(link);
                    break;
                case Kind.Welcome:
                    link.IsOpen = true;
                    events.Connected(link);
                    break;
                case Kind.Packet when link.IsOpen:
                    events.Received(link, reader);
                    break;
                case Kind.End when Links.Remove(link):
                    link.IsOpen = false;
                    events.Disconnected(link, new DisconnectInfo(arrival.Reason, arrival.Data));
                    break;
            }
        }
    }

    public virtual void Flush() { }

    public virtual void Dispose()
    {
        if (IsStopped)
            return;
        IsStopped = true;
        foreach (var link in Links)
            link.Write(Kind.End, [], reason: DisconnectReason.RemoteClosed);
        Links.Clear();
    }

    /// <summary>Takes the next arrival that is due.</summary>
    protected abstract bool TryTake(out Arrival arrival);

    protected readonly record struct Arrival(Link To, Kind Kind, byte[] Data, DisconnectReason Reason);

    protected abstract class Link : Connection
    {
        public bool IsOpen { get; set; }

        public override void Send(ReadOnlySpan<byte> packet, bool reliable)
        {
            if (!reliable && packet.Length > MaxDatagram)
                throw new ArgumentException($"An unreliable packet of {packet.Length} bytes is too large.");
            if (IsOpen)
                Write(Kind.Packet, packet, reliable);
        }

        public override void Disconnect(ReadOnlySpan<byte> extra)
        {
            IsOpen = false;
            Write(Kind.End, extra, reason: DisconnectReason.Dropped);
            End();
        }

        /// <summary>Sends to the other side, whether or not the link is open.</summary>
        public abstract void Write(
            Kind kind, ReadOnlySpan<byte> data, bool reliable = true, DisconnectReason reason = default);

        /// <summary>Queues the local disconnect event after this side has disconnected.</summary>
        protected abstract void End();
    }
}
