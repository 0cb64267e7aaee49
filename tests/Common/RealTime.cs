using System.Diagnostics;

namespace Vantrel.Tests;

/// <summary>For sockets and threads, which take real time: on a busy machine much of it.</summary>
public static class RealTime
{
    /// <summary>Seconds. Only a wait that would never end takes so long.</summary>
    public const float LONGEST_WAIT = 120;

    /// <summary>A machine that stands still for a while is no pause in a game.</summary>
    private const double LONGEST_FRAME = 0.1;

    /// <param name="frame">Runs again and again, with the seconds since the last time.</param>
    public static void Until(Func<bool> isSo, Action<double> frame)
    {
        var watch = Stopwatch.StartNew();
        for (double last = 0; !isSo();)
        {
            // Leaves the processor to those who are waited for.
            Thread.Sleep(1);
            double now = watch.Elapsed.TotalSeconds;
            Assert.That(now, Is.LessThan(LONGEST_WAIT), "Nothing happens.");
            frame(Math.Min(now - last, LONGEST_FRAME));
            last = now;
        }
    }
}
