using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using LiteNetLib;
using NetManager = LiteNetLib.NetManager;

namespace Vantrel.Bench;

/// <summary>
/// The other process of <see cref="Net"/>, which starts it: 200 clients that only count what comes, and as many plain
/// sockets. It obeys the lines that it reads and ends with its input.
/// </summary>
internal sealed class NetGuests : Benchmark
{
    /// <summary>Tells a server that its first scene is there.</summary>
    public static readonly byte[] Ready = [0, 0, 0, 0, 7, 0, 0x61, 0xEA, 1, 0, 0, 0];

    private readonly EventBasedNetListener listener = new();
    private readonly List<NetManager> clients = [];
    private readonly List<Socket> sockets = [];
    private readonly ByteReader reader = new();
    private long placements, changes;

    /// <summary>
    /// Reads "port" numbers of the plain sockets, then "connect PORT", then "count", which answers with bytes, datagrams,
    /// places and field changes of all clients since the last time.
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
                Obey(line.Split(' '));
        }
    }

    private void Obey(string[] words)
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
