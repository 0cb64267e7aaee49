using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Network.Grid;

/// <summary>Grid visibility on a 200 m map; Ann hosts, Bob and Cid are guests.</summary>
public class SightTests
{
    private const string STONE = """<template name="Stone"><GridVisibleChecker/></template>""";

    /// <summary>The stone is 50 m up; height counts only in the first check for a joining player.</summary>
    [Test]
    public void VisibilityFollowsTheDistance()
    {
        using var hamlet = Play();
        var (bob, cid) = (hamlet.Game.Clients[0], hamlet.Game.Clients[1]);
        var stone = hamlet.Host.Spawn<GridVisibleChecker>(
            "Stone", set: stone => stone.Transform.Position = new Vector3(-50, 50, 0));
        foreach (var (distance, isSeen) in new[] { (9, true), (11, false), (10, true), (60, false) })
        {
            hamlet.Host.Do(() => hamlet.Find("Bob").Teleport(new Vector3(distance - 50, 0, 0)));
            hamlet.Game.Run(1.5);
            Assert.That((bob.Sees(stone), cid.Sees(stone)), Is.EqualTo((isSeen, false)), $"{distance} m");
        }
    }

    [Test]
    public void OwnersAlwaysSeeWhatIsTheirs()
    {
        using var hamlet = Play();
        var bob = hamlet.Game.Clients[0];
        var stones = hamlet.Host.Do(() => new[] { new Vector3(-80, 0, 0), new Vector3(5000, 0, 0) }.Select(place =>
            hamlet.Host.Spawn<GridVisibleChecker>("Stone", hamlet.Find("Bob").ConnectionId, stone =>
                stone.Transform.Position = place)).ToArray());
        hamlet.Game.Run(2);
        Assert.That(stones.Select(bob.Sees), Is.All.True);
        hamlet.Host.Do(() => hamlet.Host.Manager.Assets.SetOwner(stones[0].Identity, -1));
        hamlet.Game.Run(1.5);
        Assert.That(stones.Select(bob.Sees), Is.EqualTo(new[] { false, true }));
    }

    [Test]
    public void NewcomersSeeWhatIsNearThem()
    {
        using var hamlet = Play(guests: 0);
        var near = hamlet.Host.Spawn<GridVisibleChecker>("Stone");
        var far = hamlet.Host.Spawn<GridVisibleChecker>(
            "Stone", set: stone => stone.Transform.Position = new Vector3(50, 0, 0));
        var bob = hamlet.Game.AddClient();
        hamlet.Game.Until(() => bob.Manager.Assets.Spawned.Count > 0, "Bob is in");
        Assert.That((bob.Sees(near), bob.Sees(far)), Is.EqualTo((true, false)));
    }

    /// <summary>The host has every object, but doesn't draw those out of its player's range.</summary>
    [Test]
    public void AHostIsShownWhatItSees()
    {
        using var hamlet = Play(guests: 0);
        var stones = new[] { 0, 50 }.Select(x =>
            hamlet.Host.Spawn<GridVisibleChecker>("Stone", set: stone => stone.Transform.Position = new Vector3(x, 0, 0)))
                .ToArray();
        Assert.That(stones.Select(stone => stone.SceneObject.IsForcedOff), Is.EqualTo(new[] { false, true }));
        hamlet.Host.Do(() => hamlet.Find("Ann").Teleport(new Vector3(50, 0, 0)));
        hamlet.Game.Run(1.5);
        Assert.That(stones.Select(stone => stone.SceneObject.IsForcedOff), Is.EqualTo(new[] { true, false }));
        stones[0].SceneObject.IsForcedOff = true;
        hamlet.Host.Do(() => hamlet.Find("Ann").Teleport(Vector3.Zero));
        hamlet.Game.Run(1.5);
        Assert.That(stones.Select(stone => stone.SceneObject.IsForcedOff), Is.All.True, "a buff hides the near one");
    }

    /// <summary>A door of the map stays the same object meanwhile.</summary>
    [Test]
    public void WhoeverComesBackSeesADoorAsItIsNow()
    {
        using var session = new Session(guests: 1, "Reedmoor", prepare: static peer =>
        {
            peer.World.ReadContent("""
                <content><scene name="Lane">
                  <object name="Ground" position="0 -1 0"><BoxCollider size="400 2 40"/></object>
                  <use template="LampPost" position="-190 0 -15"/><use template="LampPost" position="190 0 15"/>
                  <use template="PlankDoor" name="Door" position="-50 0 0"/>
                </scene></content>
                """);
            GameInstance.MapInfos["Reedmoor"].scene = new SceneReference { SceneName = "Lane" };
            peer.Manager.onlineScene = "Lane";
        });
        var bob = session.Seats[1];
        var door = session.Host.World.FindAll<DoorEntity>().Single();
        foreach (var (x, isOpen) in new[] { (-52, true), (150, false), (-52, false) })
        {
            bob.OnServer(player => player.Teleport(new Vector3(x, 0, 5)));
            session.Run(2);
            session.Host.Do(() => door.IsOpen = isOpen);
            session.Run(1);
        }
        var leaf = bob.World.FindAll<DoorEntity>().Single().SceneObject.Find("Model/Leaf")!;
        Assert.That(leaf.Transform.Forward.Z, Is.EqualTo(1).Within(0.01f));
    }

    [Test]
    public void AMapWithoutExtentHidesNothing()
    {
        using var hamlet = Play(extent: GridManager.EGenerateGridMode.Collider2D);
        var stone = hamlet.Host.Spawn<GridVisibleChecker>(
            "Stone", set: stone => stone.Transform.Position = new Vector3(90, 0, 0));
        hamlet.Game.Run(1.5);
        Assert.That(hamlet.Game.Clients.Select(client => client.Sees(stone)), Is.All.True);
    }

    [Test]
    public void EachMapHasItsOwnGrid()
    {
        using var hamlet = Play(guests: 1);
        hamlet.Host.Do(() =>
            hamlet.Host.Manager.WarpCharacter(hamlet.Find("Ann"), "Fen", new Vector3(30, 0, 0), false, Vector3.Zero));
        hamlet.WaitFor(players: 2);
        var stone = hamlet.Host.Spawn<GridVisibleChecker>(
            "Stone", set: stone => stone.Transform.Position = new Vector3(30, 0, 0));
        hamlet.Game.Run(1.5);
        Assert.That(hamlet.Game.Clients[0].Sees(stone));
        hamlet.Host.Do(() =>
        {
            Assert.That(GridManager.Grid!.Units,
                Is.EquivalentTo(new[] { "Ann", "Bob" }.Select(name => hamlet.Find(name).Identity)));
            Assert.That((GridManager.Grid.Dimensions.TopLeft, GridManager.Grid.Dimensions.Columns),
                Is.EqualTo((new Vector2(-100), 2)));
        });
    }

    private static Hamlet Play(
        int guests = 2, GridManager.EGenerateGridMode extent = GridManager.EGenerateGridMode.Collider3D) =>
        new(guests, STONE, prepare: peer =>
        {
            peer.Manager.SceneObject.GetOrAdd<GridManager>().generateGridMode = extent;
            peer.Manager.Assets.Register(peer.World.Asset<GridVisibleChecker>("Stone").Identity);
        });
}
