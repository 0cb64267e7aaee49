using System.Globalization;

namespace Vantrel.Game.Core;

/// <summary>
/// Shows the newest lines of the log on the screen and writes all of them into a file: for servers that somebody watches.
/// </summary>
public sealed class LogGUI : Component
{
    private const string FOLDER = "./log/";

    /// <summary>Of lines that don't come from the network.</summary>
    private const string ENGINE_TAG = "Engine";

    [Authored] private string logFileName = "log";

    /// <summary>In pixels.</summary>
    [Authored] private int logAreaHeight = 100;

    /// <summary>Opens the log folder in the file manager at the start.</summary>
    [Authored] private bool openLogDir;

    /// <summary>The most lines on the screen.</summary>
    [Authored] private int showLogSize = 20;
    [Authored] private ScrollView? area;
    [Authored] private Text? lines;

    /// <summary>Lines come from any thread.</summary>
    private readonly Lock access = new();
    private readonly Queue<string> shown = new();
    private string logSavePath = "";
    private bool hasNewLines;

    protected override void OnBegin()
    {
        lock (access)
        {
            logSavePath = $"{FOLDER}{logFileName}.txt";
            Save(string.Create(CultureInfo.InvariantCulture, $"\n\n -- Log Start: {DateTime.Now}{Environment.NewLine}"));
        }
        if (openLogDir)
            Desktop.OpenFolder(FOLDER);
        area?.Rect.sizeDelta = area.Rect.sizeDelta with { Y = logAreaHeight };
    }

    protected override void OnActivated()
    {
        NetLog.Written += AddNetworkLine;
        Log.Written += AddLine;
    }

    protected override void OnDeactivated()
    {
        NetLog.Written -= AddNetworkLine;
        Log.Written -= AddLine;
    }

    protected override void OnFrame()
    {
        lock (access)
        {
            if (!hasNewLines)
                return;
            hasNewLines = false;
            lines?.text = string.Join('\n', shown);
        }
        area?.vertical = 0;
    }

    private void AddNetworkLine(LogLine line) => Add(line, line.Tag);

    private void AddLine(LogLine line) => Add(line, ENGINE_TAG);

    private void Add(LogLine line, string tag)
    {
        string color = line.Kind switch
        {
            LogKind.Error => "red",
            LogKind.Warning => "yellow",
            LogKind.Exception => "#FF00FF",
            _ => "white",
        };
        lock (access)
        {
            Save($"({line.Kind})[{tag}] {line.Text}\n{Environment.NewLine}");
            shown.Enqueue($"<color={color}>{Markup.Escape($"[{tag}] {line.Text}")}</color>");
            if (shown.Count > showLogSize)
                shown.Dequeue();
            hasNewLines = true;
        }
    }

    private void Save(string text)
    {
        if (logSavePath.Length == 0)
            return;
        try
        {
            Directory.CreateDirectory(FOLDER);
            File.AppendAllText(logSavePath, text);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // A full disk or another user's file: logging must not throw, and the screen still shows the line.
            logSavePath = "";
        }
    }
}
