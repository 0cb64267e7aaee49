using System.Diagnostics;

namespace Vantrel.Engine.Files;

/// <summary>Another program that this one started and watches.</summary>
public sealed class ChildProcess
{
    private readonly Process process;

    private ChildProcess(Process process)
    {
        this.process = process;
        End = process.WaitForExitAsync();
    }

    /// <summary>This program's own file, for starting it once more.</summary>
    public static string OwnFile =>
        Environment.GetCommandLineArgs()[0] is var first && File.Exists(first) ? first : Environment.ProcessPath!;

    public int Id => process.Id;

    /// <summary>Completes when the process exits. Awaiting code resumes in its world's frame.</summary>
    public Task End { get; }

    /// <summary>
    /// Uses no shell, so arguments are passed verbatim. A .dll is run by <c>dotnet</c>. Throws when the file can't be
    /// started.
    /// </summary>
    public static ChildProcess Start(string file, IEnumerable<string> arguments)
    {
        bool isLibrary = file.EndsWith(".dll");
        // Checked here, since dotnet would start successfully and only then fail to find the file.
        if (isLibrary && !File.Exists(file))
            throw new FileNotFoundException($"There is no file {file}.", file);
        var start = isLibrary
            ? new ProcessStartInfo("dotnet", [file, .. arguments])
            : new ProcessStartInfo(file, arguments);
        start.UseShellExecute = false;
        return new ChildProcess(Process.Start(start) ?? throw new InvalidOperationException($"{file} can't be started."));
    }

    /// <summary>Does nothing if the process has already exited.</summary>
    public void Kill() => process.Kill(entireProcessTree: true);
}
