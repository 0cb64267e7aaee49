namespace Vantrel.Game.Character;

/// <summary>
/// The named members of one record in a save file. Records list them once for both ways: each call answers the value that it
/// was given and writes it, or answers what the file holds.
/// </summary>
public abstract class SaveMembers
{
    public abstract bool IsReading { get; }

    /// <summary>Ask it before what older files lack; without it a missing member fails the file. True while writing.</summary>
    public abstract bool Has(string name);

    public abstract int Value(string name, int value);

    public abstract short Value(string name, short value);

    public abstract byte Value(string name, byte value);

    public abstract float Value(string name, float value);

    public abstract bool Value(string name, bool value);

    public abstract string Value(string name, string value);

    public abstract List<int> Value(string name, List<int> value);

    public abstract Dictionary<int, int> Value(string name, Dictionary<int, int> value);

    /// <summary>A record or a vector, by the form that <see cref="SaveForms"/> holds for it.</summary>
    public abstract T Value<T>(string name, T value) where T : new();

    /// <summary>One member for each element, numbered, and one for their count. None of them: an empty list.</summary>
    public abstract IList<T> List<T>(string name, IList<T> list) where T : new();

    protected static string CountName(string name) => $"{name}_Count";

    protected static string ElementName(string name, int index) => $"{name}_[{index}]";
}
