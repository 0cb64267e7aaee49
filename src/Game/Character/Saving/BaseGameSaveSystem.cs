namespace Vantrel.Game.Character;

/// <summary>
/// Saves and loads characters, and a host's buildings and storages. A game can supply its own implementation.
/// </summary>
public abstract class BaseGameSaveSystem : DataAsset
{
    /// <summary>The files that the last <see cref="LoadCharacters"/> had to skip. They are left unchanged.</summary>
    public IReadOnlyList<string> UnreadableFiles { get; protected set; } = [];

    /// <summary>
    /// Storages that are gone but saved with the world all the same, as no character's file has yet what they held.
    /// </summary>
    public List<BuildingSaveData> TornDownStorages { get; } = [];

    /// <summary>
    /// Called when a server starts, and when it leaves a map after saving it. The world must not be saved from then
    /// until <see cref="PreSpawnEntities"/> has loaded it.
    /// </summary>
    public abstract void OnServerStart();

    /// <summary>
    /// Loads the current map's buildings and the contents of all storages. Throws when their files can't be read; the
    /// host must not continue then.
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
