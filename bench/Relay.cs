/*
 * Measures the processor time of a chat relay and of two plain forwarders under the same traffic.
 * Run starts RelayMaps as a helper process, exchanges ports with it over standard input and
 * output, and runs the relay until all map servers are connected. Each round then tells the helper
 * where to send and plays frames at a fixed rate: through the relay, with no traffic, and through
 * ForwardPacked and ForwardEach. The medians of the rounds are printed.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Vantrel.Bench;

/// <summary>
/// What the chat relay pays for 50 map servers with 5,000 users, which sit in a second process. The baselines are a plain
/// socket that forwards the same bytes unread and unacknowledged: each datagram as it comes, or a frame's packed together.
/// </summary>
internal sealed class Relay : Benchmark
{
    /// <summary>
    /// RelayMaps paces its sending by this too, so both processes run at the same rate.
    /// </summary>
    public const int FRAME_RATE = 30;

    private const int SECONDS = 3;
    private const int ROUNDS = 5;

    /// <summary>Roughly the payload of the relay's own datagrams, in bytes.</summary>
    private const int DATAGRAM = 1020;

    private readonly Socket socket = RelayMaps.OpenSocket();
    /// <summary>
    /// Holds the datagrams of one frame end to end; the list of datagrams says where each starts.
    /// The outgoing buffer is as large, so all of them together fit into it.
    /// </summary>
    private readonly byte[] received = new byte[1 << 20];
    private readonly byte[] outgoing = new byte[1 << 20];
    /// <summary>
    /// Overwritten by each receive, which spares an allocation per datagram. It is compared with
    /// maps by value.
    /// </summary>
    private readonly SocketAddress source = new(AddressFamily.InterNetwork);
    private readonly List<(int Sender, int Start, int Length)> datagrams = [];
    private SocketAddress[] maps = [];

    public override void Run()
    {
        using var helper = StartHelper<RelayMaps>();
        // The order of the ports is that of the map servers, so an index into maps names the
        // sender.
        maps = [.. helper.StandardOutput.ReadLine()!.Split(' ')
            .Select(static port => new IPEndPoint(IPAddress.Loopback, int.Parse(port)).Serialize())];
        using var world = new World();
        using var entry = world.Enter();
        var holder = new SceneObject("Relay");
        // The holder stays inactive until its components are configured, so that they wake up with
        // these values.
        holder.SetActive(false);
        var relay = holder.Add<ChatNetworkManager>();
        (relay.networkPort, relay.maxConnections, relay.logLevel) = (0, maps.Length, NetLogLevel.Warning);
        // As in StartServices.
        var udp = holder.Add<UdpTransportFactory>();
        (udp.listensWithoutThreads, relay.transportFactory) = (true, udp);
        // No central server is needed.
        relay.centralTransportFactory = holder.Add<MemoryTransportFactory>();
        holder.SetActive(true);
        relay.StartServer();
        helper.StandardInput.WriteLine($"connect {relay.Server.Port} {((IPEndPoint)socket.LocalEndPoint!).Port}");
        // The helper connects its clients one after another and waits for each, which works only
        // while the relay keeps running frames.
        while (relay.Server.ConnectionIds.Count < maps.Length)
            Play(1, RunRelay);
        Play(3, RunRelay);

        List<Cost> relayed = [], packed = [], single = [];
        for (int round = 0; round < ROUNDS; round++)
        {
            relayed.Add(Measure("relay", RunRelay));
            // The relay keeps its connections alive meanwhile, which the baselines must not pay for.
            double idle = Measure("nowhere", RunRelay).Milliseconds;
            // Each baseline runs the relay's frames as well, so their cost without traffic is
            // taken off: 30 ms with an idle cost of 10 count as 20.
            packed.Add(Measure("plain", BesideRelay(ForwardPacked)).Less(idle));
            single.Add(Measure("plain", BesideRelay(ForwardEach)).Less(idle));
        }
        var cost = Median(relayed);
        Console.WriteLine($"  {"relay",-40} {cost}");
        Report("plain socket, packed for each frame", Median(packed));
        Report("plain socket, datagram by datagram", Median(single));
        // The end of its input is what makes the helper leave its loop, so this must come before
        // waiting for it.
        helper.StandardInput.Close();
        helper.WaitForExit();

        void RunRelay() => world.Frame(1.0 / FRAME_RATE);

        // Adding the delegates makes one that calls forward first and then RunRelay.
        Action BesideRelay(Action forward) => forward + RunRelay;

        void Report(string name, Cost baseline) =>
            Console.WriteLine($"  {name,-40} {baseline}   ratio {cost.Milliseconds / baseline.Milliseconds:0.00}");

        // One second passes unmeasured after the change of route, and Count then resets the
        // helper's counters. The clock of the processor is read between the two calls of Count, so
        // waiting for the answers is not charged.
        Cost Measure(string route, Action frame)
        {
            helper.StandardInput.WriteLine(route);
            Play(1, frame);
            Count();
            var before = Environment.CpuUsage.TotalTime;
            double seconds = Play(SECONDS, frame);
            double milliseconds = (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
            // The helper's view is reversed here: what it has sent are messages in, and what it
            // has received are bytes out.
            double[] counts = Count();
            return new Cost(milliseconds / seconds, counts[0] / seconds, counts[1] / seconds);
        }

        double[] Count()
        {
            helper.StandardInput.WriteLine("count");
            return [.. helper.StandardOutput.ReadLine()!.Split(' ').Select(double.Parse)];
        }
    }

    private static Cost Median(List<Cost> costs) =>
        costs.OrderBy(static cost => cost.Milliseconds).ElementAt(costs.Count / 2);

    /// <returns>The seconds that it really took.</returns>
    private static double Play(int seconds, Action frame)
    {
        var watch = Stopwatch.StartNew();
        // Each frame is due at a time counted from the start, frame 30 at 1 s, so a late frame
        // shortens the following sleeps instead of delaying the rest.
        for (int i = 1; i <= seconds * FRAME_RATE; i++)
        {
            frame();
            Thread.Sleep(TimeSpan.FromSeconds(Math.Max(0, (double)i / FRAME_RATE - watch.Elapsed.TotalSeconds)));
        }
        return watch.Elapsed.TotalSeconds;
    }

    /// <summary>
    /// With one datagram from each of 50 maps, a frame costs 50 * 49 = 2,450 sends.
    /// </summary>
    private void ForwardEach()
    {
        Receive();
        foreach (var (sender, start, length) in datagrams)
        {
            for (int i = 0; i < maps.Length; i++)
            {
                if (i != sender)
                    socket.SendTo(received.AsSpan(start, length), SocketFlags.None, maps[i]);
            }
        }
    }

    private void ForwardPacked()
    {
        Receive();
        for (int i = 0; i < maps.Length; i++)
        {
            int total = 0;
            foreach (var (sender, start, length) in datagrams)
            {
                if (sender == i)
                    continue;
                received.AsSpan(start, length).CopyTo(outgoing.AsSpan(total));
                total += length;
            }
            // The cuts ignore where datagrams end, which is enough because the helper only counts
            // bytes: 2,500 bytes go out as 1,020, 1,020 and 460.
            for (int start = 0; start < total; start += DATAGRAM)
                socket.SendTo(outgoing.AsSpan(start, Math.Min(DATAGRAM, total - start)), SocketFlags.None, maps[i]);
        }
    }

    private void Receive()
    {
        datagrams.Clear();
        // Stopping at half the buffer leaves at least 512 KiB free, more than any UDP datagram
        // needs. What is left waits in the socket for the next frame.
        for (int start = 0; socket.Available > 0 && start < received.Length / 2;)
        {
            int length = socket.ReceiveFrom(received.AsSpan(start), SocketFlags.None, source);
            datagrams.Add((Array.IndexOf(maps, source), start, length));
            start += length;
        }
    }

    /// <summary>All values are per second.</summary>
    private readonly record struct Cost(double Milliseconds, double MessagesIn, double BytesOut)
    {
        public Cost Less(double milliseconds) => this with { Milliseconds = Milliseconds - milliseconds };

        public override string ToString() =>
            $"{Milliseconds,6:N1} ms of processor time, {MessagesIn:N0} messages in, {BytesOut / 1e6:N1} MB out a second";
    }
}
