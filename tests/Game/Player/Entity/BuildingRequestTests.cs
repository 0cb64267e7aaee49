using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Player;

public class BuildingRequestTests
{
    private const string CONTENT = """
        <template name="PlankDoor">
          <DoorEntity buildingTypes="Ground" lockable="true"/><SphereCollider radius="0.2"/>
        </template>
        <template name="Lamp"><BuildingEntity buildingTypes="Ground" lifeTime="3"/><SphereCollider radius="0.2"/></template>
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
        <template name="Deck">
          <BuildingEntity/>
          <object name="Top" layer="Building" position="0 0.1 0">
            <BuildingArea buildingType="Ground"/><BoxCollider isTrigger="true" size="3 0.1 3"/>
          </object>
        </template>
        <template name="Heap"><ItemDropEntity/><SphereCollider/></template>
        <BuildingItem name="Hut" buildingEntity="Hut" maxStack="9"/><BuildingItem name="Shed" buildingEntity="Shed"/>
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
        cast.Hamlet.AddPlot();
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

    /// <summary>
    /// Bob, at (5, 0), asks for a hut without a preview, on a plot of 20 by 20, and names no structure below it. Ann's hut
    /// stands at (8, 0), her deck lies at (5, -5), and Cid is at (2, 0).
    /// </summary>
    /// <returns>What Bob is told, and what he still has.</returns>
    [TestCase(5, 4, ExpectedResult = "; Hut 2 Shed 1")]
    [TestCase(5, 0, ExpectedResult = "; Hut 2 Shed 1", Description = "only he is in the way, and may have moved on")]
    [TestCase(5, 7, ExpectedResult = "; Hut 2 Shed 1", Description = "he may have run from it")]
    [TestCase(5, 9, ExpectedResult = " [CharacterIsTooFar]; Hut 3 Shed 1")]
    [TestCase(5, 12, ExpectedResult = " [CannotBuildHere]; Hut 3 Shed 1", Description = "no plot")]
    [TestCase(5, -5, ExpectedResult = " [CannotBuildHere]; Hut 3 Shed 1", Description = "it is hers")]
    [TestCase(5, 4, "Shed", ExpectedResult = " [CannotBuildHere]; Hut 3 Shed 1", Description = "wrong building type")]
    [TestCase(8, 1.5f, ExpectedResult = " [BuildingPlaceTaken]; Hut 3 Shed 1")]
    [TestCase(5, 4, "Hut", 2, ExpectedResult = " [BuildingPlaceTaken]; Hut 2 Shed 1", Description = "the first one is")]
    [TestCase(2, 0, ExpectedResult = " [BuildingPlaceTaken]; Hut 3 Shed 1", Description = "Cid stands there")]
    [TestCase(2, 0, "Hut", 1, true, ExpectedResult = "; Hut 2 Shed 1", Description = "Cid runs through")]
    public string TheServerRefusesWhatAPreviewWould(
        float x, float z, string kind = "Hut", int times = 1, bool isCidRunning = false)
    {
        using var cast = new Cast(guests: 2, Acts, HUTS, static peer =>
        {
            GameInstance.AddItems(peer.World.Assets<BaseItem>());
            GameInstance.AddBuildingEntities(peer.World.Assets<BuildingEntity>());
            GameInstance.Singleton.buildingLayer.Set(10);
        });
        var (bob, cid) = (cast["Bob"], cast["Cid"]);
        cast.Hamlet.AddPlot();
        Build(cast, "neighbour", 8);
        Build(cast, "deck", 5, -5, kind: "Deck");
        cast.Hamlet.Host.Do(() =>
        {
            cast["Ann"].Served.Teleport(new Vector3(40, 0, 0));
            bob.Served.Teleport(new Vector3(5, 0, 0));
            cid.Served.Teleport(new Vector3(2, 0, isCidRunning ? -1.2f : 0));
            bob.Served.IncreaseItems(CharacterItem.Create(BaseGameData.MakeDataId("Hut"), 1, 3));
            bob.Served.IncreaseItems(CharacterItem.Create(BaseGameData.MakeDataId("Shed")));
        });
        cast.Hamlet.Game.Run(0.3);
        if (isCidRunning)
            cid.Own.onUpdate += () => cid.Own.KeyMovement(Vector3.UnitZ, MovementState.Forward);
        cast.Hamlet.Game.Run(0.3);
        for (int i = 0; i < times; i++)
        {
            bob.Peer.Do(() => bob.Own.CallServerConstructBuilding(
                (short)(kind == "Hut" ? 0 : 1), new Vector3(x, 0, z), MathEx.Euler(80, 90, 0), 0));
            cast.Hamlet.Game.Run(0.3);
        }
        Assert.That(
            cast.Hamlet.Host.Manager.GetBuildingEntities().Select(static hut => hut.Transform.Up.Y),
            Has.All.EqualTo(1).Within(0.001), "it turns only about the upright");
        return $"{bob.Notices}; {bob.Bag}";
    }

    [Test]
    public void WhatMayStandOnAFloorCanBeBuiltThere()
    {
        using var session = new Session();
        var (seat, place) = (session.Host, new Vector3(-14, 0.1f, -47));
        seat.OnServer(player =>
        {
            player.Teleport(place - Vector3.UnitZ * 3);
            BaseGameNetworkManager.Singleton.CreateBuildingEntity(new BuildingSaveData
            {
                Id = "floor",
                EntityId = BaseGameData.MakeDataId("TimberFloor"),
                CurrentHp = 400,
                Position = place,
                CreatorId = player.Id,
            }, initialize: false);
        });
        var areas = seat.Do(seat.World.FindAll<BuildingArea>).Where(static area => area.entity != null).ToArray();
        var built = new List<string>();
        foreach (string item in (string[])["PlankWall", "PlankDoor", "Strongbox", "CommonChest", "CampLamp"])
        {
            var types = seat.World.Asset<BuildingEntity>(item).BuildingTypes;
            var area = Array.Find(areas, area => types.Contains(area.buildingType))!;
            seat.Give(item);
            seat.Do(() => seat.Player.CallServerConstructBuilding(
                (short)seat.IndexInBag(item), area.Transform.Position, Quaternion.Identity, area.GetEntityObjectId()));
            session.Run(0.1);
            var building = seat.Do(seat.World.FindAll<BuildingEntity>).Find(static found => found.ParentId == "floor");
            if (building == null)
                continue;
            built.Add(item);
            seat.Do(() => seat.World.DestroyNow(building.SceneObject));
        }
        Assert.That(built, Has.Count.EqualTo(5), string.Join(" ", built));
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

    private static BuildingEntity Build(
        Cast cast, string id, float x, float z = 0, string parent = "", string kind = "Hut") => cast.Hamlet.Host.Do(() =>
        cast.Hamlet.Host.Manager.CreateBuildingEntity(new BuildingSaveData
        {
            Id = id,
            ParentId = parent,
            EntityId = BaseGameData.MakeDataId(kind),
            CurrentHp = 1,
            Position = new Vector3(x, 0, z),
            CreatorId = "id-Ann",
        }, initialize: false))!;

    private static void Ask(Actor actor, Func<uint, bool> request) =>
        request(World.Current.FindAll<BuildingEntity>()[0].ObjectId);
}
