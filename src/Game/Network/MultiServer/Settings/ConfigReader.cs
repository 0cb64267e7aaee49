using System.Globalization;

namespace Vantrel.MMO;

/// <summary>
/// Reads single settings from a configuration (strings, 64-bit integers, booleans and lists) or a command line. Each method
/// returns whether it found one; a value of another type, or an option without its value, counts as missing.
/// </summary>
public static class ConfigReader
{
    public static bool ReadConfigs(
        IReadOnlyDictionary<string, object>? config, string configName, out string result, string defaultValue = "") =>
        Read(config, configName, out result, defaultValue);

    public static bool ReadConfigs(
        IReadOnlyDictionary<string, object>? config, string configName, out bool result, bool defaultValue = false) =>
        Read(config, configName, out result, defaultValue);

    public static bool ReadConfigs(
        IReadOnlyDictionary<string, object>? config, string configName, out int result, int defaultValue = 0)
    {
        bool isFound = Read(config, configName, out long number, defaultValue);
        result = unchecked((int)number);
        return isFound;
    }

    public static bool ReadConfigs(
        IReadOnlyDictionary<string, object>? config, string configName, out List<string> result, List<string> defaultValue)
    {
        bool isFound = Read<IEnumerable<object>>(config, configName, out var elements, []);
        result = isFound
            ? [.. elements.Select(static element => Convert.ToString(element, CultureInfo.InvariantCulture) ?? "")]
            : defaultValue;
        return isFound;
    }

    public static bool ReadArgs(string[]? args, string argName, out string result, string defaultValue = "")
    {
        int valueIndex = Array.IndexOf(args ?? [], argName) + 1;
        bool isFound = valueIndex > 0 && valueIndex < args!.Length;
        result = isFound ? args![valueIndex] : defaultValue;
        return isFound;
    }

    /// <summary>A value that is no number gives false and 0.</summary>
    public static bool ReadArgs(string[]? args, string argName, out int result, int defaultValue = 0) =>
        ReadNumber(args, argName, out result, defaultValue);

    public static bool ReadArgs(string[]? args, string argName, out float result, float defaultValue = 0) =>
        ReadNumber(args, argName, out result, defaultValue);

    /// <summary>The elements are joined by "|".</summary>
    public static bool ReadArgs(string[]? args, string argName, out List<string> result, List<string> defaultValue)
    {
        bool isFound = ReadArgs(args, argName, out string text);
        result = isFound ? [.. text.Split('|')] : defaultValue;
        return isFound;
    }

    public static bool IsArgsProvided(string[]? args, string argName) => args?.Contains(argName) == true;

    private static bool Read<T>(IReadOnlyDictionary<string, object>? config, string configName, out T result, T defaultValue)
    {
        object? stored = config?.GetValueOrDefault(configName);
        result = stored is T value ? value : defaultValue;
        return stored is T;
    }

    private static bool ReadNumber<T>(string[]? args, string argName, out T result, T defaultValue)
        where T : struct, IParsable<T>
    {
        result = defaultValue;
        return ReadArgs(args, argName, out string text) && T.TryParse(text, CultureInfo.InvariantCulture, out result);
    }
}
