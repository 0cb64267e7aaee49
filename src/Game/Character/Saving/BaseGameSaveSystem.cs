namespace Vantrel.Game.Character;

/// <summary>Keeps characters, and for a host what it leaves in the world. A game may bring another one.</summary>
public abstract class BaseGameSaveSystem : DataAsset
{
    /// <summary>What the last <see cref="LoadCharacters"/> had to leave out. The files stay as they are.</summary>
    public IReadOnlyList<string> UnreadableFiles { get; protected set; } = [];

    /// <summary>
    /// When a server starts, and when it leaves a map after saving it: what is in the world then isn't what belongs into the
    /// files, until <see cref="PreSpawnEntities"/> has brought it in.
    /// </summary>
    public abstract void OnServerStart();

    /// <summary>
    /// Brings back the structures of the current map and the contents of all storages. Throws when their files can't be read;
    /// the host must not go on then.
    /// </summary>
    public abstract Task PreSpawnEntities(
        IPlayerCharacterData? hostPlayerCharacterData,
        IDictionary<string, BuildingEntity> buildingEntities,
        IDictionary<StorageId, List<CharacterItem>> storageItems);

    public abstract void SaveWorld(
        IPlayerCharacterData hostPlayerCharacterData, IDictionary<string, BuildingEntity> buildingEntities);

    public abstract void SaveStorage(
        IPlayerCharacterData hostPlayerCharacterData, IDictionary<StorageId, List<CharacterItem>> storageItems);

    public abstract void SaveCharacter(IPlayerCharacterData playerCharacterData);

    public abstract List<PlayerCharacterData> LoadCharacters();
}
