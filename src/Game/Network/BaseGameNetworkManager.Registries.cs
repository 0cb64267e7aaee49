using System.Diagnostics.CodeAnalysis;

namespace Vantrel.Game.Network;

// The server's player characters and buildings. The tables don't own the entities.
public abstract partial class BaseGameNetworkManager
{
    // In the order of joining, which searches and groups keep.
    protected readonly OrderedDictionary<long, BasePlayerCharacterEntity> playerCharacters = [];
    protected readonly OrderedDictionary<string, BasePlayerCharacterEntity> playerCharactersById = [];

    /// <summary>Of two characters with the same name, holds the later one.</summary>
    protected readonly Dictionary<string, long> connectionIdsByCharacterName = [];
    protected readonly OrderedDictionary<string, BuildingEntity> buildingEntities = [];

    public IReadOnlyCollection<BasePlayerCharacterEntity> GetPlayerCharacters() => playerCharacters.Values;

    public bool TryGetPlayerCharacter(
        long connectionId, [NotNullWhen(true)] out BasePlayerCharacterEntity? playerCharacter) =>
        playerCharacters.TryGetValue(connectionId, out playerCharacter);

    public bool TryGetPlayerCharacterById(string id, [NotNullWhen(true)] out BasePlayerCharacterEntity? playerCharacter) =>
        playerCharactersById.TryGetValue(id, out playerCharacter);

    public bool TryGetPlayerCharacterByName(
        string characterName, [NotNullWhen(true)] out BasePlayerCharacterEntity? playerCharacter)
    {
        playerCharacter = null;
        return connectionIdsByCharacterName.TryGetValue(characterName, out long connectionId)
            && TryGetPlayerCharacter(connectionId, out playerCharacter);
    }

    public IReadOnlyCollection<BuildingEntity> GetBuildingEntities() => buildingEntities.Values;

    /// <summary>False also when it is another kind of building, or gone.</summary>
    public bool TryGetBuildingEntity<T>(string id, [NotNullWhen(true)] out T? building) where T : BuildingEntity
    {
        building = buildingEntities.GetValueOrDefault(id) as T;
        return building.IsAlive();
    }

    /// <summary>One character for each connection.</summary>
    public virtual void RegisterPlayerCharacter(BasePlayerCharacterEntity? playerCharacter)
    {
        if (playerCharacter == null || GetPlayer(playerCharacter.ConnectionId) == null
            || !playerCharacters.TryAdd(playerCharacter.ConnectionId, playerCharacter))
            return;
        playerCharactersById[playerCharacter.Id] = playerCharacter;
        connectionIdsByCharacterName[playerCharacter.CharacterName] = playerCharacter.ConnectionId;
    }

    public virtual void UnregisterPlayerCharacter(long connectionId)
    {
        if (!TryGetPlayerCharacter(connectionId, out var playerCharacter))
            return;
        CloseStorage(playerCharacter);
        playerCharactersById.Remove(playerCharacter.Id);
        playerCharacters.Remove(connectionId);
        string name = playerCharacter.CharacterName;
        connectionIdsByCharacterName.Remove(name);
        if (playerCharacters.Values.LastOrDefault(other => other.CharacterName == name) is { } namesake)
            connectionIdsByCharacterName.Add(name, namesake.ConnectionId);
    }

    /// <summary>Spawns a saved or newly built building; null when its entity id is unknown.</summary>
    public virtual BuildingEntity? CreateBuildingEntity(BuildingSaveData saveData, bool initialize)
    {
        if (!GameInstance.BuildingEntities.TryGetValue(saveData.EntityId, out var template))
            return null;
        var building = World.Instantiate(template, saveData.Position, saveData.Rotation);
        saveData.CloneTo(building);
        Assets.Spawn(building.Identity);
        buildingEntities[building.Id] = building;
        building.CallAllOnBuildingConstruct();
        return building;
    }

    public virtual void DestroyBuildingEntity(string id)
    {
        if (buildingEntities.Remove(id, out var building))
            building.Destroy();
    }
}
