using Vantrel.Game.Tests.Network;

namespace Vantrel.Game.Tests.Entities;

public class StructureTests
{
    private const string CONTENT = """
        <layer name="Building" index="12"/>
        <JunkItem name="Log" maxStack="20"/><JunkItem name="Coal" maxStack="20"/><JunkItem name="Eel" maxStack="20"/><JunkItem name="Supper" maxStack="20"/>
        <template name="Heap"><ItemDropEntity/></template>
        <template name="Floor">
          <BuildingEntity buildingTypes="Plot"><droppingItems><item item="Log" amount="2"/></droppingItems></BuildingEntity>
          <object name="Planks"><BuildingMaterial/><BoxCollider size="3 0.2 3"/></object>
          <object name="Edge" position="0 0.2 1.4"><BuildingArea buildingType="Edge" snapBuildingObject="true"/></object>
        </template>
        <template name="Wall">
          <BuildingEntity buildingTypes="Edge" destroyWhenParentDestroyed="true"/>
          <object name="Planks"><BuildingMaterial/><BoxCollider size="2.5 2 0.1" center="0 1.1 0"/></object>
        </template>
        <use template="Wall" name="Flag"><BuildingEntity destroyWhenParentDestroyed="false"/></use>
        <template name="Fire"><CampFireEntity><convertItems>
          <item isFuel="true" convertInterval="10"><item item="Log" amount="1"/><convertedItem item="Coal" amount="1"/></item>
          <item convertInterval="4"><item item="Eel" amount="2"/><convertedItem item="Supper" amount="1"/></item>
        </convertItems></CampFireEntity><SphereCollider/></template>
        """;

    /// <summary>Ann stands at 5, 0. Her own floor lies at 8, Bob's at 5, 4; plots are where they are said to be.</summary>
    [TestCase("Floor", "plot 4 -3", ExpectedResult = true)]
    [TestCase("Floor", "plot 5 -5.05", ExpectedResult = true)]
    [TestCase("Floor", "plot 5 -5.2", ExpectedResult = false, Description = "too far")]
    [TestCase("Floor", "plot 7 0", ExpectedResult = false, Description = "something stands there")]
    [TestCase("Wall", "plot 4 -3", ExpectedResult = false, Description = "walls need a floor")]
    [TestCase("Wall", "Ann's", ExpectedResult = true)]
    [TestCase("Wall", "Bob's", ExpectedResult = false)]
    public bool APreviewShowsWhetherItMayStand(string kind, string place)
    {
        using var hamlet = Start();
        var ann = hamlet.Find("Ann");
        Build(hamlet, "Floor", "Ann's", "id-Ann", new Vector3(8, 0, 0));
        Build(hamlet, "Floor", "Bob's", "id-Bob", new Vector3(5, 0, 4));
        hamlet.Game.Run(0.2);
        return hamlet.Host.Do(() =>
        {
            var preview = hamlet.Host.World.Instantiate(hamlet.Host.World.Asset<BuildingEntity>(kind)!);
            preview.SetupAsBuildMode(ann);
            if (place.Split(' ') is ["plot", var x, var z])
            {
                preview.BuildingArea = new SceneObject("Plot").Add<BuildingArea>();
                preview.BuildingArea.buildingType = "Plot";
                preview.Position = new Vector3(float.Parse(x), 0, float.Parse(z));
            }
            else
                preview.BuildingArea = hamlet.Host.World.FindAll<BuildingArea>().Single(area => area.entity?.Id == place);
            return preview;
        }) is var preview && Judge();

        bool Judge()
        {
            hamlet.Game.Run(0.2);
            var state = preview.SceneObject.GetInChildren<BuildingMaterial>()!.CurrentState;
            Assert.That(state, Is.EqualTo(preview.CanBuild() ? BuildingMaterial.State.CanBuild : BuildingMaterial.State.CannotBuild));
            return preview.CanBuild();
        }
    }

    [Test]
    public void AFloorTakesItsWallsDownAndLeavesWood()
    {
        using var hamlet = Start();
        var floor = Build(hamlet, "Floor", "floor", "", new Vector3(20, 0, 0));
        Build(hamlet, "Wall", "wall", "", new Vector3(20, 0, 1), "floor");
        Build(hamlet, "Flag", "flag", "", new Vector3(20, 0, -1), "floor");
        hamlet.Game.Run(0.2);
        hamlet.Host.Do(() => floor.HitBoxes[0].ReceiveDamage(
            Vector3.Zero, null, new() { [hamlet.Host.World.Asset<DamageElement>("Blow")!] = new MinMaxFloat { min = 100, max = 100 } }, null, null, 0));
        Assert.That(hamlet.Host.Manager.TryGetBuildingEntity<BuildingEntity>("floor", out _), Is.False, "no save may keep it");
        hamlet.Game.Run(5);
        Assert.Multiple(() =>
        {
            Assert.That(hamlet.Host.World.FindAll<BuildingEntity>().Select(building => building.Id), Is.EqualTo(new[] { "flag" }));
            Assert.That(hamlet.Host.World.FindAll<ItemDropEntity>().Single().DropItems.Single().amount, Is.EqualTo(2));
        });
    }

    [TestCase("Log 2, Eel 5", 1, ExpectedResult = "burning: Log 2, Eel 5")]
    [TestCase("Log 2, Eel 5", 9, ExpectedResult = "burning: Log 2, Eel 1, Supper 2")]
    [TestCase("Log 2, Eel 5", 21, ExpectedResult = "out: Eel 1, Supper 2, Coal 2")]
    [TestCase("Eel 5", 9, ExpectedResult = "out: Eel 5", Description = "nothing to burn")]
    public string AFireCooksAsLongAsItHasWood(string things, int seconds)
    {
        using var hamlet = Start();
        var fire = (CampFireEntity)Build(hamlet, "Fire", "fire", "", new Vector3(20, 0, 0));
        hamlet.Host.Do(() =>
        {
            foreach (string[] thing in things.Split(", ").Select(thing => thing.Split(' ')))
            {
                hamlet.Host.Manager.IncreaseStorageItems(
                    new StorageId(StorageType.Building, "fire"), CharacterItem.Create(BaseGameData.MakeDataId(thing[0]), 1, short.Parse(thing[1])));
            }
            fire.TurnOn();
        });
        hamlet.Game.Run(seconds + 0.3);
        var items = hamlet.Host.Do(() => hamlet.Host.Manager.GetStorageEntityItems(fire).Select(item => $"{item.GetItem()!.Name} {item.amount}").ToArray());
        return $"{(fire.IsTurnOn ? "burning" : "out")}: {string.Join(", ", items)}";
    }

    private static Hamlet Start() => new(more: CONTENT, prepare: static peer =>
    {
        GameInstance.AddItems(peer.World.Assets<BaseItem>());
        GameInstance.AddBuildingEntities(peer.World.Assets<BuildingEntity>());
        var game = GameInstance.Singleton;
        game.buildingLayer.Set(12);
        game.itemDropEntityTemplate = peer.World.Asset<ItemDropEntity>("Heap");
    });

    private static BuildingEntity Build(Hamlet hamlet, string kind, string id, string creatorId, Vector3 position, string parentId = "") =>
        hamlet.Host.Do(() =>
        {
            var template = hamlet.Host.World.Asset<BuildingEntity>(kind)!;
            return hamlet.Host.Manager.CreateBuildingEntity(
                new BuildingSaveData
                {
                    Id = id, ParentId = parentId, EntityId = template.Identity.TemplateId, CurrentHp = template.MaxHp,
                    Position = position, Rotation = Quaternion.Identity, CreatorId = creatorId,
                },
                initialize: false)!;
        });
}
