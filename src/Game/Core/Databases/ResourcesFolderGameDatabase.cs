namespace Vantrel.Game.Core;

/// <summary>
/// Registers all data in the content folder. Currencies are registered only when other data refers to them.
/// </summary>
public class ResourcesFolderGameDatabase : BaseGameDatabase
{
    public override void LoadData(GameInstance gameInstance)
    {
        var world = World.Current;
        GameInstance.AddAttributes(world.Assets<Attribute>());
        GameInstance.AddItems(world.Assets<BaseItem>());
        GameInstance.AddSkills(world.Assets<BaseSkill>());
        GameInstance.AddNpcDialogs(world.Assets<BaseNpcDialog>());
        GameInstance.AddQuests(world.Assets<Quest>());
        GameInstance.AddGuildSkills(world.Assets<GuildSkill>());
        GameInstance.AddCharacters(world.Assets<PlayerCharacter>());
        GameInstance.AddCharacters(world.Assets<MonsterCharacter>());
        GameInstance.AddMapInfos(world.Assets<BaseMapInfo>());
        GameInstance.AddFactions(world.Assets<Faction>());
        GameInstance.AddCharacterEntities(world.Assets<BaseCharacterEntity>());
        GameInstance.AddVehicleEntities(world.Assets<VehicleEntity>());
        gameInstance.LoadedGameData();
    }
}
