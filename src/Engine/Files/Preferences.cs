using System.Globalization;
using System.Text.Json;

namespace Vantrel.Engine.Files;

/// <summary>
/// The player's own settings. Set as often as you like: they are written once a second at most, and at the end. A world
/// without a folder keeps them only while it lives.
/// </summary>
public sealed class Preferences : IDisposable
{
    private const string FILE = "preferences.json";

    private readonly World world = World.Current;
    private readonly SortedDictionary<string, string> values;
    private bool isChanged;
    private double writtenAt = double.NegativeInfinity;

    public Preferences()
    {
        values = Read();
    }

    public int GetInt(string key, int otherwise) =>
        int.TryParse(values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out int value) ? value : otherwise;

    public float GetFloat(string key, float otherwise) =>
        float.TryParse(values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out float value) && float.IsFinite(value)
            ? value
            : otherwise;

    public string GetText(string key, string otherwise) => values.GetValueOrDefault(key) ?? otherwise;

    public void SetInt(string key, int value) => SetText(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetFloat(string key, float value) => SetText(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetText(string key, string value)
    {
        if (values.TryGetValue(key, out string? present) && present == value)
            return;
        values[key] = value;
        isChanged = true;
    }

    /// <summary>Writes at once, or within a second if the last write was less than a second ago.</summary>
    public void Flush() => WriteIfDue(world.RealTime);

    public void Dispose() => Write();

    internal void WriteIfDue(double realTime)
    {
        if (!isChanged || realTime < writtenAt + 1)
            return;
        writtenAt = realTime;
        Write();
    }

    private SortedDictionary<string, string> Read()
    {
        try
        {
            if (world.Folder != null && world.Files.Exists(FILE))
                return JsonSerializer.Deserialize<SortedDictionary<string, string>>(world.Files.Read(FILE)) ?? [];
        }
        catch (Exception fault) when (fault is JsonException or IOException)
        {
            Log.Warning(FILE, $"The settings can't be read and are reset: {fault.Message}");
        }
        return [];
    }

    private void Write()
    {
        if (!isChanged || world.Folder == null)
            return;
        isChanged = false;
        try
        {
            world.Files.ReplaceFile(FILE, JsonSerializer.SerializeToUtf8Bytes(values));
        }
        catch (IOException fault)
        {
            Log.Warning(FILE, $"The settings can't be saved: {fault.Message}");
        }
    }
}
