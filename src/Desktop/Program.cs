using System.Diagnostics;
using System.Runtime.InteropServices;
using Vantrel.Desktop.Drawing;
using Vantrel.Desktop.Widgets;
using Vantrel.Game.Core;
using Vantrel.Game.Network;
using Vantrel.MMO;
using Vantrel.Networking.Managers;

namespace Vantrel.Desktop;

internal static class Program
{
    private static int Main(string[] arguments)
    {
        using var terminal = new Terminal();
        try
        {
            var options = StartOptions.Read(arguments);
            Log.Written += Print;
            NetLog.Written += Print;
            void Print(LogLine line)
            {
                if (options.IsVerbose || !line.IsDetail)
                    terminal.Write(line.Kind == LogKind.Info ? Console.Out : Console.Error, Format(line));
            }
            if (options.IsHelp)
            {
                Console.WriteLine(StartOptions.HELP);
                return 0;
            }
            if (Run(options) is not { } failure)
                return 0;
            terminal.Write(Console.Error, Clean(failure));
            return 1;
        }
        catch (Exception fault) when (fault is ArgumentException or DrawingException or ContentException
            or IOException or InvalidDataException or KeyNotFoundException)
        {
            terminal.Write(Console.Error, fault.Message);
            return 1;
        }
    }

    internal static string Format(LogLine line) => Clean($"{line.Kind}: [{line.Tag}] {line.Text}");

    /// <summary>
    /// A text may quote a peer, so control characters are replaced and continuation lines indented, against escape sequences
    /// and forged log lines.
    /// </summary>
    private static string Clean(string text) =>
        string.Concat(text.ReplaceLineEndings("\n    ")
            .Select(static letter => char.IsControl(letter) && letter != '\n' ? '?' : letter));

    /// <summary>Returns why the game or service failed to start, or null.</summary>
    private static string? Run(StartOptions options)
    {
        string folder = MakeFolder(options.Folder);
        using var world = new World
        {
            HasGraphics = !options.IsHeadless,
            IsInsideEditor = options.IsInsideEditor,
            Folder = folder,
            Keyring = new Keyring(Path.GetFullPath(folder)),
        };
        var services = world.Get<ServerCommandLine>();
        (services.Arguments, services.ConfigFile) = ([.. options.ServerArguments], options.ConfigFile);
        // The first signal quits cleanly and saves, like closing the window; a second one ends the process.
        bool isAsked = false;
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
        using var end = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Quit);
        void Quit(PosixSignalContext signal)
        {
            signal.Cancel = !isAsked;
            isAsked = true;
            world.Post(world.Quit);
        }
        if (options.IsHeadless)
        {
            var server = Open(world, options);
            RunHeadless(world);
            return server?.Failure ?? services.Failure;
        }
        using var window = OpenWindow(world, options);
        var game = Open(world, options);
        if (options.Screenshot == null)
            window.Run();
        else
            TakePicture(world, window, options);
        return game?.Failure ?? services.Failure;
    }

    /// <summary>
    /// Creates the folder for saves and settings, and checks that it is writable before any progress can be lost.
    /// </summary>
    private static string MakeFolder(string? wanted)
    {
        // Without DoNotVerify the path is empty when the folder doesn't exist yet.
        string folder = wanted ?? Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            "Vantrel");
        try
        {
            Directory.CreateDirectory(folder);
            File.Create(Path.Combine(folder, $".trial{Environment.ProcessId}"), 1, FileOptions.DeleteOnClose).Dispose();
            return folder;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"Saves can't be kept in {folder}: {fault.Message} Choose another place with --folder.");
        }
    }

    /// <summary>Opens the window with its input, audio and UI parts. No content is loaded yet.</summary>
    internal static GameWindow OpenWindow(World world, StartOptions options)
    {
        var quality = options.Quality is not { } wanted ? null : Quality.All.FirstOrDefault(known => known.Name == wanted)
            ?? throw new ArgumentException($"--quality is low, medium or high, not \"{wanted}\".");
        Precompiler.Start();
        var window = new GameWindow(world, options.Size.Width, options.Size.Height) { Room = GameWindow.ScreenRoom };
        window.Painter.Hour = options.Hour;
        window.Painter.Quality = quality ?? window.Painter.Quality;
        window.Add(new Devices());
        window.Add(new Fingers());
        window.Add(new Loudspeaker());
        window.Add(new WidgetPart(window.Textures));
        if (options.Input.Length > 0)
            window.Add(new InputScript(options.Input) { WaitsForMap = options.StartType != null });
        window.Add(new CursorPicture(window.Textures));
        return window;
    }

    /// <summary>Loads the content and starts the scene, game or preview that the options name.</summary>
    internal static GameStarter? Open(World world, StartOptions options)
    {
        string content = Path.GetFullPath(options.Content ?? World.FindContentFolder());
        // A model file is shown without loading the content, which may have errors.
        if (options.Show?.Contains('.') != true)
            world.LoadContent(content);
        using (world.Enter())
        {
            var starter = options.StartType == null ? null : new GameStarter
            {
                StartType = options.StartType.Value,
                Address = options.Address,
                Port = options.Port,
                CharacterName = options.Character,
                ClassName = options.Class,
                BodyName = options.Body,
                MapName = options.Map,
            };
            if (options.Show != null)
                Stage.Show(world, content, options.Show, options.Clip, options.Turn, options.Distance);
            else if (starter != null)
                starter.Begin(options.Scene);
            else
                OpenMenus(world, options);
            if (options.From is [var x, var y, var z, var pitch, var yaw])
                Stage.Watch(world, new Vector3(x, y, z), MathEx.Euler(pitch, yaw, 0));
            return starter;
        }
    }

    private static void OpenMenus(World world, StartOptions options)
    {
        world.ActiveSceneChanged += SetPort;
        world.LoadScene(options.Scene);

        void SetPort()
        {
            world.ActiveSceneChanged -= SetPort;
            if (options.Port is { } port)
                world.Singleton<GameInstance>()?.NetworkSetting.networkPort = port;
        }
    }

    /// <summary>Uses a fixed time step, so that the same options give the same screenshot on every machine.</summary>
    private static void TakePicture(World world, GameWindow window, StartOptions options)
    {
        const double FRAME = 1.0 / 60;
        world.Input.IsMouseUnattended = true;
        // How many frames a map takes to load depends on the machine.
        using (world.Enter())
        {
            while (options.StartType != null && !GameStarter.IsMapUp && !world.HasQuit)
                window.RunFrame(FRAME);
        }
        int frames = Math.Max((int)(options.After / FRAME), 1);
        int step = Math.Max((int)((options.Every ?? options.After) / FRAME), 1);
        for (int frame = 1; frame <= frames; frame++)
        {
            string? picture = frame == frames ? options.Screenshot
                : options.Every != null && frame % step == 0
                    ? Path.ChangeExtension(options.Screenshot, $"{frame / step:000}.png")
                : null;
            window.RunFrame(FRAME, picture);
        }
    }

    private static void RunHeadless(World world)
    {
        double frame = 1.0 / world.FrameRate;
        for (long last = Stopwatch.GetTimestamp(); !world.HasQuit;)
        {
            long now = Stopwatch.GetTimestamp();
            world.Frame(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
            double rest = frame - Stopwatch.GetElapsedTime(now).TotalSeconds;
            if (rest > 0)
                Thread.Sleep(TimeSpan.FromSeconds(rest));
        }
    }
}
