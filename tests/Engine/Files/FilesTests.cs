using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vantrel.Engine.Tests.Files;

public class FilesTests
{
    private string folder = null!;

    [SetUp]
    public void MakeFolder() => folder = Directory.CreateTempSubdirectory().FullName;

    [TearDown]
    public void DeleteFolder() => Directory.Delete(folder, true);

    [Test]
    public void AReplacedFileIsWholeAndListedOnce()
    {
        using var world = new World { Folder = Path.Combine(folder, "new") };
        Assert.That(world.Files.List("*"), Is.Empty);
        world.Files.ReplaceFile("a.sav", "a long first text"u8);
        world.Files.ReplaceFile("a.sav", "short"u8);
        world.Files.ReplaceFile("b.txt", "b"u8);
        Assert.That(Encoding.UTF8.GetString(world.Files.Read("a.sav")), Is.EqualTo("short"));
        Assert.That(world.Files.List("*.sav"), Is.EqualTo(new[] { "a.sav" }));
        world.Files.Delete("a.sav");
        Assert.That(world.Files.Exists("a.sav"), Is.False);
    }

    [Test]
    public async Task ADownloadThatStallsAfterItsHeadersEnds()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var download = Desktop.Download($"http://{server.LocalEndpoint}", 100, TimeSpan.FromSeconds(2));
        using var client = await server.AcceptTcpClientAsync();
        await client.GetStream().WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\n"u8.ToArray());
        Assert.That(await download.WaitAsync(TimeSpan.FromSeconds(20)), Is.Null);
    }

    [TestCase("../a")]
    [TestCase("/etc/a")]
    [TestCase("..")]
    [TestCase("")]
    [TestCase("b\\a")]
    public void NamesThatEscapeTheFolderAreRejected(string name)
    {
        using var world = new World { Folder = folder };
        Assert.Throws<ArgumentException>(() => world.Files.ReplaceFile(name, "x"u8));
    }

    [Test]
    public void PreferencesAreWrittenOnceASecondAndAtTheEnd()
    {
        using (var world = new World { Folder = folder })
        {
            world.Preferences.SetFloat("zoom", 0.1f);
            world.Frame(0.1);
            byte[] first = world.Files.Read("preferences.json");
            world.Preferences.SetFloat("zoom", 2.5f);
            world.Frame(0.1);
            Assert.That(world.Files.Read("preferences.json"), Is.EqualTo(first));
            world.Frame(1);
            Assert.That(world.Files.Read("preferences.json"), Is.Not.EqualTo(first));
            world.Preferences.SetText("name", "Überfährmann \"x\"");
            world.Preferences.SetInt("count", -3);
        }
        using var next = new World { Folder = folder };
        Assert.That(
            (next.Preferences.GetFloat("zoom", 0), next.Preferences.GetText("name", ""),
                next.Preferences.GetInt("count", 0)),
            Is.EqualTo((2.5f, "Überfährmann \"x\"", -3)));
        Assert.That(next.Preferences.GetInt("name", 7), Is.EqualTo(7));
    }

    [TestCase("{ \"zoom\": ")]
    [TestCase("{ \"zoom\": null }")]
    public void UnreadablePreferencesFallBackToDefaults(string file)
    {
        File.WriteAllText(Path.Combine(folder, "preferences.json"), file);
        using var world = new World { Folder = folder };
        Assert.That((world.Preferences.GetFloat("zoom", 4), world.Preferences.GetText("zoom", "far")),
            Is.EqualTo((4f, "far")));
    }

    [Test]
    public async Task AChildProcessGetsItsArgumentsVerbatimAndCanBeAwaited()
    {
        string output = Path.Combine(folder, "out file");
        var child = ChildProcess.Start("/bin/sh", ["-c", "printf %s \"$2\" > \"$1\"", "sh", output, "two words; $HOME"]);
        await child.End;
        Assert.That(File.ReadAllText(output), Is.EqualTo("two words; $HOME"));
        child.Kill();
    }
}
