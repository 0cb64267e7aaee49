namespace Vantrel.Engine.Widgets;

/// <summary>Which characters each content type accepts. Numbers may have one leading minus.</summary>
internal static class TypingFilter
{
    /// <param name="before">The already accepted text before the character.</param>
    public static bool Accepts(ContentType kind, LineType lines, string before, char letter, string after)
    {
        if (char.IsControl(letter))
            return letter == '\n' && lines == LineType.MultiLineNewline;
        return kind switch
        {
            ContentType.IntegerNumber => IsDigit(before, letter, after),
            ContentType.DecimalNumber => IsDigit(before, letter, after)
                || (letter == '.' && !before.Contains('.') && !after.Contains('.') && !after.StartsWith('-')),
            ContentType.Pin => char.IsAsciiDigit(letter),
            ContentType.Alphanumeric => char.IsAsciiLetterOrDigit(letter),
            ContentType.Name => char.IsLetter(letter) || char.IsSurrogate(letter) || letter is ' ' or '\'' or '-',
            ContentType.EmailAddress => char.IsAsciiLetterOrDigit(letter) || "@.!#$%&'*+-/=?^_`{|}~".Contains(letter),
            _ => true,
        };
    }

    private static bool IsDigit(string before, char letter, string after) =>
        !after.StartsWith('-') && (char.IsAsciiDigit(letter) || (letter == '-' && before.Length == 0));
}
