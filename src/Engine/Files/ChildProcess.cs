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
    public static string OwnFile => Environment.GetCommandLineArgs()[0];

    public int Id => process.Id;

    /// <summary>Whoever awaits it goes on in the frames of its world.</summary>
    public Task End { get; }

    /// <summary>
    /// Without a shell: each argument arrives as it is. A .NET library is run by .NET. Throws when the file can't be
    /// started. It may take a moment, so that servers start it by <c>await Task.Run(…)</c>.
    /// </summary>
    public static ChildProcess Start(string file, IEnumerable<string> arguments)
    {
        var start = file.EndsWith(".dll")
            ? new ProcessStartInfo("dotnet", [file, .. arguments])
            : new ProcessStartInfo(file, arguments);
        start.UseShellExecute = false;
        return new ChildProcess(Process.Start(start) ?? throw new InvalidOperationException($"{file} can't be started."));
    }

    /// <summary>One that has ended already is left alone.</summary>
    public void Kill() => process.Kill(entireProcessTree: true);
}
