using System.Diagnostics;
using System.Runtime;
using Vantrel.Desktop;

namespace Vantrel.Bench;

/// <summary>
/// The longest frames of the first minute on Reedmoor, without drawing, beside the median: walking, opening every window
/// once, fighting and picking up. It measures first-use costs, so run it alone. Needs a display.
/// </summary>
internal sealed class Hitches : Benchmark
{
    private const int FRAME_RATE = 30;
    private const int SHOWN = 5;

    private readonly List<FrameCost> frames = [];
    private readonly WorldTimer timer = new();
    private GameWindow window = null!;

    private static BasePlayerCharacterEntity Player => BasePlayerCharacterController.OwningCharacter!;

    public override void Run()
    {
        using var world = new World { HasGraphics = true, Folder = Directory.CreateTempSubdirectory("vantrel").FullName };
        using var entry = world.Enter();
        var options = StartOptions.Read(["--single", "--map", "Reedmoor", "--quality", "low"]);
        using (window = Desktop.Program.OpenWindow(world, options))
        {
            window.Add(timer);
            Desktop.Program.Open(world, options);
            while (!GameStarter.IsMapUp)
                window.RunFrame(1.0 / FRAME_RATE);
            Hold(KeyCode.W, 3, "walking");
            foreach (var toggle in ((UISceneGameplay)BaseUISceneGameplay.Singleton!).toggleUis)
            {
                Hold(toggle.keyCode, 0.3, $"opening {toggle.ui!.SceneObject.Name}");
                Hold(toggle.keyCode, 0.1, $"closing {toggle.ui.SceneObject.Name}");
            }
            Fight(kills: 3);
        }
        Directory.Delete(world.Folder, recursive: true);
        frames.Sort(static (one, other) => other.Milliseconds.CompareTo(one.Milliseconds));
        foreach (var frame in frames.Take(SHOWN))
            Console.WriteLine($"  {frame}");
        Console.WriteLine($"  {$"the median of {frames.Count} frames",-28}{frames[frames.Count / 2].Milliseconds,6:N1} ms");
    }

    private void Fight(int kills)
    {
        for (int i = 0; i < kills; i++)
        {
            var victim = World.Current.FindAll<BaseMonsterCharacterEntity>().Where(static monster => !monster.IsDead())
                .MinBy(static monster => Vector3.Distance(monster.Transform.Position, Player.Transform.Position))!;
            for (int blows = 0; blows < 20 && !victim.IsDead(); blows++)
            {
                Player.Teleport(victim.Transform.Position - Player.Transform.Forward);
                Player.SetTargetEntity(victim);
                Player.CallServerAttack(false);
                Play(1, "fighting");
            }
            Hold(KeyCode.F, 1, "picking up");
        }
    }

    private void Hold(KeyCode key, double seconds, string doing)
    {
        World.Current.Input.Next.WentDown.Add(key);
        Play(seconds, doing);
        World.Current.Input.Next.WentUp.Add(key);
        Play(0.1, doing);
    }

    private void Play(double seconds, string doing)
    {
        for (int i = 0; i < seconds * FRAME_RATE; i++)
        {
            timer.Start();
            window.RunFrame(1.0 / FRAME_RATE);
            frames.Add(timer.Cost with { Doing = doing });
        }
    }

    private readonly record struct FrameCost(double Milliseconds, double Compiling, double Collecting, string Doing = "")
    {
        public override string ToString() =>
            $"{Doing,-28}{Milliseconds,6:N1} ms   {Compiling:N1} of it compiling, {Collecting:N1} collecting garbage";
    }

    /// <summary>Times the world's frame: the window calls ReadDevices right after it.</summary>
    private sealed class WorldTimer : WindowPart
    {
        private (long Clock, TimeSpan Compiling, TimeSpan Collecting)? start;

        public FrameCost Cost { get; private set; }

        public void Start() =>
            start = (Stopwatch.GetTimestamp(), JitInfo.GetCompilationTime(true), GC.GetTotalPauseDuration());

        public override void ReadDevices(World world)
        {
            if (start is not var (clock, compiling, collecting))
                return;
            start = null;
            Cost = new FrameCost(
                Stopwatch.GetElapsedTime(clock).TotalMilliseconds,
                (JitInfo.GetCompilationTime(true) - compiling).TotalMilliseconds,
                (GC.GetTotalPauseDuration() - collecting).TotalMilliseconds);
        }
    }
}
