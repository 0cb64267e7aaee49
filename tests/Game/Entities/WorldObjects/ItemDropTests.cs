using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Entities;

public class ItemDropTests
{
    private const string CONTENT = """
        <JunkItem name="Tallow" title="Tallow" maxStack="20" dropModel="Lump"/><JunkItem name="Flax" maxStack="20"/>
        <template name="Lump"><BoxCollider/></template>
        <template name="Heap"><ItemDropEntity/><SphereCollider/></template>
        <template name="Chest">
          <ItemDropEntity itemTitle="Quay Chest" maxDropItems="2">
            <randomItems><item item="Flax" amount="2" dropRate="0"/><item item="Flax" amount="2" dropRate="0"/></randomItems>
          </ItemDropEntity>
          <SphereCollider/>
        </template>
        """;

    [TestCase(1, true, ExpectedResult = "Ann")]
    [TestCase(1, false, ExpectedResult = "")]
    [TestCase(6, true, ExpectedResult = "Ann Bob")]
    [TestCase(6, false, ExpectedResult = "Ann Bob", Description = "a drop without looters unlocks at the same time")]
    [TestCase(61, true, ExpectedResult = "gone")]
    public string ADropIsLockedToItsLootersAtFirst(double seconds, bool isEarned)
    {
        using var arena = Start(out var ann, out var bob);
        var drop = arena.Game.Server.Do(() => ItemDropEntity.DropItem(ann, Tallow, isEarned ? [ann.ObjectId] : []))!;
        arena.Game.Run(seconds);
        if (!drop.IsAlive())
            return "gone";
        string told = Looters(arena.Game.Server);
        Assert.That(arena.Game.Clients.Select(Looters), Is.All.EqualTo(told), "what the players are shown");
        return told;

        string Looters(PeerWorld<GameManager> peer) => peer.Do(() => string.Join(' ', new[] { ("Ann", ann), ("Bob", bob) }
            .Where(who => peer.CopyOf(drop).IsAbleToLoot(peer.CopyOf(who.Item2))).Select(who => who.Item1)));
    }

    [TestCase("1.5 3 0", "2 6 9", 0, ExpectedResult = "0", Description = "beside a house")]
    [TestCase("0 2.5 0", "9 0.1 9", 0, ExpectedResult = "0", Description = "below an awning")]
    [TestCase("0 2.5 0", "9 0.1 9", 0.7f, ExpectedResult = "0", Description = "in a jump below it")]
    [TestCase("-1.9 1.5 0", "4 3 9", 3, ExpectedResult = "3", Description = "on the edge of a quay")]
    [TestCase("1.5 0.25 0", "2 0.5 9", 0, ExpectedResult = "0 0.5", Description = "beside a step")]
    [TestCase("9 0 0", "1 1 1", 3, true, ExpectedResult = "3", Description = "on deep water")]
    public string WhatIsDroppedLiesInReach(string solid, string size, float height, bool isAfloat = false)
    {
        using var arena = Start(out var ann, out _, $"""
            <object name="Solid" position="{solid}"><BoxCollider size="{size}"/></object>
            """);
        ann.Transform.Position = Vector3.UnitY * height;
        ann.MovementSecure = MovementSecure.ServerAuthoritative;
        arena.Game.Server.Do(() => ann.SetMovement(isAfloat ? MovementState.IsUnderWater : MovementState.IsGrounded));
        return arena.Game.Server.Do(() => string.Join(' ', Enumerable.Range(0, 40)
            .Select(_ => MathF.Round(ItemDropEntity.DropItem(ann, Tallow, [])!.Transform.Position.Y, 1))
            .Distinct().Order()));
    }

    [Test]
    public void ADropShowsWhatItIsUntilSomebodyTakesIt()
    {
        using var arena = Start(out var ann, out _);
        var (server, client) = (arena.Game.Server, arena.Game.Clients[0]);
        server.Do(() => ann.NonEquipItems.Add(Tallow));
        arena.Game.Run(0.3);
        Assert.That(arena.Ask(ann, duellist => duellist.CallServerDropItem(0, 2)));
        arena.Game.Run(0.5);
        var drop = client.World.FindAll<ItemDropEntity>().Single();
        Assert.That((client.Do(() => drop.Title), ann.NonEquipItems.Single().amount), Is.EqualTo(("Tallow", 1)));
        var model = drop.SceneObject.Children.Single();
        Assert.That((model.Name, model.Layer, model.Get<Collider>()),
            Is.EqualTo(("Lump(Clone)", drop.SceneObject.Layer, (Collider?)null)));

        foreach (float distance in new[] { 50, 0 })
        {
            ann.Transform.Position = Vector3.UnitX * distance;
            arena.Game.Run(0.5);
            Assert.That(arena.Ask(ann, duellist => duellist.CallServerPickupItem(drop.ObjectId)));
            arena.Game.Run(0.5);
            Assert.That(client.World.FindAll<ItemDropEntity>().Any(), Is.EqualTo(distance > 0));
        }
        Assert.That(client.CopyOf(ann).NonEquipItems.Single().amount, Is.EqualTo(3));
    }

    /// <summary>It yields an item even when all drop rates are 0.</summary>
    [Test]
    public void AChestOfTheMapFillsAgain()
    {
        using var arena = Start(out var ann, out _, """<use template="Chest" name="Chest"/>""");
        arena.Game.Run(6);
        for (int visit = 1; visit <= 2; visit++)
        {
            var chest = arena.Game.Clients[0].World.FindAll<ItemDropEntity>().Single();
            Assert.That(arena.Game.Clients[0].Do(() => chest.Title), Is.EqualTo("Quay Chest"));
            arena.Ask(ann, duellist => duellist.CallServerPickupItem(chest.ObjectId));
            arena.Game.Run(1);
            Assert.That(ann.NonEquipItems.Single().amount, Is.EqualTo(2 * visit));
            Assert.That(arena.Game.Clients[0].World.FindAll<ItemDropEntity>(), Is.Empty);
            arena.Game.Run(5);
        }
    }

    [Test]
    public void WhoeverComesIntoSightSeesAnEmptiedChestAsTheOthersDo()
    {
        using var session = new Session(guests: 1);
        var (ann, bob) = (session.Host, session.Seats[1]);
        var chest = FindChest(ann)!;
        ann.OnServer(player => player.Teleport(chest.Transform.Position));
        Assert.That(FindChest(bob), Is.Null, "he is far away");
        ann.Do(() => ann.Player.CallServerPickupItem(chest.ObjectId));
        session.Run(1);
        bob.OnServer(player => player.Teleport(chest.Transform.Position));
        session.Run(1);
        Assert.That(Describe(FindChest(bob)!), Is.EqualTo(Describe(chest)).And.Contains("open"));

        static ItemDropEntity? FindChest(Seat seat) =>
            seat.Do(seat.World.FindAll<ItemDropEntity>).Find(static drop => drop.SceneObject.Name == "QuayChest");

        static string Describe(ItemDropEntity chest)
        {
            float angle = MathEx.ToEuler(chest.SceneObject.Find("Chest/Lid")!.Transform.LocalRotation).X;
            return $"{(MathF.Abs(MathEx.AngleChange(0, angle)) > 70 ? "open" : "shut")}, "
                + $"can be chosen: {chest.SceneObject.Get<BoxCollider>()!.IsEnabled}, "
                + $"has a plate: {chest.SceneObject.Find("Over")!.IsActive}";
        }
    }

    private static CharacterItem Tallow => CharacterItem.Create(BaseGameData.MakeDataId("Tallow"), 1, 3);

    private static Arena Start(out Duellist ann, out Duellist bob, string scene = "")
    {
        var arena = new Arena(clients: 2, CONTENT,
            """<object name="Ground" position="0 -1 0"><BoxCollider size="60 2 60"/></object>""" + scene);
        arena.Game.Server.Do(() =>
            GameInstance.Singleton.itemDropEntityTemplate = World.Current.Asset<ItemDropEntity>("Heap"));
        (ann, bob) = (arena.Spawn(0, Vector3.Zero), arena.Spawn(1, Vector3.Zero));
        return arena;
    }
}
