namespace Vantrel.Engine.Tests.Animation;

public class AnimatorTests
{
    private static readonly string[] Bones = ["Root", "Hips", "Chest"];
    private static readonly int Speed = Animator.Hash("Speed");
    private static readonly int IsActing = Animator.Hash("IsActing");
    private static readonly int Hurt = Animator.Hash("Hurt");

    private World world = null!;
    private World.Entry entry;
    private Animator animator = null!;

    [SetUp]
    public void MakeFigure()
    {
        world = new World { HasGraphics = true };
        entry = world.Enter();
        animator = MakeSkeleton().Add<Animator>();
        animator.graph = new AnimationGraph
        {
            parameters =
            [
                new() { name = "Speed", kind = ParameterKind.Float }, new() { name = "IsActing", kind = ParameterKind.Bool },
                new() { name = "Hurt", kind = ParameterKind.Trigger },
            ],
            layers =
            [
                new()
                {
                    states =
                    [
                        new()
                        {
                            name = "Move", blendX = "Speed",
                            motions = [new() { clip = Still("Idle", 0) }, new() { clip = Still("Run", 1), at = new(1, 0) }],
                        },
                        new()
                        {
                            name = "Hurt", loop = false, motions = [new() { clip = Still("Ouch", 5) }],
                            transitions = [new() { to = "Move", exitTime = 1, fade = 0 }],
                        },
                    ],
                    transitions = [new() { to = "Hurt", fade = 0, conditions = [new() { parameter = "Hurt" }] }],
                },
                new()
                {
                    bones = ["Chest"],
                    states =
                    [
                        new()
                        {
                            name = "Nothing",
                            transitions = [new() { to = "Action", fade = 0, conditions = [Acting(1)] }],
                        },
                        new()
                        {
                            name = "Action", motions = [new() { clip = Still("Strike", 9) }],
                            transitions = [new() { to = "Nothing", fade = 0.2f, conditions = [Acting(0)] }],
                        },
                    ],
                },
            ],
        };
    }

    [TearDown]
    public void EndWorld()
    {
        entry.Dispose();
        world.Dispose();
    }

    [TestCase(0, ExpectedResult = 0)]
    [TestCase(0.25f, ExpectedResult = 0.25f)]
    [TestCase(3, ExpectedResult = 1, Description = "beyond the last motion it plays alone")]
    public float ABlendParameterMixesNeighbouringMotions(float speed)
    {
        animator.SetFloat(Speed, speed);
        world.Frame(0.1);
        return Height("Hips");
    }

    [Test]
    public void ATriggerIsConsumedByOneTransition()
    {
        animator.SetTrigger(Hurt);
        world.Frame(0.1);
        Assert.That(Height("Hips"), Is.EqualTo(5));
        world.Frame(0.2);
        Assert.That(Height("Hips"), Is.EqualTo(5), "its clip lasts a second");
        Run(1);
        Assert.That(Height("Hips"), Is.Zero);
    }

    [Test]
    public void AnUpperLayerMovesItsBonesOnlyWhileItPlays()
    {
        animator.SetBool(IsActing, true);
        world.Frame(0.1);
        Assert.That((Height("Hips"), Height("Chest")), Is.EqualTo((0, 9)));
        animator.SetBool(IsActing, false);
        world.Frame(0.1);
        Assert.That(Height("Chest"), Is.EqualTo(4.5f).Within(1e-3), "half faded");
        Run(1);
        Assert.That(Height("Chest"), Is.Zero);
    }

    [Test]
    public void AClipIsReplacedWhilePlaying()
    {
        animator.Overrides = new ClipOverrides(animator.graph!) { ["Idle"] = Still("Lean", 3) };
        world.Frame(0.1);
        Assert.That(Height("Hips"), Is.EqualTo(3));
        animator.Overrides["Idle"] = null;
        world.Frame(0.1);
        Assert.That(Height("Hips"), Is.Zero);
        Assert.That((animator.Overrides["Run"]?.Name, animator.Overrides["Fly"]), Is.EqualTo(("Run", (Clip?)null)));
    }

    [Test]
    public void PlayRestartsTheNamedOrTheCurrentState()
    {
        animator.Play(Animator.Hash("Hurt"), 0);
        Run(0.8);
        animator.Play(0, 0);
        Run(0.8);
        Assert.That(Height("Hips"), Is.EqualTo(5));
        animator.Play(Animator.Hash("Fly"), 0);
        animator.Play(Animator.Hash("Move"), 7);
        Run(0.3);
        Assert.That(Height("Hips"), Is.Zero, "unknown states and layers change nothing");
    }

    [Test]
    public void ATransitionFadesFromTheOldPoseToTheNew()
    {
        animator.graph!.layers[0].transitions[0].fade = 0.2f;
        world.Frame(0.1);
        animator.SetTrigger(Hurt);
        world.Frame(0.05);
        Assert.That(Height("Hips"), Is.EqualTo(1.25f).Within(1e-3));
    }

    [Test]
    public void PlayFadesInOverTheEntryFade()
    {
        animator.graph!.layers[0].states[1].entryFade = 0.2f;
        animator.Play(Animator.Hash("Hurt"), 0);
        world.Frame(0.05);
        Assert.That(Height("Hips"), Is.EqualTo(1.25f).Within(1e-3));
        Run(0.2);
        Assert.That(Height("Hips"), Is.EqualTo(5));
    }

    /// <summary>The full-body layer syncs to an attack that the upper-body layer has begun.</summary>
    [Test]
    public void ATransitionCanSyncToAnotherLayersPhase()
    {
        var frames = Enumerable.Range(0, 31).SelectMany(i =>
            Bones.Select(_ => new BonePose(Vector3.UnitY * i / 30, Quaternion.Identity, Vector3.One)));
        var rising = new BoneClip { Name = "Lift", Length = 1, Bones = Bones, Frames = [.. frames] };
        GraphState Act() => new() { name = "Act", loop = false, motions = [new() { clip = rising }] };
        animator.graph = new AnimationGraph
        {
            parameters = [new() { name = "IsActing" }],
            layers =
            [
                new()
                {
                    states = [new() { name = "Walk" }, Act()],
                    transitions = [new() { to = "Act", fade = 0, joins = true, conditions = [Acting(1)] }],
                },
                new() { bones = ["Chest"], states = [Act()] },
            ],
        };
        world.Frame(0.2);
        animator.SetBool(IsActing, true);
        world.Frame(0.1);
        Assert.That(new[] { Height("Hips"), Height("Chest") }, Is.All.EqualTo(0.3f).Within(1e-3));
    }

    [Test]
    public void APoseAdjustmentOverridesTheClip()
    {
        var aim = animator.SceneObject.Add<Aim>();
        aim.animator = animator;
        world.Frame(0.1);
        var chest =
            animator.SceneObject.GetAllInChildren<Marker>().Single(marker => marker.SceneObject.Name == "Chest").Transform;
        Assert.That(
            Quaternion.Dot(chest.LocalRotation, Aim.Up), Is.EqualTo(1).Within(1e-5),
            "no upper chest: falls back to the chest");
    }

    [Test]
    public void RootMotionMovesAnObjectOnlyWhenApplied()
    {
        var frames = Enumerable.Range(0, 31).SelectMany(i => Bones.Select(bone =>
            new BonePose(bone == "Root" ? new Vector3(0, 0, i / 15f) : default, Quaternion.Identity, Vector3.One)));
        var step = new BoneClip { Name = "Step", Length = 1, Bones = Bones, Frames = [.. frames] };
        animator.graph = new AnimationGraph
        {
            layers = [new() { states = [new() { name = "Step", motions = [new() { clip = step }] }] }],
        };
        Run(1);
        Assert.That(
            (animator.Transform.Position.Z, animator.SceneObject.Children[0].Transform.LocalPosition.Z), Is.EqualTo((0, 0)));
        animator.SceneObject.Add<RootMotionMover>().animator = animator;
        animator.Transform.EulerAngles = new Vector3(0, 90, 0);
        Run(1.5);
        Assert.That(animator.Transform.Position.X, Is.EqualTo(3).Within(0.01), "two units a second, over the clip's end");
    }

    [Test]
    public void OnServersBonesRestButLengthsAreKnown()
    {
        using var server = new World();
        using (server.Enter())
        {
            var figure = MakeSkeleton();
            var player = figure.Add<ClipPlayer>();
            player.Store("Strike", Still("Strike", 9));
            player.CrossFade("Strike", 0);
            server.Frame(0.1);
            Assert.That(figure.Children[0].Transform.LocalPosition.Y, Is.Zero);
            Assert.That(player.Find("Strike")!.Length, Is.EqualTo(1));
        }
    }

    [Test]
    public void AnInvalidGraphIsLoggedOnce()
    {
        var lines = new List<string>();
        void Listen(LogLine line) => lines.Add(line.Text);
        Log.Written += Listen;
        animator.graph = new AnimationGraph
        {
            Name = "Wolf",
            layers = [new() { states = [new() { name = "Idle" }], transitions = [new() { to = "Idel" }] }],
        };
        Run(0.5);
        Log.Written -= Listen;
        Assert.That(lines, Is.EqualTo(new[] { "AnimationGraph \"Wolf\": no state \"Idel\". Known: Idle." }));
    }

    /// <summary>Lifts every bone to a height and keeps it there for a second.</summary>
    internal static Clip Still(string name, float height) => new BoneClip
    {
        Name = name,
        Length = 1,
        Bones = Bones,
        Frames = [.. Enumerable.Repeat(
            new BonePose(new Vector3(0, height, 0), Quaternion.Identity, Vector3.One), Bones.Length * 31)],
    };

    internal static SceneObject MakeSkeleton()
    {
        var figure = new SceneObject("Figure");
        var parent = figure;
        foreach (string bone in Bones)
            (parent = new SceneObject(bone, parent)).Add<Marker>();
        return figure;
    }

    private static GraphCondition Acting(float value) => new() { parameter = "IsActing", value = value };

    private float Height(string bone) =>
        animator.SceneObject.GetAllInChildren<Marker>()
            .Single(marker => marker.SceneObject.Name == bone).Transform.LocalPosition.Y;

    private void Run(double seconds)
    {
        for (; seconds > 0; seconds -= 0.1)
            world.Frame(0.1);
    }

    private sealed class Marker : Component;

    private sealed class RootMotionMover : Component
    {
        public Animator? animator;

        protected internal override void OnRootMotion() => animator?.ApplyRootMotion(Transform);
    }

    private sealed class Aim : Component
    {
        public static readonly Quaternion Up = MathEx.Euler(-30, 0, 0);

        public Animator? animator;

        protected internal override void OnPoseAdjust(int layer) => animator?.SetBoneRotation(HumanBone.UpperChest, Up);
    }
}
