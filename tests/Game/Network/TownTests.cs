namespace Vantrel.Game.Tests.Network;

/// <summary>A walk through the town as players take it: by clicks, between stalls and people.</summary>
public class TownTests : GameTest
{
    private static readonly (string Name, Vector3 Place)[] Way =
    [
        ("steward", new(7.4f, 0, 7)), ("widow", new(-4.4f, 0, -4)), ("chandler", new(-7.2f, 0, 2.2f)),
        ("weaver", new(-12.6f, 0, -12)), ("smith", new(-5.8f, 0, -20.2f)), ("banker", new(10.8f, 0, -10)),
        ("joiner's bench", new(8.4f, 0, 3.6f)), ("inn", new(-14.4f, 0, 12.4f)),
        ("bees", new(-45, 0, 4)), ("chapel", new(1, 3.5f, 38)), ("quay", new(43, 0, 6)), ("end of the jetty", new(67, 0, 0)),
        ("ferry", new(52, 0, -14)), ("gate to the keep", new(43.4f, 0, -24)), ("old quay", new(44, 4, 44)),
        ("ledge at 8", new(28.5f, 8, 61.5f)), ("ledge at 25", new(53, 25, 69.5f)), ("old light", new(57, 25, 79)),
        ("lit arch", new(0, 0, -46)), ("plot", new(-14, 0, -47)), ("market", new(0, 0, -9)),
    ];

    [Test]
    public void EveryLandmarkIsReachable()
    {
        Game.SceneObject.SetActive(false);
        World.DestroyNow(Game.SceneObject);
        World.LoadContent(World.FindContentFolder());
        new GameStarter { StartType = GameStartType.SinglePlayer, MapName = "Candlewharf" }.Begin("Start");
        BasePlayerCharacterEntity? walker = null;
        for (int i = 0; i < 300 && walker == null; i++)
        {
            World.Frame(1 / 30.0);
            walker = BasePlayerCharacterController.OwningCharacter;
        }
        var missed = new List<string>();
        foreach (var (name, place) in Way)
        {
            float Left() => Vector3.Distance(walker!.Transform.Position, place);
            walker!.PointClickMovement(place);
            for (int i = 0; i < 30 * 90 && Left() > 1.2f; i++)
                World.Frame(1 / 30.0);
            if (Left() > 1.2f)
            {
                missed.Add($"{name}: stuck at {walker.Transform.Position}");
                walker.Teleport(place);
                World.Frame(1 / 30.0);
            }
        }
        Assert.That(missed, Is.Empty);

        // And nobody walks off the map.
        BasePlayerCharacterController.Singleton!.IsEnabled = false;
        walker!.Teleport(new Vector3(-83, 14, 0));
        for (int i = 0; i < 30 * 6; i++)
        {
            walker.KeyMovement(-Vector3.UnitX, MovementState.Forward);
            World.Frame(1 / 30.0);
        }
        Assert.That(walker.Transform.Position.X, Is.InRange(-87, -84));
    }
}
