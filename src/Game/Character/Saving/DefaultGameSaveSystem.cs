namespace Vantrel.Game.Character;

/// <summary>Saves to files in the player's folder. World and storage files are named by the host's character id.</summary>
public class DefaultGameSaveSystem : BaseGameSaveSystem
{
    private readonly WorldSaveData worldSaveData = new();
    private readonly StorageSaveData storageSaveData = new();

    /// <summary>Structures that the content no longer defines. They stay in the file, in case it does so again.</summary>
    private readonly List<BuildingSaveData> lostBuildings = [];
    private bool isReadyToSave;

    private static string CurrentMap => BaseGameNetworkManager.Singleton.CurrentMapInfo?.Id ?? "";

    public override void OnServerStart() => isReadyToSave = false;

    public override async Task PreSpawnEntities(
        IPlayerCharacterData? hostPlayerCharacterData,
        IDictionary<string, BuildingEntity> buildingEntities,
        IDictionary<StorageId, List<CharacterItem>> storageItems)
    {
        isReadyToSave = false;
        buildingEntities.Clear();
        storageItems.Clear();
        lostBuildings.Clear();
        if (hostPlayerCharacterData is { Id.Length: > 0 } host)
        {
            worldSaveData.LoadPersistentData(host.Id, CurrentMap);
            await World.Current.NextFrame();
            storageSaveData.LoadPersistentData(host.Id);
            await World.Current.NextFrame();
            // Before the buildings: a fire without its fuel goes out.
            foreach (var items in storageSaveData.storageItems.GroupBy(
                static stored => new StorageId(stored.storageType, stored.storageOwnerId),
                static stored => stored.characterItem))
            {
                if (items.HoldAnything())
                    storageItems[items.Key] = [.. items];
            }
            storageSaveData.storageItems = [];
            foreach (var building in worldSaveData.buildings)
            {
                if (BaseGameNetworkManager.Singleton.CreateBuildingEntity(building, true) == null)
                    lostBuildings.Add(building);
            }
        }
        isReadyToSave = true;
    }

    public override void SaveWorld(
        IPlayerCharacterData hostPlayerCharacterData, IDictionary<string, BuildingEntity> buildingEntities)
    {
        if (!isReadyToSave)
            return;
        worldSaveData.buildings.Clear();
        foreach (var building in buildingEntities.Values)
        {
            // A destroyed building lingers for a while; if saved, it would load as one that can't be damaged.
            if (building.IsAlive() && !building.IsDead())
                worldSaveData.buildings.Add(building.CloneTo(new BuildingSaveData()));
        }
        worldSaveData.buildings.AddRange(TornDownStorages);
        worldSaveData.buildings.AddRange(lostBuildings);
        worldSaveData.SavePersistentData(hostPlayerCharacterData.Id, CurrentMap);
    }

    public override void SaveStorage(
        IPlayerCharacterData hostPlayerCharacterData, IDictionary<StorageId, List<CharacterItem>> storageItems)
    {
        if (!isReadyToSave)
            return;
        storageSaveData.storageItems.Clear();
        foreach (var (id, items) in storageItems)
        {
            // Peers can leave any number of empty ones behind.
            if (!items.HoldAnything())
                continue;
            storageSaveData.storageItems.AddRange(items.Select(item => new StorageCharacterItem
            {
                storageType = id.storageType,
                storageOwnerId = id.storageOwnerId,
                characterItem = item,
            }));
        }
        storageSaveData.SavePersistentData(hostPlayerCharacterData.Id);
    }

    public override void SaveCharacter(IPlayerCharacterData playerCharacterData) =>
        playerCharacterData.SavePersistentCharacterData();

    public override List<PlayerCharacterData> LoadCharacters()
    {
        var characters = PlayerCharacterDataExtension.LoadAllPersistentCharacterData(out var unreadableFiles);
        UnreadableFiles = unreadableFiles;
        return characters;
    }
}
