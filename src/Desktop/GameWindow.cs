using System.Diagnostics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Vantrel.Desktop.Drawing;
using Vantrel.Game.Control;

namespace Vantrel.Desktop;

/// <summary>The program's only window. It runs a world frame by frame and shows it.</summary>
internal sealed class GameWindow : IDisposable
{
    /// <summary>The reference resolution of the UI.</summary>
    public static readonly Vector2 ScreenRoom = new(1280, 720);

    private readonly World world;
    private readonly List<WindowPart> parts = [];
    private PictureQuality quality;
    private bool isClosed;

    /// <summary>Throws <see cref="DrawingException"/> on a machine that can't show one.</summary>
    public GameWindow(World world, int width, int height)
    {
        if (!NativeLibrary.TryLoad("raylib", typeof(Raylib).Assembly, null, out _))
            throw new DrawingException(
                "Vantrel can't draw on this kind of processor. Start with --headless to run a server.");
        if (XDisplay.FindFault() is { } fault)
            throw new DrawingException(fault);
        this.world = world;
        Gl.KeepHeap();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // Otherwise raylib stops the program while it is minimized, and a host's guests with it.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(width, height, "Vantrel");
        if (!Raylib.IsWindowReady())
            throw new DrawingException("The graphics driver doesn't offer OpenGL 3.3, which Vantrel needs.");
        Raylib.SetExitKey(KeyboardKey.Null);
        Textures = new TextureStore();
        Painter = new ScenePainter(Textures) { Quality = Quality.For(world.Rendering.Quality, Gl.Renderer) };
        quality = world.Rendering.Quality;
        Painter.SceneDrawn += (camera, view) => parts.ForEach(part => part.DrawInScene(world, camera, view));
        world.ActiveSceneChanged += Painter.Sweep;
        FollowSize();
    }

    /// <summary>
    /// The UI's reference resolution: a smaller window scales the UI down, a much larger one up. When unset, a UI unit is a
    /// pixel.
    /// </summary>
    public Vector2 Room { get; set; }

    public TextureStore Textures { get; }

    public ScenePainter Painter { get; }

    public void Add(WindowPart part) => parts.Add(part);

    /// <summary>Until the player closes the window or the game quits.</summary>
    public void Run()
    {
        for (long last = Stopwatch.GetTimestamp(); !world.HasQuit && !isClosed;)
        {
            long now = Stopwatch.GetTimestamp();
            RunFrame(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
            Raylib.WaitTime(1.0 / world.FrameRate - Stopwatch.GetElapsedTime(now).TotalSeconds);
            Poll();
        }
    }

    /// <summary>One frame of the world and its picture.</summary>
    /// <param name="screenshot">Where to save the picture.</param>
    public void RunFrame(double seconds, string? screenshot = null)
    {
        // Every frame, because each input poll clears raylib's resize flag.
        FollowSize();
        world.Frame(seconds);
        if (quality != world.Rendering.Quality)
        {
            quality = world.Rendering.Quality;
            Painter.Quality = Quality.For(quality, Gl.Renderer);
        }
        Poll();
        using (world.Enter())
        {
            parts.ForEach(part => part.Follow(world));
            if (screenshot == null && Raylib.IsWindowMinimized())
                return;
            Raylib.BeginDrawing();
            Raylib.ClearBackground(Raylib_cs.Color.Black);
            Painter.Draw(world);
            Poll();
            parts.ForEach(part => part.Draw(world));
        }
        if (screenshot != null)
            Save(screenshot);
        if (world.Input.WentDown(KeyCode.F12))
            SaveScreenshot();
        // EndDrawing would also save screenshots: it misses most presses of F12, and each run overwrites those of the last.
        Rlgl.DrawRenderBatchActive();
        Raylib.SwapScreenBuffer();
        Poll();
    }

    public void Dispose()
    {
        world.ActiveSceneChanged -= Painter.Sweep;
        // GPU memory that is freed after the window has closed ends the process.
        parts.ForEach(part => part.Dispose());
        Painter.Dispose();
        Textures.Dispose();
        Raylib.CloseWindow();
    }

    /// <summary>Named by the time, so that it replaces none of another evening or of a game beside this one.</summary>
    private void SaveScreenshot()
    {
        string folder = Path.GetFullPath(Path.Combine(world.Folder ?? "", "screenshots"));
        string file = Path.Combine(folder, $"{DateTime.Now:yyyy-MM-dd HH.mm.ss.fff}.png");
        try
        {
            Directory.CreateDirectory(folder);
            Save(file);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or DrawingException)
        {
            Log.Warning(nameof(GameWindow), $"The screenshot isn't saved: {fault.Message}");
        }
    }

    private static unsafe void Save(string file)
    {
        const string KIND = ".png";
        if (!file.EndsWith(KIND, StringComparison.OrdinalIgnoreCase))
            throw new DrawingException($"The picture can't be saved as \"{file}\": its name must end in {KIND}.");
        Rlgl.DrawRenderBatchActive();
        var image = Raylib.LoadImageFromScreen();
        int length;
        using var kind = KIND.ToAnsiBuffer();
        // raylib could write the file itself, but counts one that a full disk has cut as saved.
        var png = (byte*)Raylib.ExportImageToMemory(image, kind.AsPointer(), &length);
        Raylib.UnloadImage(image);
        bool isBegun = false;
        try
        {
            using var stream = File.Create(file);
            isBegun = true;
            stream.Write(new ReadOnlySpan<byte>(png, length));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            if (isBegun)
                File.Delete(file);
            throw new DrawingException($"The picture can't be saved as \"{file}\": {fault.Message}");
        }
        finally
        {
            Raylib.MemFree(png);
        }
    }

    private void Poll()
    {
        Raylib.PollInputEvents();
        // The next poll forgets it.
        isClosed |= Raylib.WindowShouldClose();
        parts.ForEach(part => part.ReadDevices(world));
    }

    private void FollowSize()
    {
        // Large windows scale the UI less than proportionally, to show more. Touch controls scale fully.
        const float MORE = 1.2f, LEAST = 0.1f;
        var size = new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        // So some systems say of a minimized window.
        if (size.X <= 0 || size.Y <= 0)
            return;
        float fit = Room == Vector2.Zero ? 1 : MathF.Min(size.X / Room.X, size.Y / Room.Y);
        using (world.Enter())
        {
            world.ScreenScale =
                fit < 1 || InputManager.useMobileInputOnNonMobile ? MathF.Max(fit, LEAST) : MathF.Max(fit / MORE, 1);
        }
        world.ScreenSize = size / world.ScreenScale;
    }
}
