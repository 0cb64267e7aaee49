using System.Collections.Concurrent;
using System.Diagnostics;

namespace Vantrel.Servers.Tests;

/// <summary>A program that a test runs, with all that it and its children print.</summary>
public sealed class ServerProcess : IDisposable
{
    private readonly Process process;
    private readonly ConcurrentQueue<string> lines = new();

    public ServerProcess(string library, params string[] arguments)
    {
        process = Process.Start(new ProcessStartInfo("dotnet", [library, .. arguments])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        process.OutputDataReceived += (_, line) => lines.Enqueue(line.Data ?? "");
        process.ErrorDataReceived += (_, line) => lines.Enqueue(line.Data ?? "");
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
    }

    public static string Game => Built("src/Desktop", "Vantrel.dll");

    public static string StandIns => Built("tests/StandIns", "Vantrel.StandIns.dll");

    public IEnumerable<string> Lines => lines;

    /// <summary>A zombie process doesn't count as running.</summary>
    public static bool IsRunning(int id)
    {
        try
        {
            return !File.ReadAllText($"/proc/{id}/stat").Contains(") Z ");
        }
        catch (IOException)
        {
            return false;
        }
    }

    public int Count(string text) => lines.Count(line => line.Contains(text));

    /// <summary>Sends SIGTERM, as a service manager would.</summary>
    public void AskToEnd() => Process.Start("/bin/sh", ["-c", $"kill {process.Id}"]).WaitForExit();

    public int WaitForExit()
    {
        Assert.That(process.WaitForExit(TimeSpan.FromSeconds(RealTime.LONGEST_WAIT)), "It doesn't end.");
        return process.ExitCode;
    }

    public void Dispose()
    {
        process.Kill(entireProcessTree: true);
        WaitForExit();
    }

    /// <summary>Uses the program's own build folder: in the tests' folder it would scan the test assembly too.</summary>
    private static string Built(string project, string file)
    {
        string root = Path.GetDirectoryName(GameContent.Folder)!;
        string output = Path.GetRelativePath(Path.Combine(root, "tests/Servers"), AppContext.BaseDirectory);
        return Path.Combine(root, project, output, file);
    }
}
