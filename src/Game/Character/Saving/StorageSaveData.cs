namespace Vantrel.Game.Character;

/// <summary>The contents of all storages on a host, of every owner.</summary>
public sealed class StorageSaveData
{
    public List<StorageCharacterItem> storageItems = [];

    /// <param name="id">The id of the host's character.</param>
    public void SavePersistentData(string id)
    {
        if (SaveFiles.CanName(id))
            SaveFiles.Current.Write(FileName(id), this);
    }

    public void LoadPersistentData(string id)
    {
        storageItems.Clear();
        if (SaveFiles.CanName(id))
            storageItems = SaveFiles.Current.Read<StorageSaveData>(FileName(id))?.storageItems ?? storageItems;
    }

    private static string FileName(string id) => $"{id}_storage.sav";
}
