using Vantrel.Game.Tests.Entities;

namespace Vantrel.Game.Tests.Presentation;

public class BodyPartTests
{
    /// <summary>The step timer runs silently in the air and restarts when the character stops.</summary>
    [Test]
    public void StepsKeepTime()
    {
        using var game = Moor.Start("""
            <template name="Walker">
              <Post/>
              <CharacterFootstepSoundComponent audioSource="#">
                <swimFootstepSettings stepDelay="0.1"/>
              </CharacterFootstepSoundComponent>
              <AudioSource/>
            </template>
            """, isHost: true);
        var walker = game.Server.Spawn<Post>("Walker");
        walker.MovementSecure = MovementSecure.ServerAuthoritative;
        var source = walker.SceneObject.Get<AudioSource>()!;
        int Count(MovementState state, double seconds)
        {
            int steps = 0;
            for (; seconds > 0.001; seconds -= 0.05)
            {
                float before = source.pitch;
                walker.SetMovement(state);
                game.Run(seconds: 0.05);
                // Every step has a pitch of its own.
                steps += source.pitch != before ? 1 : 0;
            }
            return steps;
        }
        const MovementState ON_FOOT = MovementState.Forward | MovementState.IsGrounded;
        Assert.That(Count(ON_FOOT, 1.1), Is.EqualTo(3));
        Assert.That(Count(MovementState.IsGrounded, 0.1), Is.Zero);
        Assert.That(Count(ON_FOOT, 0.3), Is.Zero);
        Assert.That(Count(MovementState.Forward, 0.7), Is.Zero);
        Assert.That(Count(ON_FOOT | MovementState.IsUnderWater, 1), Is.EqualTo(10).Within(1));
    }

    /// <summary>Pitch runs from 0 to 360 degrees; values above 180 look up.</summary>
    [TestCase(36, ExpectedResult = 30)]
    [TestCase(18, ExpectedResult = 18)]
    [TestCase(288, ExpectedResult = -30)]
    public float TheBodyBendsToWhereItAims(float pitch)
    {
        using var world = new World { HasGraphics = true };
        using var entry = world.Enter();
        world.ReadContent("""
            <content>
              <AnimationGraph name="Still"><layers><GraphLayer/></layers></AnimationGraph>
              <template name="Archer">
                <Duellist/><Puppet/><Animator graph="Still"/><CharacterPitchIK axis="X" maxAngle="30"/>
                <object name="UpperChest"/>
              </template>
            </content>
            """);
        new SceneObject("Game").Add<GameInstance>().DoNotLoadHomeScene = true;
        var archer = world.Instantiate(world.Asset<Duellist>("Archer"));
        (archer.CurrentHp, archer.Pitch) = (1, pitch);
        world.Frame(0.05);
        world.Frame(0.05);
        var ahead = Vector3.Transform(Vector3.UnitZ, archer.SceneObject.Find("UpperChest")!.Transform.LocalRotation);
        return MathF.Round(MathF.Asin(-ahead.Y) * 180 / MathF.PI);
    }

    /// <summary>The character turns and starts at once, its body within a moment.</summary>
    [Test]
    public void ABodyTurnsGraduallyAndLeansWhenAccelerating()
    {
        using var world = new World { HasGraphics = true };
        using var entry = world.Enter();
        world.ReadContent(
            """<content><template name="Runner"><Post/><object name="Body"><BodyInertia/></object></template></content>""");
        new SceneObject("Game").Add<GameInstance>().DoNotLoadHomeScene = true;
        var runner = world.Instantiate(world.Asset<Post>("Runner"));
        var body = runner.SceneObject.Find("Body")!.Transform;
        world.Frame(0.02);
        runner.Transform.Rotation = MathEx.Euler(0, 90, 0);
        Assert.That(Run(1), Is.InRange(10, 60));
        Run(4);
        Assert.That(body.Up.X, Is.InRange(0.1f, 0.2f), "leans");
        Assert.That(Run(100), Is.EqualTo(90).Within(0.1f));
        Assert.That(body.Up.X, Is.EqualTo(0).Within(0.001f), "and comes up again");

        float Run(int frames)
        {
            for (; frames > 0; frames--)
            {
                runner.Transform.Position += Vector3.UnitX * 0.1f;
                world.Frame(0.02);
            }
            return body.EulerAngles.Y;
        }
    }
}
