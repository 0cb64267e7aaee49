using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Authentication;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Channels;

namespace Vantrel.Networking.Transports;

/// <summary>
/// For networks that pass only web traffic. All packets are reliable and ordered. Pool threads serve the sockets;
/// <see cref="LinkTransport.Poll"/> delivers what they received.
/// </summary>
/// <param name="timeout">Seconds.</param>
internal sealed class WebSocketTransport(ITransportEvents events, float timeout) : LinkTransport(events)
{
    /// <summary>The largest packet, after the kind.</summary>
    private const int MAX_MESSAGE = 1 + 1_000_000;

    private const int MAX_HANDSHAKE = 4096;
    private const int MAX_GREETING = 1000;

    private static readonly TimeSpan CloseTimeout = TimeSpan.FromMilliseconds(50);

    private readonly TimeSpan timeout = TimeSpan.FromSeconds(timeout);
    private readonly ConcurrentQueue<Arrival> inbox = new();
    private readonly CancellationTokenSource stop = new();
    private TcpListener? listener;

    public override bool Listen(int port)
    {
        listener = new TcpListener(IPAddress.Any, port);
        try
        {
            listener.Start();
        }
        catch (SocketException)
        {
            return false;
        }
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        Task.Run(Accept);
        return true;
    }

    /// <param name="address">A name, or a whole address such as wss://example.org/game.</param>
    public override Connection Connect(string address, int port, ReadOnlySpan<byte> greeting)
    {
        var link = new WebLink(this, IPAddress.None);
        Links.Add(link);
        link.Write(Kind.Greeting, greeting);
        Task.Run(() => Call(link, address.Contains("://") ? address : $"ws://{address}:{port}"));
        return link;
    }

    public override void Dispose()
    {
        var leaving = Links.Cast<WebLink>().ToArray();
        base.Dispose();
        listener?.Dispose();
        // The disconnect messages must be sent before the sockets close.
        Task.WaitAll([.. leaving.Select(link => link.Sent)], CloseTimeout);
        stop.Cancel();
    }

    protected override bool TryTake(out Arrival arrival)
    {
        if (!inbox.TryDequeue(out arrival))
            return false;
        if (arrival.Kind == Kind.Greeting)
            Links.Add(arrival.To);
        return true;
    }

    private async Task Accept()
    {
        while (!stop.IsCancellationRequested)
        {
            try
            {
                var client = await listener!.AcceptTcpClientAsync(stop.Token);
                _ = Task.Run(() => Welcome(client));
            }
            catch (SocketException)
            {
                // The client gave up while it was being accepted.
            }
            catch (Exception e)
                when (e is OperationCanceledException or ObjectDisposedException or InvalidOperationException)
            {
                return;
            }
        }
    }

    private async Task Welcome(TcpClient client)
    {
        using (client)
        {
            try
            {
                client.NoDelay = true;
                var stream = client.GetStream();
                using var late = CancellationTokenSource.CreateLinkedTokenSource(stop.Token);
                late.CancelAfter(timeout);
                if (!await ShakeHands(stream, late.Token))
                    return;
                using var socket = WebSocket.CreateFromStream(stream, new WebSocketCreationOptions
                {
                    IsServer = true,
                    KeepAliveInterval = timeout / 2,
                    KeepAliveTimeout = timeout / 2,
                });
                var address = ((IPEndPoint)client.Client.RemoteEndPoint!).Address;
                await new WebLink(this, address).Serve(socket, Kind.Greeting, late.Token);
            }
            catch (Exception e) when (e is IOException or OperationCanceledException or SocketException)
            {
                // The client left or didn't speak the protocol.
            }
        }
    }

    /// <summary>The server side of the HTTP upgrade handshake.</summary>
    private static async Task<bool> ShakeHands(NetworkStream stream, CancellationToken cancellation)
    {
        byte[] buffer = new byte[MAX_HANDSHAKE];
        int length = 0;
        while (!buffer.AsSpan(0, length).EndsWith("\r\n\r\n"u8))
        {
            int count = length < buffer.Length ? await stream.ReadAsync(buffer.AsMemory(length), cancellation) : 0;
            if (count == 0)
                return false;
            length += count;
        }
        const string keyName = "Sec-WebSocket-Key:";
        string? key = Encoding.ASCII.GetString(buffer, 0, length).Split("\r\n")
            .FirstOrDefault(line => line.StartsWith(keyName, StringComparison.OrdinalIgnoreCase))?[keyName.Length..].Trim();
        if (key == null)
            return false;
        byte[] hash = SHA1.HashData(Encoding.ASCII.GetBytes(key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11"));
        await stream.WriteAsync(Encoding.ASCII.GetBytes(
            "HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n"
            + $"Sec-WebSocket-Accept: {Convert.ToBase64String(hash)}\r\n\r\n"), cancellation);
        return true;
    }

    private async Task Call(WebLink link, string address)
    {
        using var socket = new ClientWebSocket();
        socket.Options.KeepAliveInterval = timeout / 2;
        socket.Options.KeepAliveTimeout = timeout / 2;
        using var late = CancellationTokenSource.CreateLinkedTokenSource(stop.Token);
        late.CancelAfter(timeout);
        try
        {
            await socket.ConnectAsync(new Uri(address), late.Token);
        }
        catch (Exception e)
            when (e is WebSocketException or OperationCanceledException or UriFormatException or ArgumentException)
        {
            if (e.GetBaseException() is AuthenticationException refusal)
                NetLog.Warning("Web socket", $"The certificate of {address} is refused: {refusal.Message}");
            inbox.Enqueue(new Arrival(link, Kind.End, [], Reason(e)));
            return;
        }
        await link.Serve(socket, Kind.Welcome, late.Token);
    }

    private static DisconnectReason Reason(Exception fault) => fault.GetBaseException() switch
    {
        SocketException { SocketErrorCode: SocketError.HostUnreachable or SocketError.NetworkUnreachable } =>
            DisconnectReason.HostUnreachable,
        SocketException { SocketErrorCode: SocketError.HostNotFound or SocketError.NoData or SocketError.TryAgain } =>
            DisconnectReason.UnknownAddress,
        SocketException { SocketErrorCode: SocketError.ConnectionRefused or SocketError.TimedOut }
            or OperationCanceledException or ArgumentException or UriFormatException =>
            DisconnectReason.ConnectionFailed,
        _ => DisconnectReason.Other,
    };

    private sealed class WebLink(WebSocketTransport owner, IPAddress address) : Link
    {
        private readonly Channel<byte[]> outbox = Channel.CreateUnbounded<byte[]>();
        private readonly TaskCompletionSource sent = new();
        private readonly CancellationTokenSource over = new();
        private long backlog;

        private volatile bool isWelcome;

        /// <summary>Nothing large is read any more: an unfinished message would hold its memory.</summary>
        private volatile bool isRefused;

        public override IPAddress Address => address;

        public override long Backlog => Interlocked.Read(ref backlog);

        /// <summary>Completes when everything written before the end has been sent.</summary>
        public Task Sent => sent.Task;

        // Large enough to waste nothing, small enough that single messages don't wait for long.
        public override int MaxDatagram => 16_000;

        public override void Write(
            Kind kind, ReadOnlySpan<byte> data, bool reliable = true, DisconnectReason reason = default)
        {
            isWelcome |= kind == Kind.Welcome;
            isRefused |= kind == Kind.End && !isWelcome;
            byte[] message = kind == Kind.End ? [(byte)kind, (byte)reason, .. data] : [(byte)kind, .. data];
            Interlocked.Add(ref backlog, message.Length);
            outbox.Writer.TryWrite(message);
            if (kind == Kind.End)
                outbox.Writer.TryComplete();
        }

        protected override void End()
        {
            owner.inbox.Enqueue(new Arrival(this, Kind.End, [], DisconnectReason.Other));
            // A peer that reads nothing would keep the outbox for ever.
            over.CancelAfter(owner.timeout);
        }

        /// <param name="first">The kind of message that the other side must begin with.</param>
        /// <param name="late">Ends the wait for that message.</param>
        public async Task Serve(WebSocket socket, Kind first, CancellationToken late)
        {
            using var stopping = owner.stop.Token.Register(over.Cancel);
            var sending = SendAll(socket);
            // An end without a disconnect message counts as a time-out.
            var reason = DisconnectReason.Timeout;
            byte[] extra = [];
            try
            {
                byte[] buffer = new byte[MAX_GREETING + 1];
                var waiting = late;
                for (var expected = first; ; (expected, waiting) = (Kind.Packet, over.Token))
                {
                    int length = 0, limit;
                    ValueWebSocketReceiveResult part;
                    do
                    {
                        if (length == buffer.Length)
                            Array.Resize(ref buffer, Math.Min(buffer.Length * 4, MAX_MESSAGE + 1));
                        part = await socket.ReceiveAsync(buffer.AsMemory(length), waiting);
                        length += part.Count;
                        limit = expected == first || isRefused ? MAX_GREETING : MAX_MESSAGE;
                    }
                    while (!part.EndOfMessage && length <= limit);
                    if (length == 0 || length > limit || part.MessageType == WebSocketMessageType.Close)
                        break;
                    if (buffer[0] == (byte)Kind.End && length >= 2)
                    {
                        reason = buffer[1] <= (byte)DisconnectReason.Other
                            ? (DisconnectReason)buffer[1]
                            : DisconnectReason.Other;
                        extra = buffer[2..length];
                        break;
                    }
                    if (buffer[0] != (byte)expected)
                        break;
                    isWelcome |= expected == Kind.Welcome;
                    owner.inbox.Enqueue(new Arrival(this, expected, buffer[1..length], default));
                }
            }
            catch (Exception e) when (e is WebSocketException or OperationCanceledException or IOException)
            {
                // The connection broke.
            }
            owner.inbox.Enqueue(new Arrival(this, Kind.End, extra, reason));
            outbox.Writer.TryComplete();
            await sending;
        }

        private async Task SendAll(WebSocket socket)
        {
            try
            {
                await foreach (byte[] message in outbox.Reader.ReadAllAsync(over.Token))
                {
                    await socket.SendAsync(message, WebSocketMessageType.Binary, true, over.Token);
                    Interlocked.Add(ref backlog, -message.Length);
                }
                if (socket.State == WebSocketState.CloseReceived)
                    await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, over.Token);
            }
            catch (Exception e)
                when (e is WebSocketException or OperationCanceledException or IOException or ObjectDisposedException)
            {
                // The receiving side reports it.
            }
            sent.TrySetResult();
            // The peer has this long to close the connection.
            over.CancelAfter(owner.timeout);
        }
    }
}
