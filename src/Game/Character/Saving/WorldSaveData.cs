namespace Vantrel.Game.Character;

/// <summary>The buildings on one map of a host.</summary>
public sealed class WorldSaveData
{
    public List<BuildingSaveData> buildings = [];

    /// <param name="id">The id of the host's character.</param>
    public void SavePersistentData(string id, string map)
    {
        if (SaveFiles.CanName(id) && SaveFiles.CanName(map))
            SaveFiles.Current.Write(FileName(id, map), this);
    }

    public void LoadPersistentData(string id, string map)
    {
        buildings.Clear();
        if (SaveFiles.CanName(id) && SaveFiles.CanName(map))
            buildings = SaveFiles.Current.Read<WorldSaveData>(FileName(id, map))?.buildings ?? buildings;
    }

    private static string FileName(string id, string map) => $"{id}_world_{map}.sav";
}
