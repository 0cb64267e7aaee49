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

    /// <summary>Whoever awaits it goes on in the frames of its world.</summary>
    public Task End { get; }

    /// <summary>
    /// Without a shell: each argument arrives as it is. A .NET library is run by .NET. Throws when the file can't be
    /// started.
    /// </summary>
    public static ChildProcess Start(string file, IEnumerable<string> arguments)
    {
        bool isLibrary = file.EndsWith(".dll");
        // .NET itself would start, and only then miss it.
        if (isLibrary && !File.Exists(file))
            throw new FileNotFoundException($"There is no file {file}.", file);
        var start = isLibrary
            ? new ProcessStartInfo("dotnet", [file, .. arguments])
            : new ProcessStartInfo(file, arguments);
        start.UseShellExecute = false;
        return new ChildProcess(Process.Start(start) ?? throw new InvalidOperationException($"{file} can't be started."));
    }

    /// <summary>One that has ended already is left alone.</summary>
    public void Kill() => process.Kill(entireProcessTree: true);
}
