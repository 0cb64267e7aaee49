using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Vantrel.Bench;

/// <summary>
/// What a server pays to keep 200 clients up to date that sit in a second process and see 50 of 2,200 objects each, ten
/// times a second. The baseline is a plain socket that sends them as many bytes in as many datagrams.
/// </summary>
internal sealed class Net : Benchmark
{
    private const int SECONDS = 10;
    private const int ROUNDS_A_SECOND = 10;
    private const int FRAMES_A_ROUND = 3;

    public override void Run()
    {
        using var guests = StartHelper<NetGuests>();
        int[] plainPorts = [.. guests.StandardOutput.ReadLine()!.Split(' ').Select(int.Parse)];
        int port = FreePort();
        double quiet;
        using (var alone = new Herd(0, holder => holder.Add<SinkTransports>()))
        {
            Play(alone, 3 * ROUNDS_A_SECOND, alone.MoveAndChange);
            quiet = Measure(alone, alone.MoveAndChange).Processor;
            Console.WriteLine(
                $"  the same objects without a network: {quiet:N1} ms of processor time a second, not counted below");
        }
        using (var herd = new Herd(port, holder => holder.Add<UdpTransportFactory>()))
        {
            guests.StandardInput.WriteLine($"connect {port}");
            while (herd.Players.Count(player => player.IsReady) < Herd.PLAYERS)
                Play(herd, 1, () => { });
            foreach (int seen in new[] { 50, 200 })
            {
                herd.LetEachSee(seen);
                Report($"{seen} seen, all moving and changing", herd.MoveAndChange);
                if (seen == 50)
                    Report($"{seen} seen, moving only", herd.Move);
            }

            void Report(string name, Action change)
            {
                Play(herd, 2 * ROUNDS_A_SECOND, change);
                Count(guests);
                var cost = Measure(herd, change);
                var traffic = Count(guests);
                Console.WriteLine($"  {name}");
                Console.WriteLine($"    server {cost with { Processor = cost.Processor - quiet }}, "
                    + $"frame thread {Median(herd.FrameCosts)}");
                Console.WriteLine($"    plain socket {SendPlain(plainPorts, traffic)}, {traffic}");
            }
        }
        guests.StandardInput.Close();
        guests.WaitForExit();
    }

    private static Cost Measure(Herd herd, Action change)
    {
        herd.FrameCosts.Clear();
        return Measure(() => Play(herd, SECONDS * ROUNDS_A_SECOND, change));
    }

    private static Cost Measure(Action run)
    {
        long allocated = GC.GetTotalAllocatedBytes(precise: true);
        var before = Environment.CpuUsage;
        run();
        return new Cost(
            (Environment.CpuUsage.TotalTime - before.TotalTime).TotalMilliseconds / SECONDS,
            (GC.GetTotalAllocatedBytes(precise: true) - allocated) / 1024.0 / SECONDS);
    }

    /// <summary>Runs in real time, because the network library's threads do.</summary>
    private static void Play(Herd herd, int rounds, Action change)
    {
        var watch = Stopwatch.StartNew();
        for (int frame = 0; frame < rounds * FRAMES_A_ROUND; frame++)
        {
            if (frame % FRAMES_A_ROUND == 0)
                change();
            const double frameSeconds = 1.0 / ROUNDS_A_SECOND / FRAMES_A_ROUND;
            herd.World.Frame(frameSeconds);
            double left = (frame + 1) * frameSeconds - watch.Elapsed.TotalSeconds;
            if (left > 0)
                Thread.Sleep(TimeSpan.FromSeconds(left));
        }
    }

    private static Cost SendPlain(int[] ports, Traffic traffic)
    {
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        var targets = ports.Select(port => new IPEndPoint(IPAddress.Loopback, port).Serialize()).ToArray();
        int datagrams = (int)Math.Round(traffic.Datagrams / ROUNDS_A_SECOND);
        byte[] data = new byte[(int)(traffic.Bytes / ROUNDS_A_SECOND / datagrams)];
        return Measure(() =>
        {
            var watch = Stopwatch.StartNew();
            for (int round = 1; round <= SECONDS * ROUNDS_A_SECOND; round++)
            {
                for (int i = 0; i < datagrams; i++)
                {
                    foreach (var target in targets)
                        socket.SendTo(data, SocketFlags.None, target);
                }
                Thread.Sleep(
                    TimeSpan.FromSeconds(Math.Max(0, (double)round / ROUNDS_A_SECOND - watch.Elapsed.TotalSeconds)));
            }
        });
    }

    private static Traffic Count(Process guests)
    {
        guests.StandardInput.WriteLine("count");
        double[] sums = [.. guests.StandardOutput.ReadLine()!.Split(' ')
            .Select(sum => double.Parse(sum) / Herd.PLAYERS / SECONDS)];
        return new Traffic(sums[0], sums[1], sums[2], sums[3]);
    }

    private static string Median(List<double> costs)
    {
        // State is sent in every third frame; that phase is the one with the highest median.
        var rounds = costs.Select((cost, i) => (Cost: cost, Phase: i % FRAMES_A_ROUND)).GroupBy(frame => frame.Phase)
            .Select(frames => frames.Select(frame => frame.Cost).Order().ToArray())
            .MaxBy(frames => frames[frames.Length / 2])!;
        return $"{rounds[rounds.Length / 2]:N2} ms a round, one in ten {rounds[rounds.Length * 9 / 10]:N2}";
    }

    /// <summary>For each client and second.</summary>
    private readonly record struct Traffic(double Bytes, double Datagrams, double Places, double Changes)
    {
        public override string ToString() =>
            $"{Bytes / 1000:N1} KB and {Datagrams:N0} datagrams a second to each client "
            + $"({Places:N0} places, {Changes:N0} fields)";
    }

    private readonly record struct Cost(double Processor, double Kilobytes)
    {
        public override string ToString() => $"{Processor:N1} ms of processor time and {Kilobytes:N0} KB allocated a second";
    }
}
