namespace Vantrel.Game.Character;

/// <summary>
/// The world's save files. Saving goes on all the time, so what hasn't changed since the last time isn't written again.
/// </summary>
internal sealed class SaveFiles
{
    private readonly SaveWriter writer = new();
    private readonly Dictionary<string, (byte[] Content, Task Keeping)> written = [];

    public static SaveFiles Current => World.Current.Get<SaveFiles>();

    /// <summary>
    /// Ids come from other peers and from within files. One that isn't made of the id alphabet could lead out of the folder.
    /// </summary>
    public static bool IsId(string id) =>
        id.Length is > 0 and <= RecordCheck.LONGEST_TEXT && !id.AsSpan().ContainsAnyExcept(GenericUtils.ID_ALPHABET);

    /// <summary>The same with a warning, which leaves the id out: it may be any text.</summary>
    public static bool CanName(string id)
    {
        bool canName = IsId(id);
        if (!canName)
            NetLog.Warning(nameof(SaveFiles), "An id can't name a save file: nothing is saved, loaded or deleted.");
        return canName;
    }

    /// <summary>None for a missing file. Throws <see cref="InvalidDataException"/> for one that can't be read.</summary>
    public T? Read<T>(string name) where T : class, new()
    {
        var files = World.Current.Files;
        if (!files.Exists(name))
            return null;
        try
        {
            return SaveReader.Read<T>(files.Read(name));
        }
        catch (InvalidDataException fault)
        {
            throw new InvalidDataException($"{name} can't be read, and is left as it is: {fault.Message}", fault);
        }
    }

    /// <summary>
    /// Throws <see cref="IOException"/> when the disk refuses. Sometimes it does so only after the call: then the next one
    /// tries again, and says so. Throws <see cref="InvalidDataException"/> for a record that couldn't be read back.
    /// </summary>
    /// <returns>False when the file holds the same already.</returns>
    /// <param name="stamp">Runs only before a real write. What it changes, such as the time, alone isn't worth one.</param>
    public bool Write<T>(string name, T record, Action<T>? stamp = null) where T : new()
    {
        var files = World.Current.Files;
        var content = writer.Write(record);
        bool isWritten = written.TryGetValue(name, out var before);
        if (isWritten && content.SequenceEqual(before.Content) && files.Exists(name) && !before.Keeping.IsFaulted)
            return false;
        byte[] unstamped = content.ToArray();
        if (stamp != null)
        {
            stamp(record);
            content = writer.Write(record);
        }
        written[name] = (unstamped, files.ReplaceFile(name, content));
        if (isWritten && before.Keeping.IsFaulted)
            throw new IOException($"{name} keeps its old content: {before.Keeping.Exception.InnerException!.Message}");
        return true;
    }
}
