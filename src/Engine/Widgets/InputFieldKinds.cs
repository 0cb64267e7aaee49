namespace Vantrel.Engine.Widgets;

/// <summary>What may be typed into a field.</summary>
public enum ContentType
{
    Standard,
    Autocorrected,
    IntegerNumber,
    DecimalNumber,
    Alphanumeric,
    Name,
    EmailAddress,
    Password,
    Pin,
    Custom,
}

public enum InputType
{
    Standard,
    AutoCorrect,
    Password,
}

public enum LineType
{
    SingleLine,
    MultiLineSubmit,

    /// <summary>Return adds a line. Elsewhere it does nothing: it never ends the editing.</summary>
    MultiLineNewline,
}
