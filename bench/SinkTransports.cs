namespace Vantrel.Bench;

/// <summary>A fake transport whose clients report ready and then discard all packets.</summary>
internal sealed class SinkTransports : TransportFactory
{
    private ITransportEvents? events;

    /// <summary>The total over all clients.</summary>
    public long BytesSent { get; set; }

    public override ITransport Create(ITransportEvents events)
    {
        this.events = events;
        return new Sink();
    }

    public Connection Join()
    {
        var connection = new SinkConnection(this);
        events!.Refuse(new ByteReader(new byte[4]));
        events.Connected(connection);
        events.Received(connection, new ByteReader(NetGuests.Ready));
        return connection;
    }

    public void Leave(Connection connection) => events!.Disconnected(connection, new DisconnectInfo(DisconnectReason.Other));

    private sealed class Sink : ITransport
    {
        public int Port => 0;

        public bool Listen(int port) => true;

        public Connection Connect(string address, int port, ReadOnlySpan<byte> greeting) =>
            throw new NotSupportedException();

        public void Poll() { }

        public void Flush() { }

        public void Dispose() { }
    }

    private sealed class SinkConnection(SinkTransports owner) : Connection
    {
        public override int MaxDatagram => 1020;

        public override void Send(ReadOnlySpan<byte> packet, bool reliable) => owner.BytesSent += packet.Length;

        public override void Disconnect(ReadOnlySpan<byte> extra) { }
    }
}
