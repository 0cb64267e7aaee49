/*
 * Turns the command line into one object, and holds the help text that describes it. Read walks
 * the arguments once from left to right, and its local functions fetch and check the values that
 * belong to an option. The static helpers parse the composite ones, and malformed input ends in an
 * ArgumentException that quotes it. Options with one dash are collected unparsed for the services,
 * and their presence also influences which scene starts. Setters are private, so callers only see
 * the finished result.
 */
using System.Globalization;
using Vantrel.Game.Network;
using Vantrel.MMO;

namespace Vantrel.Desktop;

/// <summary>The command-line options.</summary>
internal sealed class StartOptions
{
    /// <summary>
    /// Repeats defaults and limits that are set elsewhere, such as 1280x720 for Size and 1 for
    /// After, so a change there needs one here too. The indentation of the closing quotes is cut
    /// from each line.
    /// </summary>
    public const string HELP = """
        Vantrel, a networked action role-playing game.

        ./play [SCENE] [options]        SCENE is "Start" unless named; "StartPainted" leads into a painting,
                                        "StartTouch" has the controls of a touch screen

        Straight into a game, past all menus:

          --single             alone
          --host               with others: they find this game on the network, or join by its address
          --join ADDRESS       as a guest; "lan" looks for a host on this network
          --character NAME     whoever played last, unless named; made on the spot when there is none
          --class NAME         of a new character: Warden, Lampwright or Fowler
          --body NAME          of a new character, such as ReedMarksman, HillDuellist or ReedDancer
          --map NAME           such as Candlewharf or Reedmoor; else where the character was
          --port NUMBER        of the host (7770), also for a game that begins in the menus

          --content FOLDER     other game data than the program's own
          --folder FOLDER      where saves and settings go
          --headless           no window, no sound: a host unless said otherwise
          --verbose            prints every line of the log, also those of each save
          --size 1280x720      of the window
          --quality NAME       low, medium or high; else the graphics card decides
          --hour 17.5          time of day in the picture, whatever the game says

          --from "X Y Z PITCH YAW"   looks at the scene from there, whatever its own cameras do

        With accounts and a server for each map (docs/servers.md):

          StartAccounts        logs in at a central server
          StartServices        the chat relay and the map-spawn service, set by options such as -centralPort 6000
          --config FILE        the services' settings as JSON; the command line wins
          --editor             the map-spawn service uses its settings for development
          -batchmode, -nographics    the services without a window

        To look at single things, for designers and for pictures in a report:

          --show NAME          a template, or a model file such as models/people/Marda.glb, on an empty stage
          --clip FILE:NAME     what it does there, such as models/human.glb:MoveForward
          --turn DEGREES       which side of it is seen; --distance UNITS: from how far away
          --screenshot FILE    saves a picture and ends
          --after SECONDS      for the picture: how long the game runs first, in even frames (1)
                               with --single, --host or --join, this and --input count from when the map is up
          --every SECONDS      further pictures on the way there, numbered
          --input "STEPS"      presses keys by itself: "wait 0.5, hold W 2, press Space, click 640 360, type hello"
                               the mouse also does "rightclick 640 360" and "move 640 360", which only points there
                               "turn 300 -50" moves the mouse by so many pixels with the right button held, "look" without
                               a gamepad: "press GamepadSouth", "stick left 0 1" (it stays so, until "stick left 0 0")
                               fingers: "tap 640 360", "touch 1 160 560" puts finger 1 down or moves it, "lift 1"
        """;

    /// <summary>
    /// Scene falls back to this name, and Read compares with it to keep a headless services process
    /// from becoming a game host.
    /// </summary>
    private const string SERVICES_SCENE = "StartServices";

    /// <summary>
    /// In the order of the command line, with the leading dash kept and each value as an entry of
    /// its own after its name.
    /// </summary>
    private readonly List<string> serverArguments = [];
    /// <summary>
    /// Stays null until a bare argument is read, so that Scene can tell "not named" from an
    /// explicit "Start". The last bare argument wins.
    /// </summary>
    private string? scene;

    /// <summary>
    /// Worked out at each call, so it is final only once all arguments are read. A named scene
    /// wins; otherwise a single service option or a config file is enough for the services.
    /// "-batchmode" alone gives "StartServices", but "Start -batchmode" gives "Start".
    /// </summary>
    public string Scene => scene ?? (serverArguments.Count > 0 || ConfigFile != null ? SERVICES_SCENE : "Start");
    public string? Content { get; private set; }
    public string? Folder { get; private set; }
    public bool IsHeadless { get; private set; }
    public bool IsVerbose { get; private set; }
    public bool IsInsideEditor { get; private set; }
    public bool IsHelp { get; private set; }
    public (int Width, int Height) Size { get; private set; } = (1280, 720);
    public string? Quality { get; private set; }
    public float? Hour { get; private set; }
    /// <summary>
    /// Either null or exactly five finite numbers, in the order X, Y, Z, pitch, yaw.
    /// </summary>
    public float[]? From { get; private set; }
    public string? Show { get; private set; }
    public string? Clip { get; private set; }
    public float Turn { get; private set; } = 25;
    public float? Distance { get; private set; }
    public string? Screenshot { get; private set; }
    public float After { get; private set; } = 1;
    public float? Every { get; private set; }
    public string Input { get; private set; } = "";

    /// <summary>Null starts at the menus.</summary>
    public GameStartType? StartType { get; private set; }
    /// <summary>
    /// Null without --join, but also for "--join lan"; only a StartType of Client tells the two
    /// apart.
    /// </summary>
    public string? Address { get; private set; }
    public int? Port { get; private set; }
    public string? Character { get; private set; }
    public string? Class { get; private set; }

    public string? Body { get; private set; }
    public string? Map { get; private set; }

    /// <summary>The options with one dash, and their values: the services read those themselves.</summary>
    public IReadOnlyList<string> ServerArguments => serverArguments;
    /// <summary>
    /// Any value here also makes Scene choose the services, unless a scene is named.
    /// </summary>
    public string? ConfigFile { get; private set; }

    /// <summary>Throws <see cref="ArgumentException"/> with a message for the player.</summary>
    public static StartOptions Read(IReadOnlyList<string> arguments)
    {
        var options = new StartOptions();
        // Value() advances the same counter, so an option's value is never read as an option
        // itself.
        for (int i = 0; i < arguments.Count; i++)
        {
            string name = arguments[i];
            // Takes the next argument whatever it looks like. That lets "--turn -90" work, and it
            // also means that "--character --host" names the character "--host" and starts no
            // host.
            string Value() =>
                ++i < arguments.Count ? arguments[i] : throw new ArgumentException($"{name} needs a value. See --help.");
            // The pattern "is var text" always matches; it only names the value for the message.
            // The invariant culture reads "17.5" alike on every system, and IsFinite turns down
            // "NaN" and "Infinity", which parse successfully. Ranges aren't checked.
            float Number() => Value() is var text && float.TryParse(text, CultureInfo.InvariantCulture, out float number)
                && float.IsFinite(number)
                ? number : throw new ArgumentException($"{name} needs a number, not \"{text}\".");
            // The order of the cases matters: exact names come first, then the service keys, then
            // the error for any other dash, and only then a scene.
            switch (name)
            {
                case "--help" or "-h": options.IsHelp = true; break;
                case "--headless": options.IsHeadless = true; break;
                case "--verbose": options.IsVerbose = true; break;
                case "--single": options.StartType = GameStartType.SinglePlayer; break;
                case "--host": options.StartType = GameStartType.Host; break;
                case "--join": (options.StartType, options.Address) = (GameStartType.Client, ReadHost(Value())); break;
                case "--port": options.Port = ReadPort(Value()); break;
                case "--character": options.Character = Value(); break;
                case "--class": options.Class = Value(); break;
                case "--body": options.Body = Value(); break;
                case "--map": options.Map = Value(); break;
                case "--editor": options.IsInsideEditor = true; break;
                case "--content": options.Content = Value(); break;
                case "--folder": options.Folder = Value(); break;
                case "--size": options.Size = ReadSize(Value()); break;
                case "--quality": options.Quality = Value(); break;
                case "--hour": options.Hour = Number(); break;
                case "--from": options.From = ReadPlace(Value()); break;
                case "--show": options.Show = Value(); break;
                case "--clip": options.Clip = Value(); break;
                case "--turn": options.Turn = Number(); break;
                case "--distance": options.Distance = Number(); break;
                case "--screenshot": options.Screenshot = Value(); break;
                case "--after": options.After = Number(); break;
                case "--every": options.Every = Number(); break;
                case "--input": options.Input = Value(); break;
                case "--config": options.ConfigFile = Value(); break;
                // These two count twice: they make this program headless and are also passed on to
                // the services.
                case MMOServerInstance.ARG_BATCH_MODE or MMOServerInstance.ARG_NO_GRAPHICS:
                    options.IsHeadless = true;
                    options.serverArguments.Add(name);
                    break;
                // The key is the name without its first dash, as the key lists are searched that
                // way, but the full name is stored.
                case ['-', .. var key] when MMOServerInstance.FlagKeys.Contains(key):
                    options.serverArguments.Add(name);
                    break;
                // "-centralPort 6000" adds two entries and moves the counter past 6000. Without a
                // value it throws before anything is added.
                case ['-', .. var key] when MMOServerInstance.ValueKeys.Contains(key):
                    options.serverArguments.AddRange(name, Value());
                    break;
                // Must stay above the default case, or a mistyped option would be taken for the
                // name of a scene.
                case ['-', ..]: throw new ArgumentException($"There is no option {name}. See --help.");
                default: options.scene = name; break;
            }
        }
        // A headless program can't use the menus.
        if (options.IsHeadless && options.Show == null && options.Scene != SERVICES_SCENE)
            options.StartType ??= GameStartType.Host;
        // The fallback to a host comes after the loop because --show, a scene or a service option
        // may follow --headless. It only fills a null: "--headless --single" stays a single-player
        // game.
        return options;
    }

    /// <summary>Null means searching the LAN for a host.</summary>
    private static string? ReadHost(string text) => text == "lan" ? null : text;

    /// <summary>
    /// Text, 0, 65536 and numbers too large for an int all end in the same message.
    /// </summary>
    private static int ReadPort(string text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out int port) && port is > 0 and <= 65535
            ? port : throw new ArgumentException($"--port needs a number from 1 to 65535, not \"{text}\".");

    /// <summary>
    /// All five numbers come in one argument, hence the quotes on the command line.
    /// </summary>
    private static float[] ReadPlace(string text)
    {
        // Repeated spaces leave no empty parts, which would otherwise count as numbers.
        string[] parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // An unreadable part becomes NaN, so that one check below covers both faults: "0 3 x 10 0"
        // fails as not finite, "0 3 -8" for its count.
        float[] numbers = [.. parts.Select(static part =>
            float.TryParse(part, CultureInfo.InvariantCulture, out float number) ? number : float.NaN)];
        return numbers.Length == 5 && numbers.All(float.IsFinite)
            ? numbers : throw new ArgumentException($"--from needs five numbers, such as \"0 3 -8 10 0\", not \"{text}\".");
    }

    private static (int Width, int Height) ReadSize(string text)
    {
        // Both ends are allowed. The message below is built from these constants, so it follows
        // when they change.
        const int LEAST_WIDTH = 320, LEAST_HEIGHT = 200, MOST = 8192;
        // Only a small x separates: "1280X720" stays one part and "1280x720x2" makes three, and
        // both are refused.
        string[] parts = text.Split('x');
        if (parts.Length == 2 && int.TryParse(parts[0], out int width) && int.TryParse(parts[1], out int height)
            && width is >= LEAST_WIDTH and <= MOST && height is >= LEAST_HEIGHT and <= MOST)
            return (width, height);
        throw new ArgumentException("--size needs width and height in pixels, such as 1280x720, "
            + $"from {LEAST_WIDTH}x{LEAST_HEIGHT} to {MOST}x{MOST}, not \"{text}\".");
    }
}
