namespace Vantrel.Game.Tests.Presentation;

/// <summary>The content's humanoid model, animated as on a client.</summary>
public class FigureTests
{
    private World world = null!;
    private World.Entry entry;
    private BaseCharacterModel figure = null!;

    [OneTimeSetUp]
    public void EnterTheGame()
    {
        world = new World { HasGraphics = true };
        entry = world.Enter();
        world.LoadContent(World.FindContentFolder());
        world.Instantiate(world.Asset<GameInstance>("Game")).DoNotLoadHomeScene = true;
    }

    [OneTimeTearDown]
    public void Leave()
    {
        entry.Dispose();
        world.Dispose();
    }

    [SetUp]
    public void MakeFigure() => figure = world.Instantiate(world.Asset<BaseCharacterModel>("PersonBody"));

    [TearDown]
    public void DropFigure() => world.DestroyNow(figure.SceneObject);

    /// <summary>A watch coat has a lantern on its back.</summary>
    [Test]
    public void AHiddenFigureGivesNoLight([Values("PersonBody", "HillDuellistBody", "ReedDancerBody")] string body)
    {
        var wearer = world.Instantiate(world.Asset<BaseCharacterModel>(body));
        Find(wearer.SceneObject, "Lantern")!.SetActive(true);
        Assert.That(world.Rendering.Lights, Has.Count.EqualTo(1));
        wearer.SetVisibleState(EVisibleState.Invisible);
        Assert.That(world.Rendering.Lights, Is.Empty);
        world.DestroyNow(wearer.SceneObject);
    }

    /// <summary>A planted foot may slide by 5 % of the speed, which isn't noticeable.</summary>
    [TestCase(MovementState.Forward, ExtraMovementState.None, 0, 4.6f)]
    [TestCase(MovementState.Backward, ExtraMovementState.None, 0, -3.45f)]
    [TestCase(MovementState.Right, ExtraMovementState.None, 4.6f, 0)]
    [TestCase(MovementState.Forward | MovementState.Left, ExtraMovementState.None, -3.25f, 3.25f)]
    [TestCase(MovementState.Forward, ExtraMovementState.IsSprinting, 0, 6.9f)]
    [TestCase(MovementState.Forward, ExtraMovementState.IsWalking, 0, 2.3f)]
    [TestCase(MovementState.Forward, ExtraMovementState.IsCrouching, 0, 1.61f)]
    public void FeetStayWhereTheyStep(MovementState state, ExtraMovementState extra, float x, float z)
    {
        const float FRAME = 1f / 60;
        Transform[] feet = [Bone("LeftFoot"), Bone("RightFoot")];
        float slip = 0, onGround = 0;
        for (int i = 0; i < 180; i++)
        {
            Vector3[] before = [feet[0].Position, feet[1].Position];
            figure.SetMovementState(state | MovementState.IsGrounded, extra, Vector2.Zero);
            figure.Transform.Position += new Vector3(x, 0, z) * FRAME;
            world.Frame(FRAME);
            int low = feet[0].Position.Y < feet[1].Position.Y ? 0 : 1;
            // Skips the first second, while the gait blends in, and frames with both feet in the air.
            if (i < 60 || MathF.Max(feet[low].Position.Y, before[low].Y) > 0.11f)
                continue;
            slip += ((feet[low].Position - before[low]) with { Y = 0 }).Length();
            onGround += FRAME;
        }
        Assert.That(onGround, Is.GreaterThan(0.2));
        Assert.That(slip / onGround, Is.LessThan(0.05 * new Vector2(x, z).Length()));
    }

    /// <summary>The model says when a blow hits. Without these animations a seat would be the best place to fight.</summary>
    [TestCase("HillWayfarerBody")]
    [TestCase("HillDuellistBody")]
    [TestCase("ReedDancerBody")]
    public void NobodyActsQuickerInASeat(string body)
    {
        var onFoot = world.Instantiate(world.Asset<BaseCharacterModel>(body));
        var inSeat = onFoot.SceneObject.Find("Rider")!.Get<BaseCharacterModel>()!;
        foreach (var weaponType in world.Assets<WeaponType>())
        {
            onFoot.GetRightHandAttackAnimation(weaponType.DataId, 0, out var blow);
            inSeat.GetRightHandAttackAnimation(weaponType.DataId, 0, out var seatedBlow);
            onFoot.GetRightHandReloadAnimation(weaponType.DataId, out var reload);
            inSeat.GetRightHandReloadAnimation(weaponType.DataId, out var seatedReload);
            Assert.That(
                (seatedBlow.TotalDuration, seatedReload.TotalDuration),
                Is.EqualTo((blow.TotalDuration, reload.TotalDuration)), weaponType.Name);
        }
        foreach (var skill in world.Assets<BaseSkill>())
        {
            onFoot.GetSkillActivateAnimation(skill, out var action);
            inSeat.GetSkillActivateAnimation(skill, out var seatedAction);
            Assert.That(seatedAction.TotalDuration, Is.EqualTo(action.TotalDuration), skill.Name);
        }
    }

    /// <summary>Whatever she holds, or a rower would row on in a boat at rest.</summary>
    [TestCase("Rower")]
    [TestCase("Rider")]
    public void ASeatedDancerHardlyMovesAtRest(string seat)
    {
        var dancer = world.Instantiate(world.Asset<AnimationCharacterModel>("ReedDancerBody"));
        foreach (var weaponType in world.Assets<WeaponType>())
        {
            dancer.SceneObject.Find(seat)!.Get<AnimationCharacterModel>()!.SetClipBasedOnWeaponType(weaponType);
            var clips = dancer.legacyAnimation!;
            Assert.That((clips.GetSpeed("__Idle"), clips.GetSpeed("__SwimIdle")), Is.EqualTo((0.1f, 0.1f)), weaponType.Name);
        }
    }

    private Transform Bone(string name) => Find(figure.SceneObject, name)!.Transform;

    private static SceneObject? Find(SceneObject from, string name) =>
        from.Name == name ? from : from.Children.Select(child => Find(child, name)).FirstOrDefault(found => found != null);
}
