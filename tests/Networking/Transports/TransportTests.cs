using System.Collections.Concurrent;
using System.Globalization;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Vantrel.Networking.Tests.Transports;

/// <summary>The same contract for every transport, so that the memory transport can stand in for the network.</summary>
public class TransportTests
{
    private readonly MemoryNetwork memory = new(1);

    public enum Kind
    {
        Memory,
        Udp,
        UdpWithoutThreads,
        WebSocket,
    }

    [Test]
    public void ConnectionsLiveAndEndAlike([Values] Kind kind)
    {
        Listener serverLog = new(), clientLog = new(), oldLog = new();
        using var server = Create(kind, serverLog);
        Assert.That(server.Listen(0));
        int port = server.Port;

        using var old = Create(kind, oldLog);
        old.Connect("127.0.0.1", port, [3]);
        Until(() => oldLog.Lines.Count > 0, server, old);
        Assert.That(oldLog.Lines, Is.EqualTo(new[] { "Rejected old" }));

        using var client = Create(kind, clientLog);
        var near = client.Connect("127.0.0.1", port, [4]);
        near.Send([1], reliable: true);
        Until(() => serverLog.Connections.Count > 0 && clientLog.Connections.Count > 0, server, client);

        // Reliable packets of any size keep their order. Those sent before the connection was established are lost.
        byte[][] sent = [[1], new byte[60_000], [2, 2], new byte[1_000_000], [3]];
        new Random(1).NextBytes(sent[1]);
        foreach (byte[] packet in sent)
            near.Send(packet, reliable: true);
        Until(() => serverLog.Packets.Count == 5, server, client);
        Assert.That(serverLog.Packets, Is.EqualTo(sent));

        // A dropped client learns why, and what else it has sent is ignored.
        near.Send([9], reliable: true);
        near.Send([9], reliable: true);
        Until(() => clientLog.Lines.Count == 2 && serverLog.Lines.Count == 2, server, client);
        Assert.That(clientLog.Lines, Is.EqualTo(new[] { "connected", "Dropped bye" }));
        Assert.That(serverLog.Packets, Has.Count.EqualTo(6));

        // The next client gets another id and finds the server closing.
        Listener nextLog = new();
        using var next = Create(kind, nextLog);
        next.Connect("127.0.0.1", port, [4]);
        Until(() => serverLog.Connections.Count == 2 && nextLog.Connections.Count == 1, server, next);
        Assert.That(serverLog.Connections[1].Id, Is.GreaterThan(serverLog.Connections[0].Id));
        server.Dispose();
        Until(() => nextLog.Lines.Count == 2, next);
        Assert.That(nextLog.Lines[1], Is.EqualTo("RemoteClosed"));
    }

    [Test]
    public void ListeningOnATakenPortAndConnectingToAClosedOneFail([Values] Kind kind)
    {
        Listener log = new();
        using var first = Create(kind, new Listener());
        using var second = Create(kind, new Listener());
        Assert.That(first.Listen(0));
        Assert.That(second.Listen(first.Port), Is.False);
        if (kind is Kind.Udp or Kind.UdpWithoutThreads)
            return; // UDP takes seconds to notice that nothing listens
        using var client = Create(kind, log);
        // Bound but not listening, so no other process can take the port meanwhile.
        using var deaf = new Socket(SocketType.Stream, ProtocolType.Tcp);
        deaf.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        client.Connect("127.0.0.1", ((IPEndPoint)deaf.LocalEndPoint!).Port, [4]);
        Until(() => log.Lines.Count > 0, client);
        Assert.That(log.Lines, Is.EqualTo(new[] { "ConnectionFailed" }));
    }

    [Test]
    public void AnImpossibleAddressOrPortFailsLikeAnyOther(
        [Values(Kind.Udp, Kind.WebSocket)] Kind kind,
        [Values("0.0.0.0 7770", "127.0.0.1 65536", "127.0.0.1 -1")] string address)
    {
        Listener log = new();
        using var client = Create(kind, log);
        string[] parts = address.Split(' ');
        client.Connect(parts[0], int.Parse(parts[1], CultureInfo.InvariantCulture), [4]);
        Until(() => log.Lines.Count > 0, client);
        Assert.That(log.Lines, Is.EqualTo(new[] { "ConnectionFailed" }));
    }

    [Test]
    public void ANameWithoutAnAddressIsToldApart([Values(Kind.Udp, Kind.WebSocket)] Kind kind)
    {
        Listener log = new();
        using var client = Create(kind, log);
        // Too long to be asked of any server.
        client.Connect(new string('a', 64), 7770, [4]);
        Until(() => log.Lines.Count > 0, client);
        Assert.That(log.Lines, Is.EqualTo(new[] { "UnknownAddress" }));
    }

    /// <summary>It answers pings meanwhile.</summary>
    [TestCase(0, Description = "nothing")]
    [TestCase(1, Description = "half a greeting")]
    [TestCase(5000, Description = "a greeting that is too long")]
    public async Task AWebSocketThatNeverGreetsIsClosed(int length)
    {
        Listener log = new();
        using var server = new WebSocketTransport(log, timeout: 3);
        server.Listen(0);
        using var idler = new ClientWebSocket();
        await idler.ConnectAsync(new Uri($"ws://127.0.0.1:{server.Port}"), default);
        if (length > 0)
            await idler.SendAsync(new byte[length], WebSocketMessageType.Binary, endOfMessage: false, default);
        using var late = new CancellationTokenSource(TimeSpan.FromSeconds(RealTime.LONGEST_WAIT));
        Assert.ThrowsAsync<WebSocketException>(() => idler.ReceiveAsync(new byte[10], late.Token));
        server.Poll();
        Assert.That(log.Lines, Is.Empty);
    }

    [Test]
    public async Task AWebSocketsCloseIsAnswered()
    {
        using var server = Create(Kind.WebSocket, new Listener());
        server.Listen(0);
        using var browser = new ClientWebSocket();
        await browser.ConnectAsync(new Uri($"ws://127.0.0.1:{server.Port}"), default);
        await browser.CloseAsync(WebSocketCloseStatus.NormalClosure, null, default);
        Assert.That(browser.State, Is.EqualTo(WebSocketState.Closed));
    }

    [Test]
    public void ARefusedCertificateIsLoggedWithItsReason()
    {
        using var key = RSA.Create(2048);
        var wanted = new CertificateRequest("CN=elsewhere", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        using var certificate = wanted.CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var server = Task.Run(async () =>
        {
            using var stream = new SslStream((await listener.AcceptTcpClientAsync()).GetStream());
            await stream.AuthenticateAsServerAsync(certificate);
        });
        var warnings = new ConcurrentQueue<string>();
        void Collect(LogLine line) => warnings.Enqueue(line.Text);
        NetLog.Written += Collect;
        Listener log = new();
        using var client = Create(Kind.WebSocket, log);
        client.Connect($"wss://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}", 0, [4]);
        Until(() => log.Lines.Count > 0, client);
        NetLog.Written -= Collect;
        Assert.That(warnings, Has.One.Contains("certificate").And.One.Contains("NameMismatch"));
    }

    [Test]
    public void GarbageOnAWebSocketAffectsOnlyItsSender([Values] bool isAfterHandshake)
    {
        Listener serverLog = new(), clientLog = new();
        using var server = Create(Kind.WebSocket, serverLog);
        server.Listen(0);
        var random = new Random(1);
        for (int i = 0; i < 50; i++)
        {
            using var vandal = new TcpClient("127.0.0.1", server.Port);
            if (isAfterHandshake)
            {
                vandal.Client.Send("GET / HTTP/1.1\r\nSec-WebSocket-Key: x\r\n\r\n"u8);
                vandal.Client.Receive(new byte[500]);
            }
            byte[] garbage = new byte[random.Next(1, 6000)];
            random.NextBytes(garbage);
            vandal.Client.Send(garbage);
        }
        using var client = Create(Kind.WebSocket, clientLog);
        client.Connect("127.0.0.1", server.Port, [4]);
        Until(() => clientLog.Connections.Count == 1, server, client);
        Assert.That(serverLog.Lines, Is.EqualTo(new[] { "connected" }));
    }

    [Test]
    public void ABadMemoryLinkKeepsReliablePacketsInOrderAndRepeatsExactly()
    {
        Assert.That(Run(5), Is.EqualTo(Run(5)));

        static string Run(int seed)
        {
            Listener serverLog = new(), clientLog = new();
            var network = new MemoryNetwork(seed) { Delay = 0.05, Jitter = 0.1, Loss = 0.2 };
            var server = new MemoryTransport(serverLog, network);
            var client = new MemoryTransport(clientLog, network);
            server.Listen(1);
            var near = client.Connect("", 1, [4]);
            for (byte i = 0; i < 250; i++)
            {
                network.Now += 0.02;
                server.Poll();
                client.Poll();
                if (i is >= 100 and < 200)
                {
                    near.Send([0, i], reliable: true);
                    near.Send([1, i], reliable: false);
                }
            }
            network.Now += 10;
            server.Poll();
            var reliableOnes = serverLog.Packets.Where(packet => packet[0] == 0).Select(packet => (int)packet[1]);
            var unreliableOnes = serverLog.Packets.Where(packet => packet[0] == 1).Select(packet => packet[1]).ToList();
            Assert.That(reliableOnes, Is.EqualTo(Enumerable.Range(100, 100)));
            Assert.That(unreliableOnes, Has.Count.InRange(60, 95));
            Assert.That(unreliableOnes, Is.Not.Ordered);
            return string.Join(' ', serverLog.Packets.Select(Convert.ToHexString));
        }
    }

    private static void Until(Func<bool> isDone, params ITransport[] ends) => RealTime.Until(isDone, _ =>
    {
        foreach (var transport in ends)
        {
            transport.Poll();
            transport.Flush();
        }
    });

    private ITransport Create(Kind kind, ITransportEvents events) => kind switch
    {
        Kind.Memory => new MemoryTransport(events, memory),
        Kind.Udp => new UdpTransport(events, RealTime.LONGEST_WAIT),
        Kind.UdpWithoutThreads => new UdpTransport(events, RealTime.LONGEST_WAIT, listensWithoutThreads: true),
        _ => new WebSocketTransport(events, RealTime.LONGEST_WAIT),
    };

    private sealed class Listener : ITransportEvents
    {
        public readonly List<string> Lines = [];
        public readonly List<Connection> Connections = [];
        public readonly List<byte[]> Packets = [];

        public byte[]? Refuse(ByteReader greeting) =>
            greeting.Remaining == 1 && greeting.Byte() == 4 ? null : "old"u8.ToArray();

        public void Connected(Connection connection)
        {
            Connections.Add(connection);
            Lines.Add("connected");
        }

        public void Received(Connection connection, ByteReader packet)
        {
            Packets.Add(packet.Rest.ToArray());
            if (Packets[^1] is [9])
                connection.Disconnect("bye"u8);
        }

        public void Disconnected(Connection connection, DisconnectInfo info) =>
            Lines.Add($"{info.Reason} {Encoding.UTF8.GetString(info.Extra.Span)}".Trim());

        public void NetworkError(EndPoint? target, SocketError error) => Lines.Add(error.ToString());
    }
}
