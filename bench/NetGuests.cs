using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using LiteNetLib;
using NetManager = LiteNetLib.NetManager;

namespace Vantrel.Bench;

/// <summary>
/// The helper process of <see cref="Net"/>: 200 clients that only count what they receive, and as many plain sockets. It
/// reads commands from standard input and exits when that ends.
/// </summary>
internal sealed class NetGuests : Benchmark
{
    /// <summary>The packet by which a client reports that its first scene is loaded.</summary>
    public static readonly byte[] Ready = [0, 0, 0, 0, 7, 0, 0x61, 0xEA, 1, 0, 0, 0];

    private readonly EventBasedNetListener listener = new();
    private readonly List<NetManager> clients = [];
    private readonly List<Socket> sockets = [];
    private readonly ByteReader reader = new();
    private long placements, changes;

    /// <summary>
    /// Prints the ports of its plain sockets, then reads "connect PORT" and "count". The latter prints the bytes, datagrams,
    /// position updates and field changes of all clients since the last count.
    /// </summary>
    public override void Run()
    {
        var lines = ReadOrders();
        listener.NetworkReceiveEvent += (_, packet, _, _) => Count(packet);
        listener.PeerConnectedEvent += peer => peer.Send(Ready, DeliveryMethod.ReliableOrdered);
        for (int i = 0; i < Herd.PLAYERS; i++)
        {
            var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { Blocking = false };
            socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
            sockets.Add(socket);
        }
        Console.WriteLine(string.Join(' ', sockets.Select(socket => ((IPEndPoint)socket.LocalEndPoint!).Port)));

        // The library is used without its threads: 400 of them waking up would be charged to the server.
        byte[] buffer = new byte[2000];
        for (long last = Stopwatch.GetTimestamp(), now; !lines.IsCompleted; last = now, Thread.Sleep(2))
        {
            now = Stopwatch.GetTimestamp();
            foreach (var client in clients)
            {
                client.PollEvents();
                client.ManualUpdate((float)Stopwatch.GetElapsedTime(last, now).TotalMilliseconds);
            }
            foreach (var socket in sockets)
            {
                while (socket.Available > 0)
                    socket.Receive(buffer);
            }
            if (lines.TryTake(out string? line))
                RunCommand(line.Split(' '));
        }
    }

    private void RunCommand(string[] words)
    {
        if (words[0] == "connect")
        {
            for (int i = 0; i < Herd.PLAYERS; i++)
            {
                var client = new NetManager(listener) { AutoRecycle = true, IPv6Enabled = false, EnableStatistics = true };
                client.StartInManualMode(0);
                client.Connect(new IPEndPoint(IPAddress.Loopback, int.Parse(words[1])), new byte[4]);
                clients.Add(client);
            }
            return;
        }
        Console.WriteLine($"{clients.Sum(client => client.Statistics.BytesReceived)} "
            + $"{clients.Sum(client => client.Statistics.PacketsReceived)} {placements} {changes}");
        (placements, changes) = (0, 0);
        foreach (var client in clients)
            client.Statistics.Reset();
    }

    private void Count(NetPacketReader packet)
    {
        reader.Reset(packet.RawData, packet.Position, packet.AvailableBytes);
        reader.UInt32();
        while (reader.Remaining > 0)
        {
            int length = reader.PackedUInt<int>();
            byte kind = reader.Bytes(length)[0];
            placements += kind == 7 ? 1 : 0;
            changes += kind == 3 ? 2 : 0;
        }
    }
}
