using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Network;

/// <summary>Collision and placement on the real maps.</summary>
public class PlaceTests
{
    private const float MOOR_WATER = -0.8f;

    [Test]
    public void ThePuntGroundsOnEveryBankAndComesFreeAgain()
    {
        using var game = new Session(map: "Reedmoor");
        var punt = Board(game, "Punt", from: new Vector3(-30, -0.3f, 26.4f));
        var berth = punt.Transform.Position;
        foreach (var way in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitZ])
        {
            Steer(game, way, seconds: 8);
            Assert.That(punt.Transform.Position.Y, Is.LessThan(MOOR_WATER - 0.4f), $"afloat at {punt.Transform.Position}");
        }
        Assert.That(Vector3.Distance(punt.Transform.Position, berth), Is.GreaterThan(15));
    }

    [TestCase(0, -3, Description = "under the ground")]
    [TestCase(0, 9, Description = "above it")]
    [TestCase(-151, 4, Description = "beyond the border")]
    public void ACharacterSavedWhereNobodyStandsArrivesOnTheGroundUnhurt(float side, float height)
    {
        using var game = new Session(guests: 1, map: "Reedmoor",
            prepare: peer => peer.Manager.SelectedCharacter!.CurrentPosition += new Vector3(side, height, 0));
        game.Run(1.5);
        foreach (var seat in game.Seats)
        {
            Assert.That(seat.Player.Transform.Position.Y, Is.EqualTo(0).Within(0.5f));
            Assert.That(seat.Player.Transform.Position.X, Is.EqualTo(0).Within(3));
            Assert.That(seat.Do(() => seat.Player.CurrentHp == seat.Player.MaxHp));
        }
    }

    [Test]
    public void TheCartStopsAtAWallWithItsRam()
    {
        using var game = new Session(map: "Reedmoor");
        var cart = Board(game, "Cart", from: new Vector3(3.9f, 0.1f, -2));
        game.Host.Do(() =>
        {
            cart.Teleport(new Vector3(0, 0, 6));
            new SceneObject("Wall") { Transform = { Position = new Vector3(0, 0, 12.25f) } }.Add<BoxCollider>().size =
                new Vector3(20, 2, 0.5f);
        });
        Steer(game, Vector3.UnitZ, seconds: 3);
        Assert.That(12 - cart.Transform.Position.Z, Is.InRange(1.6f, 2));
    }

    [Test]
    public void WalkingIntoABridgePostSlidesOntoTheBridge([Values(-1.9f, 1.9f)] float x)
    {
        using var game = new Session();
        game.Host.OnServer(player => player.Teleport(new Vector3(x, 0, -22.2f)));
        Steer(game, -Vector3.UnitZ, seconds: 2.6);
        Assert.That(game.Host.Player.Transform.Position.Z, Is.LessThan(-32));
    }

    [TestCase("Reedmoor", "Lake", Description = "an arm of a signpost")]
    [TestCase("Candlewharf", "Building plot")]
    [TestCase("GreywickKeep", "Only guilds can harm the keep")]
    public void ASignFadesWithItsLetteringWhileItHidesTheFigure(string map, string words)
    {
        using var game = new Session(map: map);
        var lettering = game.Host.World.FindAll<Text>().First(text => text.text.StartsWith(words)).Transform;
        Assert.That(OpacitySeenFrom(-4), Is.EqualTo(1), "read from before it");
        Assert.That(OpacitySeenFrom(4), Is.LessThan(0.5f), "the figure stands behind it");

        float OpacitySeenFrom(float ahead)
        {
            var ground = (lettering.Position + lettering.Forward * ahead) with { Y = 0.1f };
            game.Host.OnServer(player => player.Teleport(ground));
            game.Host.Do(() => BasePlayerCharacterController.Singleton!.CacheGameplayCameraControls!.yRotation =
                lettering.EulerAngles.Y);
            game.Run(0.6);
            float opacity = 1;
            for (var part = lettering.SceneObject; part != null; part = part.Parent)
                opacity = MathF.Min(opacity, part.Opacity);
            return opacity;
        }
    }

    [Test]
    public void GuardsStayBehindTheGateUntilItFalls()
    {
        using var game = new Session(map: "GreywickKeep");
        var castle = game.Host.Do(() =>
            game.Host.World.FindAll<GuildWarMonsterCharacterEntity>().ToLookup(part => part.Title));
        var (gate, guards) = (castle["Keep Gate"].Single(), castle["Keep Guard"].ToArray());
        var player = game.Host.Player;
        game.Host.OnServer(_ =>
        {
            player.Teleport(gate.Transform.Position - Vector3.UnitZ);
            for (int i = 0; i < guards.Length; i++)
            {
                guards[i].Teleport(gate.Transform.Position + new Vector3(i - 2.5f, 0, 7));
                guards[i].SetAttackTarget(player);
            }
        });
        for (int step = 0; step < 60; step++)
        {
            game.Run(0.2);
            Assert.That(guards.Min(guard => guard.Transform.Position.Z), Is.GreaterThan(gate.Transform.Position.Z));
            Assert.That(IsHurt(), Is.False);
        }

        game.Host.OnServer(_ =>
        {
            gate.CurrentHp = 0;
            gate.DestroyAndRespawn();
        });
        game.Peers.Until(IsHurt, "the guards come out");

        bool IsHurt() => game.Host.Do(() => player.CurrentHp < player.MaxHp);
    }

    private static VehicleEntity Board(Session game, string type, Vector3 from)
    {
        var vehicle = game.Host.Do(() =>
            game.Host.World.FindAll<VehicleEntity>().Single(found => found.VehicleType?.Id == type));
        game.Host.OnServer(player => player.Teleport(from));
        game.Host.Tap(KeyCode.E);
        Assert.That(game.Host.Do(() => vehicle.GetPassenger(0)), Is.SameAs(game.Host.Player));
        return vehicle;
    }

    private static void Steer(Session game, Vector3 way, double seconds)
    {
        game.Host.Do(static () => BasePlayerCharacterController.Singleton!.IsEnabled = false);
        for (int frame = 0; frame < seconds / Seat.FRAME; frame++)
        {
            game.Host.Do(() =>
            {
                game.Host.Player.SetLookRotation(MathEx.LookRotation(way));
                game.Host.Player.KeyMovement(way, MovementState.Forward);
            });
            game.Run(Seat.FRAME);
        }
    }
}
