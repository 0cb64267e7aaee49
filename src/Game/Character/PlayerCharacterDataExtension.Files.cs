namespace Vantrel.Game.Character;

// Characters in files of their own, "<id>.sav", beside those of their worlds and storages.
public static partial class PlayerCharacterDataExtension
{
    private const string EXTENSION = ".sav";

    /// <summary>Sets LastUpdate in the file only; the character is left unchanged.</summary>
    public static void SavePersistentCharacterData(this IPlayerCharacterData character)
    {
        if (character.Id.Length == 0 || !SaveFiles.CanName(character.Id))
            return;
        var saved = character.CloneTo(new PlayerCharacterData());
        saved.LastUpdate = 0;
        string fileName = saved.Id + EXTENSION;
        string path = World.Current.Files.PathOf(fileName);
        bool isWritten = SaveFiles.Current.Write(fileName, saved, saved =>
        {
            NetLog.Detail(nameof(SaveFiles), $"Character Saving to: {path}");
            saved.LastUpdate = (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        });
        if (isWritten)
            NetLog.Detail(nameof(SaveFiles), $"Character Saved to: {path}");
    }

    /// <summary>A missing file leaves the character as it is.</summary>
    public static T LoadPersistentCharacterDataById<T>(this T character, string id) where T : IPlayerCharacterData =>
        SaveFiles.CanName(id) ? character.LoadPersistentCharacterData(id + EXTENSION) : character;

    public static T LoadPersistentCharacterData<T>(this T character, string fileName) where T : IPlayerCharacterData =>
        SaveFiles.Current.Read<PlayerCharacterData>(fileName) is { } saved ? saved.CloneTo(character) : character;

    /// <summary>
    /// Of each character its own file: copies would be older, and saved over it. An unreadable file is reported. Both are
    /// left on disk.
    /// </summary>
    public static List<PlayerCharacterData> LoadAllPersistentCharacterData(out List<string> unreadableFiles)
    {
        var characters = new List<PlayerCharacterData>();
        unreadableFiles = [];
        NetLog.Detail(nameof(SaveFiles), $"Characters loading from: {World.Current.Folder}");
        foreach (string fileName in World.Current.Files.List("*" + EXTENSION))
        {
            if (fileName.Length <= EXTENSION.Length || fileName.Contains("_world_") || fileName.Contains("_storage"))
                continue;
            try
            {
                var character = new PlayerCharacterData().LoadPersistentCharacterData(fileName);
                if (fileName == character.Id + EXTENSION)
                    characters.Add(character);
                else
                    NetLog.Warning(nameof(SaveFiles), $"{fileName} is only a copy of {character.Id + EXTENSION}.");
            }
            catch (Exception fault) when (fault is InvalidDataException or IOException)
            {
                unreadableFiles.Add(fileName);
                NetLog.Warning(nameof(SaveFiles), fault.Message);
            }
        }
        NetLog.Detail(nameof(SaveFiles), $"Characters loaded from: {World.Current.Folder}");
        return characters;
    }

    /// <summary>The character's world and storage files are kept.</summary>
    public static void DeletePersistentCharacterData(this IPlayerCharacterData? character)
    {
        if (character == null)
            NetLog.Warning(nameof(SaveFiles), "Cannot delete character: character data is empty");
        else
            DeletePersistentCharacterData(character.Id);
    }

    public static void DeletePersistentCharacterData(string id)
    {
        if (string.IsNullOrEmpty(id))
            NetLog.Warning(nameof(SaveFiles), "Cannot delete character: character id is empty");
        else if (SaveFiles.CanName(id))
            World.Current.Files.Delete(id + EXTENSION);
    }
}
