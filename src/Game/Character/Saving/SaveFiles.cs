namespace Vantrel.Game.Character;

/// <summary>The world's save files. Saving is frequent, so unchanged content isn't written again.</summary>
internal sealed class SaveFiles
{
    private readonly SaveWriter writer = new();
    private readonly Dictionary<string, (byte[] Content, Task Flush)> written = [];

    public static SaveFiles Current => World.Current.Get<SaveFiles>();

    /// <summary>Fails if this write or one before it has failed since the last report.</summary>
    public Task LastFlush { get; private set; } = Task.CompletedTask;

    /// <summary>
    /// Ids come from peers and files. One with characters outside the id alphabet could be a path traversal.
    /// </summary>
    public static bool IsId(string id) =>
        id.Length is > 0 and <= RecordCheck.LONGEST_TEXT && !id.AsSpan().ContainsAnyExcept(GenericUtils.ID_ALPHABET);

    /// <summary>Like <see cref="IsId"/>, but logs a warning. The warning omits the id, which is untrusted text.</summary>
    public static bool CanName(string id)
    {
        bool canName = IsId(id);
        if (!canName)
            NetLog.Warning(nameof(SaveFiles), "An id can't name a save file: nothing is saved, loaded or deleted.");
        return canName;
    }

    /// <summary>Null for a missing file. Throws <see cref="InvalidDataException"/> for one that can't be read.</summary>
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
    /// Throws <see cref="IOException"/> when the write fails, or when an earlier one has failed and nobody was told: the
    /// caller may rely on both. Throws <see cref="InvalidDataException"/> for a record that couldn't be read back.
    /// </summary>
    /// <returns>False when the file already has this content.</returns>
    /// <param name="stamp">Runs only before an actual write, so that its changes, such as the time, never cause one.</param>
    public bool Write<T>(string name, T record, Action<T>? stamp = null) where T : new()
    {
        ReportFailure();
        var files = World.Current.Files;
        var content = writer.Write(record);
        if (written.TryGetValue(name, out var before)
            && content.SequenceEqual(before.Content) && files.Exists(name) && !before.Flush.IsFaulted)
            return false;
        byte[] unstamped = content.ToArray();
        if (stamp != null)
        {
            stamp(record);
            content = writer.Write(record);
        }
        LastFlush = files.ReplaceFile(name, content, condition: LastFlush);
        written[name] = (unstamped, LastFlush);
        return true;
    }

    /// <summary>
    /// Throws <see cref="IOException"/> if a write has failed after its call had returned. All writes after it have failed
    /// too; once reported, they can be tried again.
    /// </summary>
    public void ReportFailure()
    {
        if (!LastFlush.IsFaulted)
            return;
        string reason = LastFlush.Exception.InnerException!.Message;
        LastFlush = Task.CompletedTask;
        throw new IOException(reason);
    }
}
