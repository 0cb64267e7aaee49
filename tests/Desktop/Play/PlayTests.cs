using System.Collections.Concurrent;
using Vantrel.Tests;

namespace Vantrel.Desktop.Tests.Play;

/// <summary>
/// End-to-end tests in a real window, driven by mouse and keyboard. Each step waits for its expected result, however slow
/// the machine is. Screenshots are saved in <c>TestResults/play</c>; the last one shows where a failed test stopped.
/// A warning in the log also fails the test.
/// </summary>
[Platform("Linux", Reason = "Only there tests have a mouse and a keyboard of their own.")]
public class PlayTests
{
    /// <summary>Seconds per frame; long, so that few frames have to be drawn.</summary>
    private const double FRAME = 0.05;

    /// <summary>Timeout of a wait, in seconds of game time.</summary>
    private const double LONGEST_WAIT = 120;

    private static readonly string Album = Path.Combine(GameContent.Folder, "..", "TestResults", "play");

    private readonly ConcurrentQueue<string> complaints = [];
    private int pictures;
    private World world = null!;
    private World.Entry entry;
    private GameWindow window = null!;
    private XHand hand = null!;

    private static BasePlayerCharacterEntity? Character => BasePlayerCharacterController.OwningCharacter;

    private static Camera Camera => BasePlayerCharacterController.Singleton!.CacheGameplayCamera!;

    [SetUp]
    public void OpenWindow()
    {
        complaints.Clear();
        Directory.CreateDirectory(Album);
        Log.Written += Collect;
        NetLog.Written += Collect;
        world = new World
        {
            HasGraphics = true,
            Random = new RandomStream(1),
            Folder = Directory.CreateTempSubdirectory("vantrel").FullName,
        };
        entry = world.Enter();
        window = Program.OpenWindow(world, StartOptions.Read(["--quality", "low"]));
        hand = new XHand(world, Frame);
    }

    [TearDown]
    public void CloseWindow()
    {
        Look("end");
        hand.Dispose();
        window.Dispose();
        entry.Dispose();
        world.Dispose();
        Directory.Delete(world.Folder!, recursive: true);
        Log.Written -= Collect;
        NetLog.Written -= Collect;
        Assert.That(complaints, Is.Empty);
    }

    [Test]
    public void FromTheHomeScreenIntoTheGameAndBackAgain()
    {
        Start();
        Click("Play alone");
        Look("characters");
        Click("New character");
        Click("Lampwright");
        Click("Name");
        hand.Type("Tilly");
        Look("new character");
        Click("Create");
        Until(() => Sees("Tilly"), "the character stands on the list");
        Click("Out into Wickland");
        Arrive();
        Look("Candlewharf");

        // The NPC at the candle in the middle of the town.
        var widow = world.FindAll<NpcEntity>().First(static person => person.Title == "Widow Quill");
        Until(() => GoesFor(widow), "it goes to her");
        Until(() => world.FindAll<UINpcDialog>().Count > 0, "it has gone to her and they talk");
        Pass(0.5);
        Look("talk");

        var start = Character!.Transform.Position;
        hand.Press(KeyCode.A);
        Until(() => Vector3.Distance(Character.Transform.Position, start) > 3, "it walks while a key is held");
        hand.Release(KeyCode.A);
        hand.Tap(KeyCode.H);
        Until(() => Sees("Stat Points: 0"), "the sheet is open");
        Look("sheet");
        hand.Tap(KeyCode.H);

        var end = Character.Transform.Position;
        hand.Tap(KeyCode.Escape);
        Look("menu");
        Click("Leave the game");
        Click("Play alone");
        Click("Out into Wickland");
        Arrive();
        Assert.That(Vector3.Distance(Character!.Transform.Position, end), Is.LessThan(0.5f), "where it left");
    }

    [Test]
    public void AFightIsWonAndAnotherLost()
    {
        Start("--single", "--map", "Reedmoor", "--class", "Warden");
        Arrive();
        // Away from the arch.
        hand.Press(KeyCode.W);
        Pass(1.5);
        hand.Release(KeyCode.W);
        Character!.Exp = Character.GetNextLevelExp() - 1;
        var enemy = Attack();
        Until(() => enemy.CurrentHp < enemy.MaxHp, "it strikes");
        Look("fight");
        Until(() => enemy.IsDead(), "the enemy dies");
        Until(() => Character.Level == 2, "the character has levelled up");
        Look("won");

        (Character.CurrentHp, Character.CurrentFood, Character.CurrentWater) = (1, 0, 0);
        Until(() => Character.IsDead(), "it starves");
        Until(() => Sees("Wake up"), "the respawn button is shown");
        Look("dead");
        Click("Wake up");
        // The character respawns on its home map.
        Arrive();
        Look("alive");
    }

    [Test]
    public void EachScreenshotIsKeptAlsoWhenTheGameHasStartedAgain()
    {
        for (int evening = 0; evening < 2; evening++)
        {
            hand.Tap(KeyCode.F12);
            hand.Tap(KeyCode.F12);
            window.Dispose();
            window = Program.OpenWindow(world, StartOptions.Read(["--quality", "low"]));
        }
        string[] pictures = Directory.GetFiles(Path.Combine(world.Folder!, "screenshots"), "*.png");
        Assert.That(pictures, Has.Length.EqualTo(4));
    }

    private void Arrive() => Until(
        () => Character?.IsDead() == false && UINetworkSceneLoading.Singleton is { rootObject.IsActive: false },
        "a living character is in the game and seen");

    private BaseMonsterCharacterEntity Attack()
    {
        BaseMonsterCharacterEntity? hare = null;
        Until(
            () => (hare = world.FindAll<BaseMonsterCharacterEntity>()
                .FirstOrDefault(static one => one.Title == "Soot Hare")) != null,
            "a hare has spawned");
        Until(
            () =>
            {
                // The hare wanders, so put it in view again; to one side, where the character doesn't cover it.
                var ahead = Vector3.Normalize(Camera.Transform.Forward with { Y = 0 });
                hare!.Teleport(Character!.Transform.Position + ahead * 4 + Camera.Transform.Right * 2);
                Frame();
                return GoesFor(hare);
            },
            "it goes for the hare");
        return hare!;
    }

    private bool GoesFor(BaseGameEntity entity)
    {
        hand.Click(PlaceOf(entity));
        return BasePlayerCharacterController.Singleton!.TargetEntity == entity;
    }

    /// <summary>The screen position of a point just above the entity's feet.</summary>
    private static Vector2 PlaceOf(BaseGameEntity entity)
    {
        var place = Camera.WorldToScreenPoint(entity.Transform.Position + Vector3.UnitY * 0.3f);
        return new Vector2(place.X, place.Y);
    }

    private void Start(params string[] options) => Program.Open(world, StartOptions.Read(options));

    private bool Sees(string words) => world.FindAll<Text>().Any(text => text.text == words);

    /// <summary>Clicks the button or field with this text, as soon as nothing covers it.</summary>
    private void Click(string words)
    {
        var place = Vector2.Zero;
        Until(
            () => world.FindAll<Text>().Any(text => text.text == words && IsInFront(text, out place)),
            $"\"{words}\" can be clicked");
        hand.Click(place);
    }

    private bool IsInFront(Text text, out Vector2 place)
    {
        place = Hand.MiddleOf(text.SceneObject);
        return world.Ui.HitsAt(place) is [var front, ..]
            && front.SceneObject.GetInParents<Selectable>() is { } control
            && control == text.SceneObject.GetInParents<Selectable>();
    }

    private void Look(string name) => window.RunFrame(FRAME, Path.Combine(Album, $"{pictures++:00} {name}.png"));

    private void Pass(double seconds)
    {
        for (double end = world.RealTime + seconds; world.RealTime < end;)
            Frame();
    }

    private void Until(Func<bool> isSo, string what)
    {
        for (double end = world.RealTime + LONGEST_WAIT; !isSo(); Frame())
            Assert.That(world.RealTime, Is.LessThan(end), $"Timed out after {LONGEST_WAIT} seconds waiting until {what}.");
    }

    private void Frame() => window.RunFrame(FRAME);

    private void Collect(LogLine line)
    {
        // A spawn that finds no free position is logged as pending and retried.
        if (line.Kind != LogKind.Info && !line.Text.Contains("pending"))
            complaints.Enqueue($"{line.Kind}: {line.Tag}: {line.Text}");
    }
}
