namespace Vantrel.Game.Tests.Presentation;

public class SpriteModelTests : GameTest
{
    private readonly List<Sprite> frames = [.. Enumerable.Range(0, 3).Select(_ => new Sprite { Texture = null! })];

    protected override bool HasGraphics => true;

    /// <summary>Frames are timed by real time.</summary>
    [TestCase(true, -1, ExpectedResult = "0 1 2 0 1")]
    [TestCase(false, -1, ExpectedResult = "0 1 2 2 2")]
    [TestCase(true, 2, ExpectedResult = "0 1 1 2 0", Description = "stopped for the third step")]
    public string AClipStepsThroughItsFrames(bool loop, int stoppedAt)
    {
        var model = MakeModel();
        var clip = new AnimationClip2D { frames = frames, length = 0.6f, loop = loop, flipX = true };
        World.TimeScale = 0.1f;
        string shown = string.Join(' ', Enumerable.Range(0, 5).Select(step =>
        {
            model.Play(clip);
            if (step == stoppedAt)
                model.Stop();
            World.Frame(0.21);
            if (step == stoppedAt)
                model.Resume();
            return frames.IndexOf(model.spriteRenderer!.sprite!);
        }));
        Assert.That(model.spriteRenderer!.flipX, Is.True);
        return shown;
    }

    [Test]
    public void ACastHoldsTheModelAndItMovesOnShortlyAfter()
    {
        var model = MakeModel();
        model.idleAnimation2D = new() { up = Still(0) };
        model.moveAnimation2D = new() { up = Still(1) };
        model.defaultSkillActivateAnimation2D = new() { up = Still(2) };
        Assert.That(Walk(0.2), Is.EqualTo(1));
        model.PlaySkillCastClip(0, 1);
        Assert.That((Walk(0.9), Walk(0.3), Walk(0.4)), Is.EqualTo((2, 0, 1)));
        model.PlaySkillCastClip(0, 1);
        Walk(0.3);
        model.StopSkillCastAnimation();
        Assert.That((Walk(0.5), Walk(0.3)), Is.EqualTo((1, 1)), "the end of an interrupted cast doesn't show");

        int Walk(double seconds)
        {
            for (; seconds > 0.001; seconds -= 0.05)
            {
                model.SetMovementState(MovementState.Forward, ExtraMovementState.None, Vector2.One);
                World.Frame(0.05);
            }
            return frames.IndexOf(model.spriteRenderer!.sprite!);
        }
    }

    /// <summary>A weapon's entry replaces the defaults even where it has no record.</summary>
    [TestCase(AnimActionType.AttackRightHand, ExpectedResult = 1)]
    [TestCase(AnimActionType.AttackLeftHand, ExpectedResult = -1)]
    [TestCase(AnimActionType.ReloadLeftHand, ExpectedResult = 2)]
    public int AWeaponBringsItsOwnActions(AnimActionType action)
    {
        var (model, bow) = (MakeModel(), new WeaponType { Name = "Bow" });
        model.defaultAttackAnimation2D = new() { down = Still(0) };
        model.weaponAnimations2D =
        [
            new()
            {
                weaponType = bow,
                rightHandAttackAnimation = new() { down = Still(1) },
                leftHandReloadAnimation = new() { down = Still(2) },
            },
        ];
        model.PlayActionAnimation(action, bow.DataId, 0, 1);
        World.Frame(0.05);
        World.Frame(0.05);
        return frames.IndexOf(model.spriteRenderer!.sprite!);
    }

    /// <summary>The second begins before the first has ended.</summary>
    [Test]
    public void EachOfTwoBlowsShowsFromItsStart()
    {
        var model = MakeModel();
        model.idleAnimation2D = new() { down = Still(2) };
        model.defaultAttackAnimation2D = new() { down = new AnimationClip2D { frames = frames[..2] } };
        string shown = "";
        for (int frame = 0; frame < 12; frame++)
        {
            if (frame % 6 == 0)
                model.PlayActionAnimation(AnimActionType.AttackRightHand, 0, 0, 1);
            World.Frame(0.05);
            shown += frames.IndexOf(model.spriteRenderer!.sprite!);
        }
        Assert.That(shown, Is.EqualTo("000001000001"));
    }

    [Test]
    public void ModelsTakeTurnsAtTheSameRenderer()
    {
        var (walker, rider) = (MakeModel(), MakeModel());
        rider.spriteRenderer = walker.spriteRenderer;
        walker.idleAnimation2D = new() { down = new AnimationClip2D { frames = frames[..2] } };
        rider.idleAnimation2D = new() { down = Still(2) };
        string shown = "";
        foreach (var (model, previous) in new[] { (walker, null), (rider, walker), (walker, rider) })
        {
            model.SwitchModel(previous);
            for (int frame = 0; frame < 3; frame++)
            {
                World.Frame(0.21);
                shown += frames.IndexOf(model.spriteRenderer!.sprite!);
            }
        }
        Assert.That(shown, Is.EqualTo("010222010"));
    }

    [Test]
    public void ARiderIsSeenWhoSharesTheGraphOfTheBody()
    {
        World.ReadContent("""
            <content><template name="Body">
              <SpriteRenderer/><Animator/><AnimatorCharacterModel2D animator="#"/>
              <object name="Rider"><AnimatorCharacterModel2D animator="#"/></object>
            </template></content>
            """);
        var models = World.Instantiate(World.Asset<SceneObject>("Body")).GetAllInChildren<BaseCharacterModel2D>();
        models[1].SwitchModel(models[0]);
        Assert.That(models[0].SceneObject.Get<SpriteRenderer>()!.IsEnabled);
    }

    /// <summary>With the game's own graph. The sprite tells which set shows: idle, move or dead.</summary>
    [TestCase(MovementState.None, false, ExpectedResult = 0)]
    [TestCase(MovementState.Forward, false, ExpectedResult = 1)]
    [TestCase(MovementState.Forward, true, ExpectedResult = 2)]
    public int AGraphShowsTheModelsClipForItsStateAndSide(MovementState state, bool isDead)
    {
        string graph = File.ReadAllText(Path.Combine(GameContent.Folder, "animation/painted.xml"));
        World.ReadContent(graph.Replace("<content>", """
            <content><Clip name="__MoveLeft"/><Clip name="__MoveRight"/><Clip name="__SprintLeft"/>
            <Clip name="__SprintRight"/>
            <template name="Body">
              <SpriteRenderer/><Animator/><AnimatorCharacterModel2D animator="#" animatorController="Painted"/>
            </template>
            """));
        var model = World.Instantiate(World.Asset<AnimatorCharacterModel2D>("Body"));
        model.idleAnimation2D = new() { left = Still(0) };
        model.moveAnimation2D = new() { left = Still(1) };
        model.deadAnimation2D = new() { left = Still(2) };
        model.SetDefaultAnimations();
        model.SetIsDead(isDead);
        for (int frame = 0; frame < 4; frame++)
        {
            model.SetMovementState(state, ExtraMovementState.None, -Vector2.UnitX);
            World.Frame(0.05);
        }
        return frames.IndexOf(model.SceneObject.Get<SpriteRenderer>()!.sprite!);
    }

    private static CharacterModel2D MakeModel()
    {
        var model = new SceneObject("Body").Add<CharacterModel2D>();
        model.spriteRenderer = model.SceneObject.Add<SpriteRenderer>();
        return model;
    }

    private AnimationClip2D Still(int frame) => new() { frames = [frames[frame]] };
}
