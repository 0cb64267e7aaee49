namespace Vantrel.Game.Tests.Control;

public class PoseTests
{
    /// <summary>Four shapes of the body and four places of its eyes, by how it moves.</summary>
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
        return FormattableString.Invariant($"{height:0.#}, eyes at {walker.SceneObject.Children[0].Transform.LocalPosition.Y:0.#}");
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
