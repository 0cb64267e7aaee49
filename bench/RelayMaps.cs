/*
 * Plays the map servers that load the relay or the plain socket of the parent process. Run prints
 * its ports, waits for the ports to talk to, connects one client per map and then loops at the
 * shared frame rate. Each turn writes one packet per map, sends it by the current route, collects
 * what has come back and then obeys waiting orders. WritePacket, WriteTraffic and WriteEntry build
 * the packet in the shared datagram writer, so it must be sent before the next map's is written.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using LiteNetLib;
using NetManager = LiteNetLib.NetManager;
using UpdateType = Vantrel.MMO.UpdateUserCharacterMessage.UpdateType;

namespace Vantrel.Bench;

/// <summary>
/// The other process of <see cref="Relay"/>: 50 map servers with 100 users each. Every second each reports all its users,
/// 15 party members and 5 lines of chat, and counts what comes back.
/// </summary>
internal sealed class RelayMaps : Benchmark
{
    private const int MAPS = 50;
    private const int USERS = 100;
    /// <summary>
    /// At 30 frames a second this makes 120 messages, the cycle that WriteTraffic divides among its
    /// kinds.
    /// </summary>
    private const int MESSAGES_A_FRAME = 4;

    private readonly ByteWriter datagram = new();
    private readonly ByteWriter payload = new();
    /// <summary>
    /// Must hold the largest datagram that Relay forwards; its packed ones have up to 1,020 bytes.
    /// </summary>
    private readonly byte[] buffer = new byte[2048];
    private long messagesSent, bytesReceived;

    /// <summary>
    /// Port 0 lets the system pick a free one, which callers read from LocalEndPoint. The large
    /// receive buffer holds the datagrams of all maps that arrive between two frames.
    /// </summary>
    public static Socket OpenSocket()
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        socket.ReceiveBufferSize = 1 << 20;
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return socket;
    }

    /// <summary>
    /// Prints the ports of its plain sockets and reads "connect RELAY PLAIN". Then "relay", "plain" and "nowhere" choose
    /// where the traffic goes, and "count" answers with the messages sent and the bytes received since the last line.
    /// </summary>
    public override void Run()
    {
        var orders = ReadOrders();
        var sockets = Enumerable.Range(0, MAPS).Select(static _ => OpenSocket()).ToArray();
        Console.WriteLine(string.Join(' ', sockets.Select(static socket => ((IPEndPoint)socket.LocalEndPoint!).Port)));
        // Take blocks until the line with the ports arrives. Without its first word, the relay's
        // port has index 0 and the plain socket's index 1.
        int[] ports = [.. orders.Take().Split(' ')[1..].Select(int.Parse)];
        var plain = new IPEndPoint(IPAddress.Loopback, ports[1]);
        var listener = new EventBasedNetListener();
        listener.NetworkReceiveEvent += (_, packet, _, _) => bytesReceived += packet.AvailableBytes;
        var relays = Enumerable.Range(0, MAPS).Select(_ => Connect(listener, ports[0])).ToArray();

        // Frame 0 is sent before any order is read, so the packet that adds the users goes to the
        // relay.
        string route = "relay";
        var watch = Stopwatch.StartNew();
        for (int frame = 0; !orders.IsCompleted; frame++)
        {
            for (int map = 0; map < MAPS; map++)
            {
                // The packet is written and its messages are counted on each route, even if it is
                // then sent nowhere.
                WritePacket(map, frame);
                if (route == "relay")
                    relays[map].FirstPeer!.Send(datagram.Written, DeliveryMethod.ReliableOrdered);
                else if (route == "plain")
                    sockets[map].SendTo(datagram.Written, plain);
                relays[map].PollEvents();
                // No thread does this work, so without these calls nothing would be received,
                // acknowledged or sent again.
                relays[map].ManualUpdate(1000f / Relay.FRAME_RATE);
                while (sockets[map].Available > 0)
                    bytesReceived += sockets[map].Receive(buffer);
            }
            // Any order resets the counters, a change of route as well as a count.
            while (orders.TryTake(out string? order))
            {
                if (order == "count")
                    Console.WriteLine($"{messagesSent} {bytesReceived}");
                else
                    route = order;
                (messagesSent, bytesReceived) = (0, 0);
            }
            Thread.Sleep(TimeSpan.FromSeconds(Math.Max(0, (double)frame / Relay.FRAME_RATE - watch.Elapsed.TotalSeconds)));
        }
    }

    private static UpdateUserCharacterMessage UserUpdate(UpdateType type, int user) => new()
    {
        type = type,
        data = new() { id = $"char{user:D8}", userId = $"user{user:D8}", characterName = $"Name{user}" },
    };

    /// <summary>Without the library's threads: waking them would be charged to the relay alone.</summary>
    private static NetManager Connect(INetEventListener listener, int port)
    {
        // While later clients connect, the earlier ones are not updated; the long timeout keeps
        // them from being dropped meanwhile.
        var client = new NetManager(listener) { AutoRecycle = true, IPv6Enabled = false, DisconnectTimeout = 60_000 };
        client.StartInManualMode(0);
        var peer = client.Connect(new IPEndPoint(IPAddress.Loopback, port), ReadOnlySpan<byte>.Empty);
        // Returns only when the connection stands, so Run can rely on FirstPeer.
        for (; peer.ConnectionState != ConnectionState.Connected; Thread.Sleep(1))
        {
            client.PollEvents();
            client.ManualUpdate(1);
        }
        return client;
    }

    /// <summary>The packet of frame 0 also adds the map server's users.</summary>
    private void WritePacket(int map, int frame)
    {
        datagram.Clear();
        datagram.UInt32(0);
        // Users are numbered across all maps: map 3 has 300 to 399.
        for (int i = 0; frame == 0 && i < USERS; i++)
            WriteEntry(MMOMessageTypes.UPDATE_MAP_USER, UserUpdate(UpdateType.Add, map * USERS + i));
        for (int i = 0; i < MESSAGES_A_FRAME; i++)
            WriteTraffic(map, frame * MESSAGES_A_FRAME + i);
    }

    private void WriteTraffic(int map, int number)
    {
        // Turns 0 to 99 update a user each, 100 to 114 a party member and 115 to 119 are chat.
        // Frame 28 has turns 112 to 115, three party members and the first line of chat; frame 30
        // starts again at 0.
        int turn = number % (MESSAGES_A_FRAME * Relay.FRAME_RATE);
        var user = UserUpdate(UpdateType.Online, map * USERS + turn % USERS);
        (ushort id, NetSerializable message) = turn switch
        {
            < USERS => (MMOMessageTypes.UPDATE_MAP_USER, (NetSerializable)user),
            < USERS + 15 => (MMOMessageTypes.UPDATE_PARTY_MEMBER, new UpdateSocialMemberMessage
            {
                type = UpdateSocialMemberMessage.UpdateType.Update,
                id = turn,
                isOnline = true,
                data = user.data,
            }),
            _ => (MMOMessageTypes.CHAT, new ChatMessage
            {
                channel = ChatChannel.Global,
                sender = user.data.characterName,
                message = "Who comes along to the keep tonight?",
            }),
        };
        WriteEntry(id, message);
    }

    private void WriteEntry(ushort id, NetSerializable message)
    {
        messagesSent++;
        // The payload is written apart because its length goes ahead of it.
        payload.Clear();
        message.Serialize(payload);
        // The length covers the zero byte, the two bytes of the id and the payload. It has to fit
        // into one byte, so messages must stay short: a payload of 60 bytes gives 63.
        datagram.Byte((byte)(payload.Length + 3));
        datagram.Byte(0);
        datagram.UInt16(id);
        datagram.Bytes(payload.Written);
    }
}
