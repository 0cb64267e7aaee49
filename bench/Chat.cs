namespace Vantrel.Bench;

/// <summary>
/// A frame of a host in the first town, with its HUD's draw list: while a thousand chat lines a second arrive, and while
/// nobody says anything.
/// </summary>
internal sealed class Chat : Benchmark
{
    private const double FRAME = 1 / 60.0;
    private const int LINES_A_FRAME = 17;

    public override void Run()
    {
        using var world = new World { Folder = Directory.CreateTempSubdirectory("bench").FullName };
        using var entry = world.Enter();
        world.LoadContent(World.FindContentFolder());
        new GameStarter { StartType = GameStartType.SinglePlayer, CharacterName = "Mirela" }.Begin("Start");
        while (BaseUISceneGameplay.Singleton == null)
            world.Frame(FRAME);
        var hud = BaseUISceneGameplay.Singleton.SceneObject.Get<Canvas>()!;
        int count = 0;

        void Play(int lines)
        {
            for (int i = 0; i < lines; i++)
                BaseGameNetworkManager.Singleton.EnterChat(ChatChannel.Global, $"Tallow for sale, {count++} left", "", "");
            world.Frame(FRAME);
            world.Ui.DrawList(hud);
        }

        Compare("a frame, 1,000 lines a second", () => Play(LINES_A_FRAME), "without chat", () => Play(0), times: 30);
        Console.WriteLine($"  last of {count:N0} lines: {UIChatHandler.ChatMessages[^1].message}");
        BaseGameNetworkManager.Singleton.StopHost();
        Directory.Delete(world.Folder, recursive: true);
    }
}
