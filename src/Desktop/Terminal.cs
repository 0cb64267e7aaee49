using System.Threading.Channels;

namespace Vantrel.Desktop;

/// <summary>
/// Writes the log on a thread of its own: Ctrl+S, or a click into a console on Windows, stops the writer until the next key,
/// and must not stop a server with all its players.
/// </summary>
internal sealed class Terminal : IDisposable
{
    /// <summary>How many lines wait for a terminal that is stopped. Later ones are lost.</summary>
    private const int MOST_WAITING = 10_000;

    private static readonly TimeSpan LongestEnd = TimeSpan.FromSeconds(1);

    private readonly Channel<(TextWriter To, string Line)> waiting =
        Channel.CreateBounded<(TextWriter, string)>(MOST_WAITING);
    private readonly Task writing;

    public Terminal()
    {
        writing = Task.Run(WriteAll);
        // A crash doesn't dispose anything, and its last lines tell most.
        AppDomain.CurrentDomain.UnhandledException += (_, _) => Dispose();
    }

    /// <summary>From any thread. Never waits, never throws.</summary>
    public void Write(TextWriter to, string line) => waiting.Writer.TryWrite((to, line));

    /// <summary>Waits for the last lines, but not for a terminal that is stopped.</summary>
    public void Dispose()
    {
        waiting.Writer.TryComplete();
        writing.Wait(LongestEnd);
    }

    private async Task WriteAll()
    {
        await foreach (var (to, line) in waiting.Reader.ReadAllAsync())
        {
            try
            {
                to.WriteLine(line);
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                // The log may go to a full disk. There may be room again for the next line.
            }
        }
    }
}
