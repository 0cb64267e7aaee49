using System.Collections.Concurrent;
using Vantrel.Game.Control;
using Vantrel.Game.Player;
using Vantrel.Networking.Managers;
using Vantrel.Tests;

namespace Vantrel.Desktop.Tests.Play;

/// <summary>
/// The program as players have it: a window with all its parts, played by mouse and keyboard and by what the screens say. Each
/// step waits for what it expects, however long the machine takes. Pictures of the way are left in <c>TestResults/play</c>; the
/// last one shows where a failed test stood. Warnings in the log fail it too.
/// </summary>
[Platform("Linux", Reason = "Only there tests have a mouse and a keyboard of their own.")]
public class PlayTests
{
    /// <summary>Seconds: few pictures for much time.</summary>
    private const double FRAME = 0.05;

    /// <summary>Of the game's time.</summary>
    private const double LONGEST_WAIT = 30;

    private static readonly string Album = Path.Combine(GameContent.Folder, "..", "TestResults", "play");

    private readonly ConcurrentQueue<string> complaints = [];
    private int pictures;
    private World world = null!;
    private World.Entry entry;
    private GameWindow window = null!;
    private XHand hand = null!;

    private static BasePlayerCharacterEntity? Character => BasePlayerCharacterController.OwningCharacter;

    [SetUp]
    public void StartProgram()
    {
        Directory.CreateDirectory(Album);
        Log.Written += Collect;
        NetLog.Written += Collect;
        world = new World { HasGraphics = true, Folder = Directory.CreateTempSubdirectory("vantrel").FullName };
        entry = world.Enter();
        var options = StartOptions.Read(["--quality", "low"]);
        window = Program.OpenWindow(world, options);
        hand = new XHand(world, Frame);
        Program.Open(world, options);
    }

    [TearDown]
    public void EndProgram()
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
        Click("Play alone");
        Look("characters");
        Click("New character");
        Click("Lampwright");
        Click("Name");
        hand.Type("Tilly");
        Look("new character");
        Click("Create");
        Click("Out into Wickland");
        Until(() => Character != null, "the character is there");
        Pass(1);
        Look("Candlewharf");

        var start = Character!.Transform.Position;
        hand.Press(KeyCode.A);
        Until(() => Vector3.Distance(Character.Transform.Position, start) > 3, "it walks while a key is held");
        hand.Release(KeyCode.A);
        hand.Tap(KeyCode.Y);
        Until(() => Sees("Stat Points: 0"), "the sheet is open");
        Look("sheet");
        hand.Tap(KeyCode.Y);

        var end = Character.Transform.Position;
        hand.Tap(KeyCode.Escape);
        Look("menu");
        Click("Leave the game");
        Click("Play alone");
        Click("Out into Wickland");
        Until(() => Character != null, "the character is back");
        Assert.That(Vector3.Distance(Character!.Transform.Position, end), Is.LessThan(0.5f), "where it left");
    }

    private bool Sees(string words) => world.FindAll<Text>().Any(text => text.text == words);

    /// <summary>On the button or the field that says so, as soon as nothing covers it.</summary>
    private void Click(string words)
    {
        var place = Vector2.Zero;
        Until(() => world.FindAll<Text>().Any(text => text.text == words && IsInFront(text, out place)), $"\"{words}\" can be clicked");
        hand.Click(place);
    }

    private bool IsInFront(Text text, out Vector2 place)
    {
        place = Hand.MiddleOf(text.SceneObject);
        return world.Ui.HitsAt(place) is [var front, ..]
            && front.SceneObject.GetInParents<Selectable>() is { } control && control == text.SceneObject.GetInParents<Selectable>();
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
            Assert.That(world.RealTime, Is.LessThan(end), $"After {LONGEST_WAIT} seconds it still isn't so that {what}.");
    }

    private void Frame() => window.RunFrame(FRAME);

    private void Collect(LogLine line)
    {
        if (line.Kind != LogKind.Info)
            complaints.Enqueue($"{line.Kind}: {line.Tag}: {line.Text}");
    }
}
