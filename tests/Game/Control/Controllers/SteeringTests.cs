namespace Vantrel.Game.Tests.Control;

public class SteeringTests
{
    /// <summary>The frame of the key press is the first one that moves.</summary>
    [Test]
    public void AKeyMovesTheCharacterAtOnce()
    {
        using var game = new Steered();
        game.Network.Delay = 0.1;
        var before = game.Own.Transform.Position;
        game.World.Input.Next.WentDown.Add(KeyCode.W);
        game.Run(1 / 60.0);
        Assert.That(game.Own.Transform.Position.Z - before.Z, Is.EqualTo(4 / 60f).Within(0.001f));
    }

    /// <summary>The key stays down; movement messages in flight from the old position must not undo the teleport.</summary>
    [Test]
    public void NobodySnapsBackAfterATeleport([Values] MovementSecure secure)
    {
        using var game = new Steered(secure);
        (game.Network.Delay, game.Network.Jitter, game.Network.Loss) = (0.06, 0.04, 0.1);
        game.World.Input.Next.WentDown.Add(KeyCode.S);
        game.Run(0.5);
        game.OnServer(() => game.Server.Teleport(new Vector3(30, 0, 30)));
        bool isThere = false;
        for (int frame = 0; frame < 120; frame++)
        {
            game.Run(1 / 60.0);
            Assert.That(game.Server.Transform.Position.X, Is.GreaterThan(29), "the server's");
            isThere |= game.Own.Transform.Position.X > 29;
            Assert.That(game.Own.Transform.Position.X > 29, Is.EqualTo(isThere), "the player's");
        }
        Assert.That(game.Own.Transform.Position.Z, Is.InRange(20, 26), "walks on from there");
    }

    /// <summary>The key is still down, and the last movement message may be lost.</summary>
    [Test]
    public void TheCharacterStopsWhenThePlayerStartsTyping([Values] MovementSecure secure)
    {
        using var game = new Steered(secure);
        (game.Network.Delay, game.Network.Jitter, game.Network.Loss) = (0.06, 0.04, 0.2);
        game.World.Input.Next.WentDown.Add(KeyCode.S);
        game.Run(1);
        game.Client.Do(() =>
        {
            var screen = new SceneObject("Chat");
            screen.Add<Canvas>();
            new SceneObject("Line", screen).Add<InputField>().BeginEdit();
        });
        game.Run(0.6);
        var (own, server) = (game.Own.Transform.Position, game.Server.Transform.Position);
        Assert.That(own.Z, Is.LessThan(-2), "it was on its way");
        game.Run(1);
        Assert.That((game.Own.Transform.Position, game.Server.Transform.Position), Is.EqualTo((own, server)));
    }

    [Test]
    public void AJumpIsAsHighAtAnyFrameRate([Values(30, 240)] int framesASecond, [Values] MovementSecure secure)
    {
        using var game = new Steered(secure, framesASecond);
        (game.Network.Delay, game.Network.Jitter, game.Network.Loss) = (0.03, 0.02, 0.1);
        for (int jump = 0; jump < 3; jump++)
        {
            game.Hand.Tap(KeyCode.Space);
            float highest = 0;
            for (int frame = 0; frame < framesASecond * 2; frame++)
            {
                game.Run(1.0 / framesASecond);
                highest = MathF.Max(highest, game.Own.Transform.Position.Y);
            }
            Assert.That(highest, Is.EqualTo(2).Within(0.15));
            Assert.That(game.Own.Transform.Position.Y, Is.EqualTo(0).Within(0.01));
        }
    }
}
