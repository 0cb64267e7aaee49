using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Vantrel.Bench;

/// <summary>
/// Prints what something costs beside a baseline that was measured in the same run, since machines differ and other work
/// goes on beside it.
/// </summary>
internal abstract class Benchmark
{
    private const int ROUNDS = 15;

    public abstract void Run();

    /// <summary>Alternates between both actions, so that other load affects them alike, and prints their medians.</summary>
    /// <param name="times">How often an action runs in each round, for those that are too short to be timed alone.</param>
    protected static void Compare(string name, Action action, string baselineName, Action baseline, int times = 1)
    {
        // Warm-up: tiered compilation needs about half a second to optimise hot methods.
        for (long start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start).TotalSeconds < 1;)
        {
            Measure(action, times);
            Measure(baseline, times);
        }
        var (costs, baselineCosts) = (new Cost[ROUNDS], new Cost[ROUNDS]);
        for (int i = 0; i < ROUNDS; i++)
            (costs[i], baselineCosts[i]) = (Measure(action, times), Measure(baseline, times));
        var (cost, baselineCost) = (Median(costs), Median(baselineCosts));
        Console.WriteLine($"  {name,-44} {cost}");
        Console.WriteLine(
            $"  {baselineName,-44} {baselineCost}   ratio {cost.Microseconds / baselineCost.Microseconds:0.00}");
    }

    /// <summary>Runs another benchmark as a second process, whose work isn't charged to this one.</summary>
    protected static Process StartHelper<T>() where T : Benchmark
    {
        string program = Environment.ProcessPath!;
        string[] arguments = Path.GetFileNameWithoutExtension(program) == "dotnet"
            ? [typeof(T).Assembly.Location, typeof(T).Name]
            : [typeof(T).Name];
        var helper = Process.Start(
            new ProcessStartInfo(program, arguments) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        helper.StandardOutput.ReadLine(); // its title
        return helper;
    }

    /// <summary>In a helper process: the lines of standard input. The collection completes when the input ends.</summary>
    protected static BlockingCollection<string> ReadOrders()
    {
        var lines = new BlockingCollection<string>();
        new Thread(() =>
        {
            while (Console.ReadLine() is { } line)
                lines.Add(line);
            lines.CompleteAdding();
        }).Start();
        return lines;
    }

    protected static int FreePort()
    {
        using var probe = new UdpClient(0, AddressFamily.InterNetwork);
        return ((IPEndPoint)probe.Client.LocalEndPoint!).Port;
    }

    private static Cost Measure(Action action, int times)
    {
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < times; i++)
            action();
        double elapsed = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
        return new Cost(elapsed / times, (GC.GetAllocatedBytesForCurrentThread() - allocated) / times);
    }

    private static Cost Median(Cost[] costs) => costs.OrderBy(cost => cost.Microseconds).ElementAt(costs.Length / 2);

    private readonly record struct Cost(double Microseconds, long Bytes)
    {
        public override string ToString() => $"{Microseconds,12:N1} µs {Bytes,14:N0} bytes";
    }
}
