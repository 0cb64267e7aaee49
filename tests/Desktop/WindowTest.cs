using Pixel = Raylib_cs.Color;
using Raylib = Raylib_cs.Raylib;

namespace Vantrel.Desktop.Tests;

/// <summary>Base for tests that draw a small scene in a real window and check a few pixels.</summary>
public abstract class WindowTest
{
    protected const int WIDTH = 320;
    protected const int HEIGHT = 200;

    private World.Entry entry;

    protected World World { get; private set; } = null!;

    private protected GameWindow Window { get; private set; } = null!;

    [SetUp]
    public void OpenWindow()
    {
        World = new World { HasGraphics = true };
        entry = World.Enter();
        Window = new GameWindow(World, WIDTH, HEIGHT);
    }

    [TearDown]
    public void CloseWindow()
    {
        Window.Dispose();
        entry.Dispose();
        World.Dispose();
    }

    /// <param name="y">From the top.</param>
    protected static bool IsRed(Pixel[] picture, int x, int y) =>
        picture[y * WIDTH + x] is var found && found.R > found.G * 2 && found.R > 60;

    protected unsafe Pixel[] Draw()
    {
        string file = Path.Combine(TestContext.CurrentContext.WorkDirectory, "picture.png");
        Window.RunFrame(0.1, file);
        var image = Raylib.LoadImage(file);
        var colors = Raylib.LoadImageColors(image);
        var picture = new ReadOnlySpan<Pixel>(colors, image.Width * image.Height).ToArray();
        Raylib.UnloadImageColors(colors);
        Raylib.UnloadImage(image);
        return picture;
    }
}
