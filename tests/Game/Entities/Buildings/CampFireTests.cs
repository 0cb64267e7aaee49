using Vantrel.Game.Tests.Network;
using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Entities;

public class CampFireTests
{
    private const string CONTENT = """
        <JunkItem name="Log" maxStack="20"/><JunkItem name="Coal" maxStack="20"/><JunkItem name="Eel" maxStack="20"/>
        <JunkItem name="Supper" maxStack="20"/>
        <template name="Fire"><CampFireEntity><convertItems>
          <item isFuel="true" convertInterval="10">
            <item item="Log" amount="1"/><convertedItem item="Coal" amount="1"/>
          </item>
          <item convertInterval="4"><item item="Eel" amount="2"/><convertedItem item="Supper" amount="1"/></item>
        </convertItems></CampFireEntity><SphereCollider/></template>
        """;

    [TestCase("Log 2, Eel 5", 1, ExpectedResult = "burning: Log 2, Eel 5")]
    [TestCase("Log 2, Eel 5", 9, ExpectedResult = "burning: Log 2, Eel 1, Supper 2")]
    [TestCase("Log 2, Eel 5", 21, ExpectedResult = "out: Eel 1, Supper 2, Coal 2")]
    [TestCase("Log 2, Eel 21", 5,
        ExpectedResult = "burning: Log 2, Eel 19, Supper 1", Description = "one stack is too small")]
    [TestCase("Eel 5", 9, ExpectedResult = "out: Eel 5", Description = "nothing to burn")]
    public string AFireCooksWhileItHasFuel(string things, int seconds)
    {
        using var hamlet = new Hamlet(more: CONTENT, prepare: static peer =>
        {
            GameInstance.AddItems(peer.World.Assets<BaseItem>());
            GameInstance.AddBuildingEntities(peer.World.Assets<BuildingEntity>());
        });
        var fire = hamlet.Host.Do(() => (CampFireEntity)hamlet.Host.Manager.CreateBuildingEntity(
            new BuildingSaveData
            {
                Id = "fire",
                EntityId = hamlet.Host.World.Asset<BuildingEntity>("Fire")!.Identity.TemplateId,
                CurrentHp = 100,
            },
            initialize: false)!);
        hamlet.Host.Do(() =>
        {
            foreach (string[] thing in things.Split(", ").Select(thing => thing.Split(' ')))
            {
                hamlet.Host.Manager.IncreaseStorageItems(
                    new StorageId(StorageType.Building, "fire"),
                    CharacterItem.Create(BaseGameData.MakeDataId(thing[0]), 1, short.Parse(thing[1])));
            }
            fire.TurnOn();
        });
        hamlet.Game.Run(seconds + 0.3);
        var items = hamlet.Host.Do(() => hamlet.Host.Manager.GetStorageEntityItems(fire)
            .Select(item => $"{item.GetItem()!.Name} {item.amount}").ToArray());
        return $"{(fire.IsTurnOn ? "burning" : "out")}: {string.Join(", ", items)}";
    }

    [Test]
    public void ABurningFireStillBurnsWhenItsMapIsLoadedAgain()
    {
        using var game = new Session();
        var (host, manager) = (game.Peers.Server, game.Peers.Server.Manager);
        host.Do(() =>
        {
            var fire = (CampFireEntity)manager.CreateBuildingEntity(
                new BuildingSaveData
                {
                    Id = "fire",
                    EntityId = host.World.Asset<CampFireEntity>("CookFire").Identity.TemplateId,
                    CurrentHp = 100,
                    Position = manager.CurrentMapInfo!.StartPosition,
                },
                initialize: false)!;
            manager.IncreaseStorageItems(
                new StorageId(StorageType.Building, "fire"),
                CharacterItem.Create(BaseGameData.MakeDataId("AlderLog"), 1, 9));
            fire.TurnOn();
        });
        game.Run(5);
        foreach (string map in (string[])["Reedmoor", "Candlewharf"])
        {
            game.Host.OnServer(player => manager.WarpCharacter(
                player, map, GameInstance.MapInfos[map].StartPosition, false, Vector3.Zero));
            game.Peers.Until(
                () => manager.CurrentMapInfo!.Id == map && manager.IsReadyToInstantiatePlayers && game.Host.IsPlaying, map);
        }
        var fire = host.Do(() => host.World.FindAll<CampFireEntity>().Single(static fire => fire.Id == "fire"));
        Assert.That((fire.IsTurnOn, fire.SceneObject.Find("Burning")!.ActiveInHierarchy), Is.EqualTo((true, true)));
        Assert.That(fire.TurnOnElapsed, Is.GreaterThan(5));
    }
}
