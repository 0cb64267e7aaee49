namespace Vantrel.Game.Core;

/// <summary>
/// Lists the root data explicitly, so that a start scene can use a part of the content. List all items and currencies; data
/// that the roots refer to is registered automatically.
/// </summary>
public class GameDatabase : BaseGameDatabase
{
    public List<BasePlayerCharacterEntity> playerCharacterEntities = [];
    public List<BaseMonsterCharacterEntity> monsterCharacterEntities = [];
    public List<VehicleEntity> vehicleEntities = [];
    public List<Attribute> attributes = [];
    public List<Currency> currencies = [];
    public List<BaseItem> items = [];
    public List<GuildSkill> guildSkills = [];
    public List<BaseMapInfo> mapInfos = [];
    public List<Quest> quests = [];
    public List<Faction> factions = [];

    public override void LoadData(GameInstance gameInstance)
    {
        GameInstance.AddAttributes(attributes);
        GameInstance.AddCurrencies(currencies);
        GameInstance.AddItems(items);
        GameInstance.AddGuildSkills(guildSkills);
        GameInstance.AddCharacterEntities(playerCharacterEntities);
        GameInstance.AddCharacterEntities(monsterCharacterEntities);
        GameInstance.AddVehicleEntities(vehicleEntities);
        GameInstance.AddMapInfos(mapInfos);
        GameInstance.AddQuests(quests);
        GameInstance.AddFactions(factions);
        gameInstance.LoadedGameData();
    }
}
