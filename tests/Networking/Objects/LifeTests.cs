namespace Vantrel.Networking.Tests.Objects;

public class LifeTests
{
    private const string SCENES = """
        <content>
          <template name="Wolf"><Creature/><NetTransform/></template>
          <template name="Boat"><Boat/></template>
          <template name="Sailor"><Sailor/></template>
          <scene name="Moor">
            <object name="Heap"/>
            <use template="Wolf" name="Old" position="1 2 3"/>
            <use template="Wolf" name="Young"/>
          </scene>
        </content>
        """;

    [TestCase(false, ExpectedResult = "set up, first health 7, health 8, begin")]
    [TestCase(true, ExpectedResult = "set up, first health 7, not mine, shown to host, health 8, begin")]
    public string AnObjectBeginsWithCompleteStateOnTheServerToo(bool isHost)
    {
        using var game = Start(clients: 1, isHost);
        var guest = game.Server.Manager.Players.Single(player => !player.IsLocal);
        var wolf = game.Server.Spawn<Creature>("Wolf", guest.ConnectionId, set: copy => copy.Health.Value = 7);
        // Values set right after the spawn are still sent with it.
        wolf.Health.Value = 8;
        wolf.Gold.Value = 5;
        game.Run(0.2);
        var copy = game.Clients[0].CopyOf(wolf);
        Assert.That(copy.Diary, Is.EqualTo(new[] { "set up", "first health 8", "mine", "begin" }));
        Assert.That(copy.Gold.Value, Is.EqualTo(5));
        return string.Join(", ", wolf.Diary);
    }

    [Test]
    public void SceneObjectsAreDeactivatedAndRespawnWithTheirId()
    {
        using var game = Start(clients: 1, scene: "Moor");
        var (old, young) = (game.Server.World.FindAll<Creature>()[0], game.Server.World.FindAll<Creature>()[1]);
        var copy = game.Clients[0].CopyOf(old);
        uint number = old.ObjectId;
        Assert.That((old.SceneObject.Name, copy.SceneObject.Name, copy.Transform.Position),
            Is.EqualTo(("Old", "Old", new Vector3(1, 2, 3))));

        // The earliest of several requests wins.
        old.Identity.Leave(5);
        old.Identity.Leave(1);
        old.Identity.Leave(3);
        game.Run(0.9);
        Assert.That(old.SceneObject.IsActive);
        game.Run(0.2);
        Assert.That((old.SceneObject.IsActive, copy.SceneObject.IsActive, copy.IsAlive()), Is.EqualTo((false, false, true)));
        Assert.That((old.Diary[^1], copy.Diary[^1]), Is.EqualTo(("Requested", "Requested")));

        copy.Diary.Clear();
        game.Server.Do(() => game.Server.Manager.Assets.Respawn(old.Identity, new Vector3(4, 5, 6), Quaternion.Identity));
        old.Health.Value = 3;
        game.Run(5);
        Assert.That((old.SceneObject.IsActive, old.ObjectId, copy.Transform.Position),
            Is.EqualTo((true, number, new Vector3(4, 5, 6))));
        Assert.That(copy.Diary, Is.EqualTo(new[] { "set up", "first health 3", "not mine" }));
        Assert.That(game.Clients[0].Sees(young));
    }

    [Test]
    public void AnObjectOutOfSightIsSpawnedAgainWhenVisible()
    {
        using var game = Start(clients: 1);
        var wolf = game.Server.Spawn<Creature>("Wolf");
        game.Run(0.2);
        var copy = game.Clients[0].CopyOf(wolf);
        wolf.Blind.Add(game.Server.Manager.Players.Single().ConnectionId);
        game.Server.Do(wolf.Identity.Rebuild);
        game.Run(0.2);
        Assert.That((copy.Diary[^1], copy.IsAlive(), wolf.Identity.SubscriberCount), Is.EqualTo(("OutOfSight", false, 0)));
        wolf.Blind.Clear();
        game.Server.Do(wolf.Identity.Rebuild);
        game.Run(0.2);
        Assert.That(game.Clients[0].Sees(wolf));
    }

    /// <summary>
    /// A disconnected player's objects are destroyed in spawn order, so its character can still release its boat.
    /// </summary>
    [Test]
    public void ALostPlayersCharacterLeavesItsBoatToTheOthers([Values] bool vanishes)
    {
        using var game = Start(clients: 2, scene: "Moor");
        long lost = game.Server.Manager.Players.First().ConnectionId;
        var sailor = game.Server.Spawn<Sailor>("Sailor", lost);
        var dog = game.Server.Spawn<Creature>("Wolf", lost);
        var boat = game.Server.Spawn<Boat>("Boat");
        var placed = game.Server.World.FindAll<Creature>()[0];
        sailor.Boat = boat;
        game.Server.Do(() =>
        {
            game.Server.Manager.Assets.SetOwner(boat.Identity, lost);
            game.Server.Manager.Assets.SetOwner(placed.Identity, lost);
        });
        game.Run(0.5);
        Assert.That(game.Clients[0].CopyOf(boat).IsOwnerClient);

        if (vanishes)
            game.Clients[0].Vanish();
        else
            game.Clients[0].Do(game.Clients[0].Manager.StopClient);
        game.Run(6);
        Assert.That((sailor.IsAlive(), dog.IsAlive(), boat.IsAlive(), placed.IsAlive()),
            Is.EqualTo((false, false, true, true)));
        Assert.That((boat.ConnectionId, placed.ConnectionId, game.Server.Manager.Players.Count), Is.EqualTo((-1, -1, 1)));
        Assert.That((game.Clients[1].Sees(sailor), game.Clients[1].Sees(dog), game.Clients[1].Sees(boat)),
            Is.EqualTo((false, false, true)));
    }

    [Test]
    public void AnObjectThatFailsToSerializeBlocksNoOther()
    {
        using var game = Start(clients: 1);
        game.ExpectsErrors = true;
        var broken = game.Server.Spawn<Creature>("Wolf", set: creature => creature.Worn.Add(null!));
        var sound = game.Server.Spawn<Creature>("Wolf");
        game.Run(0.2);
        sound.Health.Value = 6;
        game.Run(0.2);
        Assert.That((game.Clients[0].Sees(broken), game.Clients[0].CopyOf(sound).Health.Value), Is.EqualTo((false, 6)));
        Assert.That(game.TakeErrors(), Has.Count.EqualTo(1));
    }

    private static PeerGroup<NetGameManager> Start(int clients, bool isHost = false, string scene = "") =>
        new(clients, isHost, prepare: peer =>
        {
            peer.World.ReadContent(SCENES);
            peer.Manager.onlineScene = scene;
            foreach (string name in new[] { "Wolf", "Boat", "Sailor" })
                peer.Manager.Assets.Register(peer.World.Asset<NetBehaviour>(name).Identity);
        });
}

public class Boat : NetBehaviour;

public class Sailor : NetBehaviour
{
    public Boat? Boat { get; set; }

    protected override void OnDestroyed()
    {
        if (IsServer && Boat.IsAlive())
            World.FindAll<NetGameManager>()[0].Assets.SetOwner(Boat.Identity, -1);
    }
}
