using Vantrel.Game.Tests.Entities;
using Vantrel.Game.Tests.UI;

namespace Vantrel.Game.Tests.Control;

public class PoseTests
{
    /// <summary>Four collider shapes and four eye positions, chosen by the movement state.</summary>
    [TestCase(ExtraMovementState.IsCrouching, 0, ExpectedResult = "1.2, eyes at 1")]
    [TestCase(ExtraMovementState.IsCrawling, 0, ExpectedResult = "0.8, eyes at 0.5")]
    [TestCase(ExtraMovementState.IsSprinting, 0, ExpectedResult = "1.8, eyes at 1.6")]
    [TestCase(ExtraMovementState.None, 20, ExpectedResult = "1, eyes at 0.7", Description = "in the lake")]
    public string TheBodyTakesTheShapeOfItsPose(ExtraMovementState state, float x)
    {
        using var game = Course.Start();
        var walker = Course.Spawn(game, "Poser", new Vector3(x, 0, 0));
        game.Server.Do(() => walker.SetExtraMovement(state));
        game.Run(1);
        float height = walker.SceneObject.Get<CapsuleController>()!.height;
        Assert.That(
            walker.SceneObject.Get<CapsuleCollider>()!.height, Is.EqualTo(x > 0 ? 1.8f : height), "where shots hit it");
        return FormattableString.Invariant(
            $"{height:0.#}, eyes at {walker.SceneObject.Children[0].Transform.LocalPosition.Y:0.#}");
    }

    /// <summary>They aim at the chest; of a swimmer, at what is above the water.</summary>
    [TestCase(-36, -1.5f, 34, 1.4f)]
    [TestCase(0, 0, 11, 1.5f, Description = "from a bank")]
    public void AMonstersShotIsNoneToTheHead(float x, float y, float z, float height)
    {
        using var session = new Session(map: "Reedmoor");
        session.Host.MoveTo(new Vector3(x, y, z));
        session.Run(1);
        var player = session.Host.Player;
        var foe = session.Peers.Server.Spawn<MonsterCharacterEntity>("GutterlingSpitter", set: copy =>
            (copy.Transform.Position, copy.Transform.EulerAngles) =
                (player.Transform.Position + new Vector3(0, height, 4), new Vector3(0, 180, 0)));
        float received = 0, plain = 0;
        player.onReceiveDamage += (_, _, amounts, _, _, _) => received += amounts.Values.Sum(static amount => amount.max);
        session.Host.Do(() =>
        {
            foe.SceneObject.Get<MonsterActivityComponent>()!.Enabled = foe.Movement!.Enabled = false;
            bool isLeftHand = false;
            plain = foe.GetWeaponDamage(ref isLeftHand).Amount.max;
            foe.SetTargetEntity(player);
            foe.ServerAttack(false);
        });
        session.Run(2);
        Assert.That(received, Is.EqualTo(plain));
    }

    [TestCase("", MovementState.Forward, ExpectedResult = true)]
    [TestCase("canBackwardSprint='true'", MovementState.Left, ExpectedResult = false)]
    [TestCase("canSideSprint='true'", MovementState.Left, ExpectedResult = true)]
    [TestCase("canSideSprint='true'", MovementState.Backward, ExpectedResult = false)]
    [TestCase("canBackwardSprint='true'", MovementState.Backward, ExpectedResult = true)]
    public bool TheTemplateSaysWhichWaysItMaySprint(string settings, MovementState way)
    {
        using var arena = new Arena(clients: 0,
            $"<use template='Duellist' name='Runner'><Duellist {settings}/><RigidBodyEntityMovement/></use>",
            scene: "<object name='Ground' position='0 -1 0'><BoxCollider size='60 2 60'/></object>");
        var runner = arena.Game.Server.Spawn<Duellist>("Runner", set: runner =>
        {
            runner.Begin("Warden", "Blade");
            runner.MovementSecure = MovementSecure.ServerAuthoritative;
        });
        for (int frame = 0; frame < 10; frame++)
        {
            arena.Game.Server.Do(() =>
            {
                runner.KeyMovement(Vector3.UnitX, way);
                runner.SetExtraMovement(ExtraMovementState.IsSprinting);
            });
            arena.Game.Run(0.05);
        }
        return runner.ExtraMovementState == ExtraMovementState.IsSprinting;
    }

    [Test]
    public void FourLeggedBodiesTiltWithTheGround()
    {
        using var game = Course.Start();
        var body = game.Server.Do(() =>
        {
            var hare = new SceneObject("Hare") { Transform = { Position = new Vector3(0, 1, 12) } };
            var aligned = hare.Add<CharacterAlignOnGround>();
            Assert.That(aligned.IsEnabled, Is.False, "a server without graphics doesn't tilt");
            aligned.IsEnabled = true;
            aligned.rootBoneTransform = new SceneObject("Hips", hare).Transform;
            return aligned;
        });
        game.Run(1);
        Assert.That(MathEx.Angle(body.rootBoneTransform!.Up, Vector3.UnitY), Is.EqualTo(30).Within(1));
        game.Server.Do(() => body.Transform.Position = new Vector3(0, 0, -12));
        game.Run(1);
        Assert.That(MathEx.Angle(body.rootBoneTransform.Up, Vector3.UnitY), Is.LessThan(1));
    }
}
