using Vantrel.Desktop;
using Vantrel.Desktop.Widgets;
using Vantrel.Game.Control;
using Vantrel.Game.Network;

namespace Vantrel.Gallery;

/// <summary>
/// Shows screens with sample data. As a test it runs without a window and fails on any error in the log; <c>look</c> runs
/// the same steps with one and saves what <see cref="Look"/> sees. A screen takes a method of a few lines.
/// </summary>
public abstract class Page
{
    private readonly List<string> faults = [];
    private GameWindow? window;
    private World.Entry entry;
    private int pictures;

    protected World World { get; private set; } = null!;

    protected Hand Hand { get; private set; } = null!;

    /// <summary>The time of day in screenshots; null keeps the scene's own sun.</summary>
    protected float? Hour { get; set; } = 17;

    /// <summary>Folder and file name prefix of screenshots; null without a window.</summary>
    internal string? Album { get; set; }

    internal Vector2? Size { get; set; }

    /// <summary>The language key; null for English.</summary>
    internal string? Language { get; set; }

    [SetUp]
    public void Open()
    {
        faults.Clear();
        Log.Written += Collect;
        World = new World { HasGraphics = Album != null, Folder = Directory.CreateTempSubdirectory("gallery").FullName };
        World.ScreenSize = Size ?? World.ScreenSize;
        entry = World.Enter();
        Hand = new Hand(World, () => Pass(0.02));
        World.LoadContent(GameContent.Folder);
        Show("Languages");
        LanguageManager.ChangeLanguage(Language ?? LanguageManager.CurrentLanguageKey);
        new SceneObject("Camera").Add<Camera>().Transform.EulerAngles = new Vector3(-4, 30, 0);
        if (Album == null)
            return;
        window = new GameWindow(World, (int)World.ScreenSize.X, (int)World.ScreenSize.Y) { Room = GameWindow.ScreenRoom };
        window.Add(new WidgetPart(window.Textures));
    }

    [TearDown]
    public void Close()
    {
        window?.Dispose();
        entry.Dispose();
        World.Dispose();
        Directory.Delete(World.Folder!, recursive: true);
        Log.Written -= Collect;
        Assert.That(faults, Is.Empty);
    }

    /// <summary>Starts a single-player game and returns its HUD.</summary>
    protected SceneObject StartGame(string startScene = "Start", string? className = "Warden")
    {
        World.Rendering.MainCamera!.IsEnabled = false;
        Hour = null;
        new GameStarter { StartType = GameStartType.SinglePlayer, CharacterName = "Mirela", ClassName = className }
            .Begin(startScene);
        while (BasePlayerCharacterController.OwningCharacter == null)
            Pass(0.02);
        Pass(0.5);
        return BaseUISceneGameplay.Singleton!.SceneObject;
    }

    /// <summary>Opens a screen or template by its name.</summary>
    protected SceneObject Show(string name) => World.Instantiate(World.Asset<SceneObject>(name));

    /// <summary>A picture below <c>content/</c>.</summary>
    protected static Sprite Picture(string path) => Sprite.Read(new ContentFile(GameContent.Folder, path, ""));

    /// <summary>Lets some frames pass and saves a picture.</summary>
    /// <param name="name">Tells apart several pictures of one test.</param>
    protected void Look(string name = "", double seconds = 0.2)
    {
        Pass(seconds);
        if (window != null)
        {
            window.Painter.Hour = Hour;
            window.RunFrame(0, $"{Album}{(name.Length > 0 ? "-" : pictures > 0 ? $"-{pictures}" : "")}{name}.png");
        }
        pictures++;
    }

    protected void Pass(double seconds)
    {
        const double FRAME = 0.02;
        for (; seconds > 0; seconds -= FRAME)
        {
            if (window == null)
                World.Frame(FRAME);
            else
                window.RunFrame(FRAME);
        }
    }

    private void Collect(LogLine line)
    {
        if (line.Kind is LogKind.Error or LogKind.Exception)
            faults.Add(line.Text);
    }
}
