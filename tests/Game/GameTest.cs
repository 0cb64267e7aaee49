namespace Vantrel.Game.Tests;

/// <summary>
/// One peer with the game's settings and no data but what the test brings. It is the current world as long as the test
/// runs; an error in its log fails the test. Each case has a new instance, so that data in its fields begins anew.
/// </summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public abstract class GameTest
{
    private readonly List<LogLine> errors = [];
    private World.Entry entry;

    protected World World { get; private set; } = null!;

    protected GameInstance Game { get; private set; } = null!;

    /// <summary>Clips advance and sounds have a volume only in a world with graphics.</summary>
    protected virtual bool HasGraphics => false;

    [SetUp]
    public void StartWorld()
    {
        errors.Clear();
        Log.Written += Collect;
        NetLog.Written += Collect;
        World = new World
        {
            HasGraphics = HasGraphics,
            Random = new RandomStream(1),
            Folder = Path.Combine(Path.GetTempPath(), $"vantrel-{Guid.NewGuid()}"),
        };
        entry = World.Enter();
        Game = new SceneObject("Game").Add<GameInstance>();
        Game.DoNotLoadHomeScene = true;
    }

    [TearDown]
    public void EndWorld()
    {
        entry.Dispose();
        World.Dispose();
        if (Directory.Exists(World.Folder))
            Directory.Delete(World.Folder, true);
        Log.Written -= Collect;
        NetLog.Written -= Collect;
        Assert.That(errors, Is.Empty);
    }

    /// <summary>The errors so far, which no longer fail the test.</summary>
    protected string[] TakeErrors()
    {
        string[] taken = [.. errors.Select(static line => line.Text)];
        errors.Clear();
        return taken;
    }

    private void Collect(LogLine line)
    {
        if (line.Kind is LogKind.Error or LogKind.Exception)
            errors.Add(line);
    }
}
