using System.Diagnostics;

namespace Vantrel.Tests;

/// <summary>Waits for sockets and threads, which take real time, and much of it on a busy machine.</summary>
public static class RealTime
{
    /// <summary>The time-out in seconds; only a hung test reaches it.</summary>
    public const float LONGEST_WAIT = 120;

    /// <summary>Clamps the frames, so that a stalled machine doesn't trigger the game's time-outs.</summary>
    private const double LONGEST_FRAME = 0.1;

    /// <param name="frame">Runs again and again, with the seconds since the last time.</param>
    public static void Until(Func<bool> condition, Action<double> frame)
    {
        var watch = Stopwatch.StartNew();
        for (double last = 0; !condition();)
        {
            // Yields to the threads that are waited for.
            Thread.Sleep(1);
            double now = watch.Elapsed.TotalSeconds;
            Assert.That(now, Is.LessThan(LONGEST_WAIT), "Timed out waiting for the condition.");
            frame(Math.Min(now - last, LONGEST_FRAME));
            last = now;
        }
    }
}
