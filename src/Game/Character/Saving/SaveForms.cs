namespace Vantrel.Game.Character;

/// <summary>
/// The save file format of each record type. No other type is ever instantiated from a file, whatever the file names.
/// Extensions add their records in the hook "AddAllCharacterRelatesDataSurrogate" of
/// <see cref="PlayerCharacterDataExtension"/>.
/// </summary>
public sealed class SaveForms
{
    public static readonly SaveForms All = new();

    private readonly Dictionary<Type, (string Name, Delegate Exchange)> forms = [];

    private SaveForms()
    {
        Add<Vector2>("Vector2", (value, members) => new(members.Value("x", value.X), members.Value("y", value.Y)));
        Add<Vector3>("Vector3", (value, members) =>
            new(members.Value("x", value.X), members.Value("y", value.Y), members.Value("z", value.Z)));
        Add<Vector2Int>("Vector2Int", (value, members) => new(members.Value("x", value.X), members.Value("y", value.Y)));
        Add<Vector3Int>("Vector3Int", (value, members) =>
            new(members.Value("x", value.X), members.Value("y", value.Y), members.Value("z", value.Z)));
        Add<Vector4>("Vector4", (value, members) => new(
            members.Value("x", value.X), members.Value("y", value.Y),
            members.Value("z", value.Z), members.Value("w", value.W)));
        Add<Quaternion>("Quaternion", (value, members) => new(
            members.Value("x", value.X), members.Value("y", value.Y),
            members.Value("z", value.Z), members.Value("w", value.W)));
        Add<Color>("Color", (value, members) => new(
            members.Value("r", value.R), members.Value("g", value.G),
            members.Value("b", value.B), members.Value("a", value.A)));
        CharacterSaveForms.AddTo(this);
        WorldSaveForms.AddTo(this);
        DevExtUtils.InvokeStaticDevExtMethods(
            typeof(PlayerCharacterDataExtension), "AddAllCharacterRelatesDataSurrogate", this);
    }

    /// <param name="exchange">Reads or writes every member of the value and returns the result.</param>
    public void Add<T>(string name, Func<T, SaveMembers, T> exchange) where T : struct =>
        forms[typeof(T)] = (name, exchange);

    /// <param name="exchange">
    /// Passes every member of the record through the table into the target. While reading, the target is the record;
    /// while writing it is a throwaway, so that saving never assigns to a record that is in use.
    /// </param>
    public void Add<T>(string name, Action<T, T, SaveMembers> exchange) where T : class, new()
    {
        forms[typeof(T)] = (name, (Func<T, SaveMembers, T>)Exchange);

        T Exchange(T record, SaveMembers members)
        {
            exchange(record, members.IsReading ? record : new T(), members);
            return record;
        }
    }

    internal (string Name, Func<T, SaveMembers, T> Exchange) Get<T>() => forms.TryGetValue(typeof(T), out var form)
        ? (form.Name, (Func<T, SaveMembers, T>)form.Exchange)
        : throw new InvalidOperationException($"{typeof(T)} has no form for save files: add one.");
}
