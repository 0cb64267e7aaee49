using System.Diagnostics;
using Vantrel.Desktop.Drawing;

namespace Vantrel.Desktop.Tests;

[Platform("Linux", Reason = "Only there the display can be chosen.")]
public class ProgramTests
{
    [Test]
    public void APeersTextInjectsNoLogLineOrTerminalEscape() => Assert.That(
        Program.Format(new LogLine(LogKind.Info, "Net", "a\r\nError: [Game]\u001b[2J", null)),
        Is.EqualTo("Info: [Net] a\n    Error: [Game]?[2J"));

    /// <summary>The first line finds the disk full, the second one a terminal that Ctrl+S has stopped.</summary>
    [Test]
    public void ALogThatCantBeWrittenStopsNobody()
    {
        using var goesOn = new ManualResetEventSlim();
        var output = new Output(goesOn);
        using (var terminal = new Terminal())
        {
            foreach (string line in (string[])["full", "stopped", "last"])
                terminal.Write(output, line);
            goesOn.Set();
        }
        Assert.That(output.Lines, Is.EqualTo(new[] { "stopped", "last" }));
    }

    [Test]
    public void TheMenusUseThePortToo()
    {
        using var world = new World();
        Program.Open(world, StartOptions.Read(["--port", "7801"]));
        while (world.Singleton<GameInstance>() == null)
            world.Frame(0.1);
        Assert.That(world.Singleton<GameInstance>()!.NetworkSetting.networkPort, Is.EqualTo(7801));
    }

    /// <summary>They hang over their owners, metres wide.</summary>
    [Test]
    public void APictureFromElsewhereLeavesOutTheMinimapsMarks()
    {
        using var world = new World();
        Program.Open(world, StartOptions.Read(["Reedmoor", "--from", "0 3 -8 10 0"]));
        var template = world.Asset<SceneObject>("MapMarkSelf");
        var view = SceneView.Of(world.Rendering.MainCamera!);
        Assert.That(view.Sees(template));
        Assert.That(view.Sees(template.GetInChildren<MeshRenderer>()!.SceneObject), Is.False);
    }

    [TestCase("DISPLAY", "", "",
        ExpectedResult = "There is no display to open a window on. "
            + "Start with --headless to run a server, or under xvfb-run.")]
    [TestCase("MESA_GL_VERSION_OVERRIDE", "2.1", "",
        ExpectedResult = "This display doesn't offer OpenGL 3.3, which Vantrel needs.")]
    [TestCase("", "", "--folder /dev/null", ExpectedResult =
        "Saves can't be kept in /dev/null: The file '/dev/null' already exists. Choose another place with --folder.")]
    public string AMachineThatCantPlayIsToldWhy(string variable, string value, string arguments)
    {
        var start = new ProcessStartInfo("dotnet", $"\"{typeof(Program).Assembly.Location}\" {arguments}")
        {
            RedirectStandardError = true,
        };
        if (variable.Length > 0)
            start.Environment[variable] = value;
        using var program = Process.Start(start)!;
        string message = program.StandardError.ReadToEnd();
        program.WaitForExit();
        Assert.That(program.ExitCode, Is.EqualTo(1));
        return message.Trim();
    }

    private sealed class Output(ManualResetEventSlim goesOn) : StringWriter
    {
        public List<string> Lines { get; } = [];

        public override void WriteLine(string? line)
        {
            if (line == "full")
                throw new IOException();
            goesOn.Wait();
            Lines.Add(line!);
        }
    }
}
