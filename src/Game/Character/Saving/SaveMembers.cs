namespace Vantrel.Game.Character;

/// <summary>
/// The named members of one record in a save file. Records list them once for both directions: when writing, each call
/// writes and returns the given value; when reading, it returns the file's value.
/// </summary>
public abstract class SaveMembers
{
    public abstract bool IsReading { get; }

    /// <summary>
    /// Check it before reading a member that older files lack, or the read fails. Always true while writing.
    /// </summary>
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

    /// <summary>One numbered member for each element, and one for the count. A missing list reads as empty.</summary>
    public abstract IList<T> List<T>(string name, IList<T> list) where T : new();

    protected static string CountName(string name) => $"{name}_Count";

    protected static string ElementName(string name, int index) => $"{name}_[{index}]";
}
