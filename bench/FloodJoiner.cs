using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Vantrel.Peers;

namespace Vantrel.Bench;

/// <summary>
/// A changed client of <see cref="Flood"/>'s host, which joins with a record of its choice, leaves as soon as its character
/// has spawned, and joins again.
/// </summary>
internal sealed class FloodJoiner(int port, byte[] greeting, byte[] record) : ITransportEvents
{
    private const ushort SCENE = 60000;
    private const ushort CLIENT_READY = 60001;

    private bool isOver;

    /// <summary>How often its character has spawned.</summary>
    public int Joins { get; private set; }

    public void Run(double seconds)
    {
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < seconds;)
        {
            isOver = false;
            using var transport = new UdpTransport(this, timeout: 5);
            transport.Connect("127.0.0.1", port, greeting);
            while (!isOver && watch.Elapsed.TotalSeconds < seconds)
            {
                transport.Poll();
                Thread.Sleep(1);
            }
        }
    }

    public byte[]? Refuse(ByteReader greeting) => [];

    public void Connected(Connection connection) { }

    public void Received(Connection connection, ByteReader packet)
    {
        packet.UInt32();
        while (packet.Remaining > 0 && !isOver)
        {
            var entry = new ByteReader(packet.Bytes(packet.PackedUInt<int>()).ToArray());
            var kind = (EntryKind)entry.Byte();
            if (kind == EntryKind.Message && entry.UInt16() == SCENE)
                SendReady(connection, entry.UInt32());
            if (kind != EntryKind.Spawn)
                continue;
            isOver = true;
            Joins++;
        }
    }

    public void Disconnected(Connection connection, DisconnectInfo info) => isOver = true;

    public void NetworkError(EndPoint? target, SocketError error) { }

    private void SendReady(Connection connection, uint scene)
    {
        var packet = new ForgedPacket();
        packet.AddMessage(CLIENT_READY, writer =>
        {
            writer.UInt32(scene);
            writer.Bytes(record);
        });
        packet.Send(connection);
    }
}
