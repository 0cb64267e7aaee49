namespace Vantrel.Game.Tests.Presentation;

/// <summary>How each kind of character model answers the same calls. Clips advance only with graphics.</summary>
public class CharacterModelTests
{
    private static readonly string[] Names = ["Stand", "Run", "Jump", "Hurt", "Die", "Strike", "Sing", "March", "Slash"];
    private static readonly Dictionary<string, Clip> Clips =
        Names.ToDictionary(name => name, name => new Clip { Name = name, Length = 1 });

    private readonly WeaponType blade = new() { Name = "Blade" };
    private readonly WeaponType stick = new() { Name = "Stick" };
    private readonly BaseSkill song = new Skill { Name = "Song" };
    private readonly DefaultAnimations defaults = new()
    {
        idleClip = Clips["Stand"],
        moveClip = Clips["Run"],
        jumpClip = Clips["Jump"],
        hurtClip = Clips["Hurt"],
        deadClip = Clips["Die"],
        moveAnimSpeedRate = 1.5f,
        jumpAnimSpeedRate = 2,
        rightHandAttackAnimations = [new() { clip = Clips["Strike"], triggerDurationRate = 0.5f }],
        skillActivateAnimation = new ActionAnimation { clip = Clips["Sing"], extraDuration = 1 },
    };

    private World world = null!;
    private World.Entry entry;

    [SetUp]
    public void StartWorld()
    {
        world = new World { HasGraphics = true };
        entry = world.Enter();
        new SceneObject("Game").Add<GameInstance>().DoNotLoadHomeScene = true;
    }

    [TearDown]
    public void EndWorld()
    {
        entry.Dispose();
        world.Dispose();
    }

    /// <summary>Returns MoveSpeed, SideMoveSpeed, MoveSpeedMultiplier and MoveType.</summary>
    [TestCase(MovementState.Forward, ExtraMovementState.IsSprinting, 1, ExpectedResult = "2 0 x1 0")]
    [TestCase(MovementState.Backward | MovementState.Left, ExtraMovementState.IsWalking, 1,
        ExpectedResult = "-0.5 -0.5 x1 0")]
    [TestCase(MovementState.Forward | MovementState.Backward, ExtraMovementState.None, 0.5f, ExpectedResult = "1 0 x0.75 0")]
    [TestCase(MovementState.None, ExtraMovementState.IsCrouching, 1, ExpectedResult = "0 0 x1 1")]
    [TestCase(MovementState.Forward, (ExtraMovementState)5, 1,
        ExpectedResult = "1 0 x1.5 0", Description = "two extra states at once count as none")]
    [TestCase(MovementState.Forward, ExtraMovementState.None, 0,
        ExpectedResult = "0 0 x1 0", Description = "too slow to move")]
    public string MovementSetsTheGraphsParameters(MovementState state, ExtraMovementState extra, float speed)
    {
        var figure = MakeWithGraph();
        figure.SetMoveAnimationSpeedMultiplier(speed);
        figure.SetMovementState(state | MovementState.IsGrounded, extra, default);
        float[] told = [.. ((string[])["MoveSpeed", "SideMoveSpeed", "MoveSpeedMultiplier", "MoveType"])
            .Select(name => figure.animator!.GetFloat(Animator.Hash(name)))];
        return FormattableString.Invariant($"{told[0]} {told[1]} x{told[2]} {told[3]}");
    }

    /// <summary>A weapon's own list counts even when it is empty, a skill's own animation only when it has a clip.</summary>
    [Test]
    public void WeaponsAndSkillsOverrideTheDefaultAnimations()
    {
        var figure = MakeWithGraph();
        var slash = new ActionAnimation { clip = Clips["Slash"], multiHitTriggerDurationRates = [0.25f, 0.75f] };
        figure.weaponAnimations =
        [
            new() { weaponType = blade },
            new() { weaponType = blade, moveClip = Clips["March"], rightHandAttackAnimations = [new(), slash] },
            new() { weaponType = stick, rightHandAttackAnimations = [] },
        ];
        figure.skillAnimations =
            [new() { skill = song, activateAnimationType = SkillActivateAnimationType.UseAttackAnimation }];
        Assert.Multiple(() =>
        {
            Assert.That(figure.GetRightHandAttackAnimation(blade.DataId, 1, out var timing), Is.True);
            Assert.That(timing.TriggerDurations, Is.EqualTo(new[] { 0.25f, 0.75f }));
            Assert.That(figure.GetRightHandAttackAnimation(blade.DataId, 2, out _), Is.False);
            Assert.That(figure.GetRandomRightHandAttackAnimation(stick.DataId, out int index, out timing), Is.False);
            Assert.That((index, timing), Is.EqualTo((0, ActionTiming.Immediate)));
            Assert.That(figure.GetRightHandAttackAnimation(0, 0, out timing), Is.True, "bare hands");
            Assert.That(timing.TriggerDurations, Is.EqualTo(new[] { 0.5f }));
            Assert.That(figure.GetSkillActivateAnimation(song.DataId, out timing), Is.True);
            Assert.That(timing.TotalDuration, Is.EqualTo(2));
            Assert.That(figure.UseSkillActivateAnimationType(song.DataId),
                Is.EqualTo(SkillActivateAnimationType.UseAttackAnimation));
            Assert.That(figure.GetJumpAnimationDuration(), Is.EqualTo(0.5f));
        });
    }

    /// <summary>The pause after an action belongs to it, and the next one cuts it short.</summary>
    [Test]
    public void AnActionShowsUntilItsClipHasEnded()
    {
        var figure = MakeWithGraph();
        bool IsActing() => figure.animator!.GetBool(Animator.Hash("DoAction"));
        figure.PlayActionAnimation(AnimActionType.SkillRightHand, song.DataId, 0, 2);
        Run(0.4);
        Assert.That(IsActing(), Is.True);
        Run(0.2);
        Assert.That(IsActing(), Is.False, "twice as fast");
        figure.PlayActionAnimation(AnimActionType.AttackRightHand, 0, 0, 1);
        Run(0.7);
        Assert.That(IsActing(), Is.True, "the previous action's end doesn't stop this one");
        figure.SetIsDead(true);
        figure.PlayMoveAnimation();
        Assert.That(IsActing(), Is.False);
    }

    [TestCase(MovementState.IsGrounded, ExtraMovementState.None, ExpectedResult = "__Idle")]
    [TestCase(MovementState.IsGrounded | MovementState.Forward | MovementState.Right, ExtraMovementState.IsSprinting,
        ExpectedResult = "__SprintForwardRight")]
    [TestCase(MovementState.IsGrounded | MovementState.Backward, ExtraMovementState.IsWalking,
        ExpectedResult = "__WalkBackward")]
    public string? PlainClipsFollowTheMovement(MovementState state, ExtraMovementState extra)
    {
        var figure = MakeWithClips();
        figure.SetMovementState(state, extra, default);
        Run(0.3);
        return Playing(figure);
    }

    /// <summary>The death pose survives the end of an attack, a late hit and a weapon change.</summary>
    [Test]
    public void TheDeadStayDown()
    {
        var figure = MakeWithClips();
        figure.PlayActionAnimation(AnimActionType.AttackRightHand, 0, 0, 1);
        Run(0.5);
        figure.SetIsDead(true);
        figure.PlayMoveAnimation();
        Run(0.8);
        Assert.That(Playing(figure), Is.EqualTo("__Dead"));
        Run(1);
        figure.SetEquipWeapons(null);
        figure.PlayHitAnimation();
        figure.PlayMoveAnimation();
        Run(0.2);
        Assert.That(Playing(figure), Is.Null, "the last pose stays");
    }

    [TestCase(false, ExpectedResult = "Hurt")]
    [TestCase(true, ExpectedResult = "Die")]
    public string? AHitShowsOnTheClassicModelWhileItLives(bool isDead)
    {
        var figure = MakeClassic(CharacterModel.AnimatorType.LegacyAnimtion);
        figure.SetIsDead(isDead);
        figure.PlayMoveAnimation();
        Run(0.5);
        figure.PlayHitAnimation();
        Run(0.3);
        return Shown(figure.legacyAnimation!);
    }

    /// <summary>Eight directions map to four sides; an action lasts as long as the facing side's clip.</summary>
    [TestCase(0, -1, ExpectedResult = 1)]
    [TestCase(-1, -1, ExpectedResult = 1)]
    [TestCase(1, 1, ExpectedResult = 2)]
    [TestCase(-1, 0, ExpectedResult = null, Description = "that side has no clip")]
    public float? A2DModelsActionsDependOnItsSide(float x, float y)
    {
        var figure = Make<CharacterModel2D>(figure => figure.defaultAttackAnimation2D = new ActionAnimation2D
        {
            down = Clips["Strike"],
            up = new Clip { Name = "FromBehind", Length = 2 },
        });
        figure.SetMovementState(MovementState.Forward, ExtraMovementState.None, new Vector2(x, y));
        return figure.GetLeftHandAttackAnimation(blade.DataId, 0, out var timing) ? timing.TotalDuration : null;
    }

    [TestCase(MovementState.IsGrounded, ExpectedResult = "Stand")]
    [TestCase(MovementState.IsGrounded | MovementState.Forward | MovementState.Backward, ExpectedResult = "Run")]
    [TestCase(MovementState.IsGrounded | MovementState.Backward | MovementState.Left, ExpectedResult = "March")]
    [TestCase(MovementState.Forward, ExpectedResult = "Jump", Description = "it falls")]
    public string? TheClassicModelsClipsFollowTheMovement(MovementState state)
    {
        var figure = MakeClassic(CharacterModel.AnimatorType.LegacyAnimtion);
        figure.SetMovementState(state, ExtraMovementState.IsCrouching, default);
        Run(0.3);
        return Shown(figure.legacyAnimation!);
    }

    /// <summary>Forward speed and side speed; the model knows no sprint.</summary>
    [TestCase(MovementState.Forward | MovementState.Backward | MovementState.Left, false, ExpectedResult = "1 -1")]
    [TestCase(MovementState.Backward | MovementState.Right | MovementState.Left, false, ExpectedResult = "-1 1")]
    [TestCase(MovementState.Forward, true, ExpectedResult = "0 0")]
    public string MovementSetsTheClassicModelsGraphParameters(MovementState state, bool isDead)
    {
        var figure = MakeClassic(CharacterModel.AnimatorType.Animator);
        figure.SetIsDead(isDead);
        figure.SetMovementState(state, ExtraMovementState.IsSprinting, default);
        Assert.That(figure.animator!.GetBool(Animator.Hash("IsDead")), Is.EqualTo(isDead));
        float Get(string name) => figure.animator.GetFloat(Animator.Hash(name));
        return FormattableString.Invariant($"{Get("MoveSpeed")} {Get("SideMoveSpeed")}");
    }

    [Test]
    public void AWeaponReplacesOnlyTheClassicClipsThatItBrings([Values] CharacterModel.AnimatorType type)
    {
        var figure = MakeClassic(type);
        var sword = new WeaponItem { Name = "Sword", weaponType = blade };
        GameInstance.AddItems([sword]);
        Clip? Find(string name, string own) => figure.legacyAnimation?.Find(name) ?? figure.CacheAnimatorController![own];
        figure.SetEquipWeapons(new EquipWeapons { rightHand = CharacterItem.Create(sword) });
        Assert.That((Find("__Idle", "Stand"), Find("__MoveForward", "Run")), Is.EqualTo((Clips["Stand"], Clips["Slash"])));
        figure.SetEquipWeapons(null);
        Assert.That(Find("__MoveForward", "Run"), Is.SameAs(Clips["Run"]));
    }

    /// <summary>Casts last as long as they are told to, actions as long as their clip at their speed.</summary>
    [Test]
    public void CastsAndActionsShowForTheirTimeOrUntilStopped(
        [Values("graph", "clips", "classic graph", "classic clips", "2D graph")] string kind, [Values] bool isCast)
    {
        defaults.skillCastClip = Clips["Sing"];
        defaults.rightHandAttackAnimations![0].extraDuration = 2;
        BaseCharacterModel figure = kind switch
        {
            "graph" => MakeWithGraph(),
            "clips" => MakeWithClips(),
            "classic graph" => MakeClassic(CharacterModel.AnimatorType.Animator),
            "classic clips" => MakeClassic(CharacterModel.AnimatorType.LegacyAnimtion),
            _ => Make<AnimatorCharacterModel2D>(flat =>
            {
                (flat.animator, flat.animatorController) = (flat.SceneObject.Add<Animator>(), MakeGraph());
                flat.defaultAttackAnimation2D = flat.defaultSkillActivateAnimation2D = new() { down = Clips["Sing"] };
            }),
        };
        figure.SetMovementState(MovementState.IsGrounded, ExtraMovementState.None, -Vector2.UnitY);
        // Another player's next action may arrive before the last one has ended.
        figure.PlayActionAnimation(AnimActionType.AttackRightHand, 0, 0, 2);
        Run(0.3);
        Start();
        Assert.That((ShowsAfter(0.4), ShowsAfter(0.5)), Is.EqualTo((true, false)));
        Start();
        figure.PlayActionAnimation(AnimActionType.ReloadRightHand, 0, 0, 1);
        Assert.That(ShowsAfter(0.9), Is.False, "an action without a clip doesn't hold it");
        Start();
        Run(0.15);
        (isCast ? figure.StopSkillCastAnimation : (Action)figure.StopActionAnimation)();
        Assert.That(ShowsAfter(0.25), Is.False);
        Start();
        Run(0.2);
        figure.SceneObject.SetActive(false);
        Run(0.5);
        figure.SceneObject.SetActive(true);
        Assert.That(ShowsAfter(0.2), Is.False, "it has ended unseen");

        void Start()
        {
            if (isCast)
                figure.PlaySkillCastClip(song.DataId, 0.5f);
            else
                figure.PlayActionAnimation(AnimActionType.AttackRightHand, 0, 0, 2);
        }

        bool ShowsAfter(double seconds)
        {
            Run(seconds);
            return figure.SceneObject.Get<Animator>()?.GetBool(Animator.Hash(isCast ? "IsCastingSkill" : "DoAction"))
                ?? figure.SceneObject.Get<ClipPlayer>()!.IsPlaying(isCast ? "__CastSkill" : "__Action");
        }
    }

    private static string? Shown(ClipPlayer player) =>
        MovementSet.Names.Where(player.IsPlaying).Select(player.Find).Single()?.Name;

    private static AnimationGraph MakeGraph()
    {
        string[] names =
            ["MoveSpeed", "SideMoveSpeed", "MoveSpeedMultiplier", "MoveType", "DoAction", "IsCastingSkill", "IsDead"];
        return new AnimationGraph { parameters = [.. names.Select(name => new GraphParameter { name = name })] };
    }

    private static string? Playing(AnimationCharacterModel figure) =>
        MovementSet.Names.Append(MovementSet.ACTION).FirstOrDefault(figure.legacyAnimation!.IsPlaying);

    private void Run(double seconds)
    {
        for (; seconds > 0.001; seconds -= 0.05)
            world.Frame(0.05);
    }

    private AnimatorCharacterModel MakeWithGraph() => Make<AnimatorCharacterModel>(figure =>
    {
        (figure.defaultAnimations, figure.movementDampingTme) = (defaults, 0);
        (figure.animator, figure.animatorController) = (figure.SceneObject.Add<Animator>(), MakeGraph());
    });

    private CharacterModel MakeClassic(CharacterModel.AnimatorType type) => Make<CharacterModel>(figure =>
    {
        (figure.animatorType, figure.defaultSkillCastClip) = (type, Clips["Sing"]);
        figure.defaultAttackAnimations = defaults.rightHandAttackAnimations!;
        figure.weaponAnimations = [new() { weaponType = blade, moveClip = Clips["Slash"] }];
        if (type == CharacterModel.AnimatorType.Animator)
        {
            (figure.animator, figure.animatorController) = (figure.SceneObject.Add<Animator>(), MakeGraph());
            figure.defaultAnimatorData = new() { idleClip = Clips["Stand"], moveClip = Clips["Run"] };
            return;
        }
        figure.legacyAnimation = figure.SceneObject.Add<ClipPlayer>();
        figure.legacyAnimationData = new()
        {
            idleClip = Clips["Stand"],
            moveClip = Clips["Run"],
            moveBackwardLeftClip = Clips["March"],
            fallClip = Clips["Jump"],
            hurtClip = Clips["Hurt"],
            deadClip = Clips["Die"],
        };
    });

    private AnimationCharacterModel MakeWithClips() => Make<AnimationCharacterModel>(figure =>
    {
        figure.defaultAnimations = defaults;
        figure.legacyAnimation = figure.SceneObject.Add<ClipPlayer>();
    });

    /// <summary>Its fields are set before it is created, as from a template.</summary>
    private static T Make<T>(Action<T> setUp) where T : Component, new()
    {
        var sceneObject = new SceneObject("Figure");
        sceneObject.SetActive(false);
        var figure = sceneObject.Add<T>();
        setUp(figure);
        sceneObject.SetActive(true);
        return figure;
    }
}
