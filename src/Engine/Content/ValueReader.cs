using System.Globalization;

namespace Vantrel.Engine.Content;

/// <summary>Parses an attribute's text into a plain value. References are resolved by the loader.</summary>
internal static class ValueReader
{
    private static readonly CultureInfo Invariant = CultureInfo.InvariantCulture;

    public static bool CanRead(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(Vector2) || type == typeof(Vector3)
        || type == typeof(Vector4) || type == typeof(Quaternion) || type == typeof(Rect) || type == typeof(Color);

    /// <summary>Throws <see cref="FormatException"/> with a message that is meant to follow the quoted value.</summary>
    public static object Read(Type type, string text)
    {
        if (type.IsEnum)
            return ReadEnum(type, text);
        if (type == typeof(string))
            return text;
        if (type == typeof(bool))
            return text switch
            {
                "true" => true,
                "false" => false,
                _ => throw new FormatException("is neither true nor false"),
            };
        if (type == typeof(float))
            return (float)ReadNumber(text);
        if (type == typeof(double))
            return ReadNumber(text);
        if (type == typeof(char))
            return text.Length == 1 ? text[0] : throw new FormatException("isn't a single letter");
        if (type.IsPrimitive)
            return ReadWhole(type, text);
        if (type == typeof(Color))
            return ReadColor(text);
        float[] parts = Words(text).Select(word => (float)ReadNumber(word)).ToArray();
        return (type.Name, parts) switch
        {
            (nameof(Vector2), [float x, float y]) => new Vector2(x, y),
            (nameof(Vector3), [float x, float y, float z]) => new Vector3(x, y, z),
            (nameof(Vector4), [float x, float y, float z, float w]) => new Vector4(x, y, z, w),
            (nameof(Quaternion), [float x, float y, float z]) => MathEx.Euler(x, y, z),
            (nameof(Rect), [float x, float y, float width, float height]) => new Rect(x, y, width, height),
            _ => throw new FormatException($"hasn't the numbers of a {type.Name}"),
        };
    }

    public static string[] Words(string text) =>
        text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    private static double ReadNumber(string text) =>
        double.TryParse(text, NumberStyles.Float, Invariant, out double number) && float.IsFinite((float)number)
            ? number
            : throw new FormatException("is no number");

    private static object ReadWhole(Type type, string text)
    {
        if (!BigInteger.TryParse(text, NumberStyles.AllowLeadingSign, Invariant, out var number))
            throw new FormatException("is no whole number");
        try
        {
            return Convert.ChangeType((decimal)number, type, Invariant);
        }
        catch (OverflowException)
        {
            object Limit(string name) => type.GetField(name)!.GetValue(null)!;
            throw new FormatException($"lies outside {Limit("MinValue")} to {Limit("MaxValue")}");
        }
    }

    private static object ReadEnum(Type type, string text)
    {
        bool isFlags = type.IsDefined(typeof(FlagsAttribute), false);
        string[] words = isFlags ? Words(text) : [text];
        foreach (string word in words)
        {
            if (!Enum.GetNames(type).Contains(word))
                throw new FormatException($"isn't one of {string.Join(", ", Enum.GetNames(type))}");
        }
        return words.Length == 0 ? Enum.ToObject(type, 0) : Enum.Parse(type, string.Join(',', words));
    }

    private static Color ReadColor(string text)
    {
        if (text.Length is not (7 or 9) || text[0] != '#'
            || !uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, Invariant, out uint number))
            throw new FormatException("isn't written as #RRGGBB or #RRGGBBAA");
        if (text.Length == 7)
            number = number << 8 | 0xFF;
        return new Color(
            (number >> 24) / 255f, (number >> 16 & 0xFF) / 255f, (number >> 8 & 0xFF) / 255f, (number & 0xFF) / 255f);
    }
}
