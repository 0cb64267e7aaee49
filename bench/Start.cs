using System.Diagnostics;
using Vantrel.Desktop;
using Vantrel.Desktop.Drawing;

namespace Vantrel.Bench;

/// <summary>
/// Load times, frame times and memory: start-up to the home screen, beside the runtime's share; entering each map, beside
/// the second time; frames in each quality, beside those of the home screen. It counts from the start of the process, so it
/// must run first. Needs a display.
/// </summary>
internal sealed class Start : Benchmark
{
    private const int FRAMES = 60;

    private readonly Process process = Process.GetCurrentProcess();
    private GameWindow window = null!;

    private static LanRpgNetworkManager Manager => (LanRpgNetworkManager)BaseGameNetworkManager.Singleton;

    private static bool IsHome =>
        World.Current.ActiveScene.Name == "LampRoom" && UISceneLoading.Singleton is { rootObject.IsActive: false };

    public override void Run()
    {
        double runtime = SinceStart();
        using var world = new World { HasGraphics = true, Folder = Directory.CreateTempSubdirectory("vantrel").FullName };
        using var entry = world.Enter();
        var options = StartOptions.Read(["--hour", "11"]);
        using (window = Desktop.Program.OpenWindow(world, options))
        {
            Desktop.Program.Open(world, options);
            Until(() => IsHome);
            Console.WriteLine($"  {"home screen",-26}{SinceStart() * 1000,8:N0} ms   "
                + $"{runtime * 1000:N0} ms of it before the program began");
            PrintFrames();
            foreach (string map in (string[])["Candlewharf", "Reedmoor"])
            {
                double first = Visit(map);
                Leave();
                Console.WriteLine($"  {map,-26}{first,8:N0} ms   the second time {Visit(map):N0} ms");
                PrintFrames();
                process.Refresh();
                Console.WriteLine($"  {"memory there",-26}{process.WorkingSet64 / 1048576.0,8:N0} MB");
                Leave();
            }
        }
        Directory.Delete(world.Folder, recursive: true);
    }

    /// <summary>Enters the map and returns the milliseconds until the loading screen is gone.</summary>
    private double Visit(string map)
    {
        var body = GameInstance.PlayerCharacterEntities.Values.First();
        var character = new PlayerCharacterData { Id = map };
        character.SetNewPlayerCharacterData("Bench", body.CharacterDatabases[0].DataId, body.Identity.TemplateId);
        (character.CurrentMapName, character.CurrentPosition) = (map, GameInstance.MapInfos[map].StartPosition);
        (Manager.SelectedCharacter, Manager.startType) = (character, GameStartType.SinglePlayer);
        long start = Stopwatch.GetTimestamp();
        Manager.StartGame();
        Until(() => BasePlayerCharacterController.OwningCharacter != null
            && UINetworkSceneLoading.Singleton is { rootObject.IsActive: false });
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private void Leave()
    {
        Manager.StopHost();
        Until(() => IsHome);
    }

    private void PrintFrames()
    {
        foreach (var quality in Quality.All)
        {
            window.Painter.Quality = quality;
            window.RunFrame(1.0 / 60);
            var times = new double[FRAMES];
            for (int i = 0; i < FRAMES; i++)
            {
                long start = Stopwatch.GetTimestamp();
                window.RunFrame(1.0 / 60);
                times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
            Array.Sort(times);
            Console.WriteLine($"  {"a frame, " + quality.Name,-26}{times[FRAMES / 2],10:N1} ms   "
                + $"one in twenty takes {times[FRAMES * 19 / 20]:N1} ms");
        }
    }

    private double SinceStart() => (DateTime.Now - process.StartTime).TotalSeconds;

    private void Until(Func<bool> condition)
    {
        for (long last = Stopwatch.GetTimestamp(); !condition();)
        {
            long now = Stopwatch.GetTimestamp();
            window.RunFrame(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        }
    }
}
