namespace Vantrel.Game.Tests.Player;

public class BuildingRequestTests
{
    private const string CONTENT = """
        <template name="PlankDoor"><DoorEntity lockable="true"/><SphereCollider radius="0.2"/></template>
        <template name="Lamp"><BuildingEntity lifeTime="3"/><SphereCollider radius="0.2"/></template>
        <BuildingItem name="PlankDoor" buildingEntity="PlankDoor"/><BuildingItem name="Lamp" buildingEntity="Lamp"/>
        <JunkItem name="Rope"/>
        """;

    private const string HUTS = """
        <layer name="Building" index="10"/>
        <template name="Hut" layer="Building">
          <BuildingEntity buildingTypes="Ground" destroyWhenParentDestroyed="true">
            <droppingItems><item item="Flax" amount="2"/></droppingItems>
          </BuildingEntity>
          <BuildingMaterial/><BoxCollider size="2 1 2" center="0 1 0"/>
        </template>
        <template name="Shed" layer="Building">
          <BuildingEntity buildingTypes="Roof"/><BuildingMaterial/><BoxCollider size="2 1 2" center="0 1 0"/>
        </template>
        <template name="Heap"><ItemDropEntity/><SphereCollider/></template>
        """;

    private static readonly Dictionary<string, Action<Actor, string[]>> Acts = new()
    {
        ["builds"] = static (actor, words) =>
            actor.Own.CallServerConstructBuilding(short.Parse(words[0]), new Vector3(5, 0, 1), Quaternion.Identity, 0),
        ["razes"] = static (actor, _) => Ask(actor, actor.Own.CallServerDestroyBuilding),
        ["opens"] = static (actor, words) => Ask(actor, id => actor.Own.CallServerOpenDoor(id, string.Join(' ', words))),
        ["guesses"] = static (actor, words) =>
        {
            foreach (string word in words)
                Ask(actor, id => actor.Own.CallServerOpenDoor(id, word));
        },
        ["shuts"] = static (actor, _) => Ask(actor, actor.Own.CallServerCloseDoor),
        ["seals"] = static (actor, words) => Ask(actor, id => actor.Own.CallServerSetBuildingPassword(id, words[0])),
        ["unlocks"] = static (actor, _) => Ask(actor, actor.Own.CallServerUnlockBuilding),
        ["locks"] = static (actor, _) => Ask(actor, actor.Own.CallServerLockBuilding),
        ["walks"] = static (actor, _) => actor.OnServer(() => actor.Served.Teleport(new Vector3(50, 0, 0))),
    };

    /// <summary>Bob carries a door, a lamp and a rope. Returns the building as Cid sees it, and Bob's bag.</summary>
    [TestCase("Bob builds 2, Bob builds 9, Bob builds -1", ExpectedResult = "nothing; PlankDoor 1 Lamp 1 Rope 1")]
    [TestCase("Bob builds 0, Cid opens", ExpectedResult = "PlankDoor open; Lamp 1 Rope 1")]
    [TestCase("Bob builds 0, Bob opens, Cid shuts", ExpectedResult = "PlankDoor shut; Lamp 1 Rope 1")]
    [TestCase("Bob builds 0, Bob seals wax, Cid opens, Cid opens tallow", ExpectedResult = "PlankDoor shut; Lamp 1 Rope 1")]
    [TestCase("Bob builds 0, Bob seals wax, Cid opens wax", ExpectedResult = "PlankDoor open; Lamp 1 Rope 1")]
    [TestCase("Bob builds 0, Bob seals wax, Cid guesses a b c d wax",
        ExpectedResult = "PlankDoor shut; Lamp 1 Rope 1", Description = "guesses are rate-limited")]
    [TestCase("Bob builds 0, Bob seals wax, Cid guesses a b c d e, later, Cid opens wax",
        ExpectedResult = "PlankDoor open; Lamp 1 Rope 1")]
    [TestCase("Bob builds 0, Bob seals wax, Bob unlocks, Cid opens", ExpectedResult = "PlankDoor open; Lamp 1 Rope 1")]
    [TestCase("Bob builds 0, Bob seals wax, Cid seals rum, Cid unlocks, Cid opens rum, Cid razes, later",
        ExpectedResult = "PlankDoor shut; Lamp 1 Rope 1", Description = "it isn't hers")]
    [TestCase("Bob builds 0, Cid walks, Cid opens", ExpectedResult = "PlankDoor shut; Lamp 1 Rope 1")]
    [TestCase("Bob builds 0, Bob razes, later", ExpectedResult = "nothing; Lamp 1 Rope 1")]
    [TestCase("Bob builds 1", ExpectedResult = "Lamp; PlankDoor 1 Rope 1")]
    [TestCase("Bob builds 1, later", ExpectedResult = "nothing; PlankDoor 1 Rope 1", Description = "its lifetime has ended")]
    public string Structures(string script)
    {
        using var cast = new Cast(guests: 2, Acts, CONTENT, static peer =>
        {
            GameInstance.AddItems(peer.World.Assets<BaseItem>());
            GameInstance.AddBuildingEntities(peer.World.Assets<BuildingEntity>());
        });
        var bob = cast["Bob"];
        cast.Hamlet.Host.Do(() =>
        {
            foreach (string thing in (string[])["PlankDoor", "Lamp", "Rope"])
                bob.Served.IncreaseItems(CharacterItem.Create(BaseGameData.MakeDataId(thing)));
        });
        cast.Hamlet.Game.Run(0.2);
        cast.Play(script);
        string seen = cast["Cid"].Peer.World.FindAll<BuildingEntity>().SingleOrDefault() switch
        {
            null => "nothing",
            DoorEntity door => $"PlankDoor {(door.IsOpen ? "open" : "shut")}",
            _ => "Lamp",
        };
        return $"{seen}; {bob.Bag}";
    }

    /// <summary>Bob stands at (5, 0) and previews a 2 by 2 hut. Ann's hut stands at (8, 0).</summary>
    [TestCase(5, 4, ExpectedResult = true)]
    [TestCase(5, 5.05f, ExpectedResult = true)]
    [TestCase(5, 5.2f, ExpectedResult = false, Description = "too far")]
    [TestCase(8, 2.5f, ExpectedResult = true)]
    [TestCase(8, 1.5f, ExpectedResult = false, Description = "overlaps another building")]
    [TestCase(5, 0, ExpectedResult = false, Description = "Bob himself is in the way")]
    [TestCase(5, 4, "Shed", ExpectedResult = false, Description = "wrong building type for the area")]
    [TestCase(5, 4, "Hut", "Ann", ExpectedResult = false, Description = "it is hers")]
    public bool ABuildPreviewValidatesItsPlacement(float x, float z, string kind = "Hut", string owner = "")
    {
        using var cast = new Cast(guests: 1, Acts, HUTS, static peer =>
        {
            GameInstance.AddBuildingEntities(peer.World.Assets<BuildingEntity>());
            GameInstance.Singleton.buildingLayer.Set(10);
        });
        Build(cast, "neighbour", 8);
        var hers = Build(cast, "far away", 90);
        cast.Hamlet.Game.Run(0.3);
        var bob = cast["Bob"];
        var preview = bob.Peer.Do(() =>
        {
            var preview = World.Current.Instantiate(World.Current.Asset<BuildingEntity>(kind));
            preview.SetupAsBuildMode(bob.Own);
            preview.Position = new Vector3(bob.Own.Transform.Position.X + x - 5, 0, bob.Own.Transform.Position.Z + z);
            preview.BuildingArea = new SceneObject("Plot").Add<BuildingArea>();
            preview.BuildingArea.buildingType = "Ground";
            if (owner.Length > 0)
                preview.BuildingArea.entity = bob.Peer.CopyOf(hers);
            return preview;
        });
        cast.Hamlet.Game.Run(0.3);
        return bob.Peer.Do(preview.CanBuild);
    }

    [Test]
    public void DestroyingABuildingDestroysItsChildren()
    {
        using var cast = new Cast(guests: 1, Acts, HUTS, static peer =>
        {
            GameInstance.AddBuildingEntities(peer.World.Assets<BuildingEntity>());
            GameInstance.Singleton.itemDropEntityTemplate = peer.World.Asset<ItemDropEntity>("Heap");
        });
        var (host, ground) = (cast.Hamlet.Host, Build(cast, "ground", 8));
        Build(cast, "upper", 8, parent: "ground");
        Build(cast, "other", 20);
        host.Do(() => ground.HitBoxes[0].ReceiveDamage(
            Vector3.Zero, null, new() { [host.World.Asset<DamageElement>("Blow")] = new MinMaxFloat(5, 5) }, null, null, 0));
        Assert.That(host.Manager.GetBuildingEntities().Select(static building => building.Id),
            Is.EqualTo(new[] { "upper", "other" }), "it isn't saved any more");
        cast.Hamlet.Game.Run(5);
        Assert.That(cast["Bob"].Peer.World.FindAll<BuildingEntity>().Select(static building => building.Id),
            Is.EqualTo(new[] { "other" }));
        Assert.That(host.World.FindAll<ItemDropEntity>().Select(static drop => drop.DropItems[0].amount),
            Is.EqualTo(new[] { 2, 2 }));
    }

    private static BuildingEntity Build(Cast cast, string id, float x, string parent = "") => cast.Hamlet.Host.Do(() =>
        cast.Hamlet.Host.Manager.CreateBuildingEntity(new BuildingSaveData
        {
            Id = id,
            ParentId = parent,
            EntityId = BaseGameData.MakeDataId("Hut"),
            CurrentHp = 1,
            Position = new Vector3(x, 0, 0),
            CreatorId = "id-Ann",
        }, initialize: false))!;

    private static void Ask(Actor actor, Func<uint, bool> request) =>
        request(World.Current.FindAll<BuildingEntity>()[0].ObjectId);
}
