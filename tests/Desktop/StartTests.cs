using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Vantrel.Tests;
using Raylib = Raylib_cs.Raylib;

namespace Vantrel.Desktop.Tests;

/// <summary>
/// Starts the program as a user does, through <c>./play</c>. Any warning or error in its log fails the test. Screenshots are
/// saved in <c>TestResults/start</c>.
/// </summary>
[Platform("Linux", Reason = "./play is a shell script, and tests have a display of their own only there.")]
public class StartTests
{
    private static readonly string Root = Path.GetDirectoryName(GameContent.Folder)!;
    private static readonly TimeSpan LongestRun = TimeSpan.FromMinutes(4);

    [TestCase("Start")]
    [TestCase("Start --single")]
    [TestCase("StartTouch")]
    [TestCase("StartTouch --single")]
    [TestCase("StartPainted")]
    [TestCase("StartPainted --single")]
    [TestCase("StartAccounts")]
    public void AStartSceneStartsAndRenders(string arguments) => TakePicture(arguments.Replace(" --", "-"), arguments);

    /// <summary>No central server answers, so no map server is started.</summary>
    [Test]
    public void TheServicesStartAndRenderTheirLog() =>
        TakePicture("StartServices", $"StartServices -chatPort 0 -mapSpawnPort 0 -centralPort {FindFreePort()}");

    [Test]
    public void AGuestJoinsAHeadlessHost()
    {
        int port = FindFreePort();
        using var host = new Run($"--headless --port {port} --character Ann");
        host.WaitFor("Spawning harvestables");
        TakePicture("guest", $"--join 127.0.0.1 --port {port} --character Bob");
        host.Interrupt();
        host.ExpectCleanExit();
        Assert.That(Directory.GetFiles(host.Folder, "*.sav"), Has.Length.EqualTo(3), "character, world and storages");
    }

    private static unsafe void TakePicture(string name, string arguments)
    {
        string file =
            Path.Combine(Directory.CreateDirectory(Path.Combine(Root, "TestResults", "start")).FullName, $"{name}.png");
        File.Delete(file);
        using (var run = new Run($"{arguments} --size 640x360 --quality low --after 1.5 --screenshot \"{file}\""))
            run.ExpectCleanExit();
        var image = Raylib.LoadImage(file);
        var pixels = Raylib.LoadImageColors(image);
        var colors = new ReadOnlySpan<uint>(pixels, image.Width * image.Height).ToArray().ToHashSet();
        Raylib.UnloadImageColors(pixels);
        Raylib.UnloadImage(image);
        Assert.That(colors, Has.Count.GreaterThan(100), "The picture is blank.");
    }

    private static int FindFreePort()
    {
        using var socket = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        return ((IPEndPoint)socket.Client.LocalEndPoint!).Port;
    }

    /// <summary>One process with a save folder of its own.</summary>
    private sealed class Run : IDisposable
    {
        private readonly Process process;
        private readonly ConcurrentQueue<string> lines = [];
        private readonly ConcurrentQueue<string> complaints = [];

        public Run(string arguments)
        {
            process = Process.Start(new ProcessStartInfo(Path.Combine(Root, "play"), $"{arguments} --folder \"{Folder}\"")
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            })!;
            process.OutputDataReceived += (_, line) => lines.Enqueue(line.Data ?? "");
            process.ErrorDataReceived += (_, line) =>
            {
                // Another game on this machine may hold the LAN discovery port.
                if (line.Data?.EndsWith("not visible on this network.") == false)
                    complaints.Enqueue(line.Data);
            };
            process.BeginOutputReadLine();
            process.BeginErrorReadLine();
        }

        public string Folder { get; } = Directory.CreateTempSubdirectory("vantrel").FullName;

        public void WaitFor(string text)
        {
            bool IsWritten() => lines.Any(line => line.Contains(text));
            SpinWait.SpinUntil(() => IsWritten() || process.HasExited, LongestRun);
            Assert.That(IsWritten(), () => $"The log lacks \"{text}\":\n{string.Join('\n', lines.Concat(complaints))}");
        }

        /// <summary>Sends SIGTERM, as a service manager would.</summary>
        public void Interrupt() => Process.Start("bash", ["-c", $"kill {process.Id}"]).WaitForExit();

        public void ExpectCleanExit()
        {
            Assert.That(process.WaitForExit(LongestRun), "It doesn't end.");
            // Without a timeout this also waits for the last lines of output.
            process.WaitForExit();
            Assert.That((string.Join('\n', complaints), process.ExitCode), Is.EqualTo(("", 0)));
        }

        public void Dispose()
        {
            process.Kill(entireProcessTree: true);
            process.WaitForExit();
            process.Dispose();
            Directory.Delete(Folder, recursive: true);
        }
    }
}
