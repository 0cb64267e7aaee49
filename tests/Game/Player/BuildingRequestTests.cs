namespace Vantrel.Game.Tests.Player;

public class BuildingRequestTests
{
    private const string CONTENT = """
        <template name="PlankDoor"><DoorEntity lockable="true"/><SphereCollider radius="0.2"/></template>
        <template name="Lamp"><BuildingEntity lifeTime="3"/><SphereCollider radius="0.2"/></template>
        <BuildingItem name="PlankDoor" buildingEntity="PlankDoor"/><BuildingItem name="Lamp" buildingEntity="Lamp"/><JunkItem name="Rope"/>
        """;

    private static readonly Dictionary<string, Action<Actor, string[]>> Acts = new()
    {
        ["builds"] = static (actor, words) => actor.Own.CallServerConstructBuilding(short.Parse(words[0]), new Vector3(5, 0, 1), Quaternion.Identity, 0),
        ["razes"] = static (actor, _) => Ask(actor, actor.Own.CallServerDestroyBuilding),
        ["opens"] = static (actor, words) => Ask(actor, id => actor.Own.CallServerOpenDoor(id, string.Join(' ', words))),
        ["shuts"] = static (actor, _) => Ask(actor, actor.Own.CallServerCloseDoor),
        ["seals"] = static (actor, words) => Ask(actor, id => actor.Own.CallServerSetBuildingPassword(id, words[0])),
        ["unlocks"] = static (actor, _) => Ask(actor, actor.Own.CallServerUnlockBuilding),
        ["locks"] = static (actor, _) => Ask(actor, actor.Own.CallServerLockBuilding),
        ["walks"] = static (actor, _) => actor.OnServer(() => actor.Served.Teleport(new Vector3(50, 0, 0))),
    };

    /// <summary>Bob carries a door, a lamp and a rope. What stands there is what Cid sees.</summary>
    [TestCase("Bob builds 2, Bob builds 9, Bob builds -1", ExpectedResult = "nothing; PlankDoor 1 Lamp 1 Rope 1")]
    [TestCase("Bob builds 0, Cid opens", ExpectedResult = "PlankDoor open; Lamp 1 Rope 1")]
    [TestCase("Bob builds 0, Bob opens, Cid shuts", ExpectedResult = "PlankDoor shut; Lamp 1 Rope 1")]
    [TestCase("Bob builds 0, Bob seals wax, Cid opens, Cid opens tallow", ExpectedResult = "PlankDoor shut; Lamp 1 Rope 1")]
    [TestCase("Bob builds 0, Bob seals wax, Cid opens wax", ExpectedResult = "PlankDoor open; Lamp 1 Rope 1")]
    [TestCase("Bob builds 0, Bob seals wax, Bob unlocks, Cid opens", ExpectedResult = "PlankDoor open; Lamp 1 Rope 1")]
    [TestCase("Bob builds 0, Bob seals wax, Cid seals rum, Cid unlocks, Cid opens rum, Cid razes", ExpectedResult = "PlankDoor shut; Lamp 1 Rope 1", Description = "it isn't hers")]
    [TestCase("Bob builds 0, Cid walks, Cid opens", ExpectedResult = "PlankDoor shut; Lamp 1 Rope 1")]
    [TestCase("Bob builds 0, Bob razes, later", ExpectedResult = "nothing; Lamp 1 Rope 1")]
    [TestCase("Bob builds 1", ExpectedResult = "Lamp; PlankDoor 1 Rope 1")]
    [TestCase("Bob builds 1, later", ExpectedResult = "nothing; PlankDoor 1 Rope 1", Description = "it has burnt down")]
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

    private static void Ask(Actor actor, Func<uint, bool> request) => request(World.Current.FindAll<BuildingEntity>()[0].ObjectId);
}
