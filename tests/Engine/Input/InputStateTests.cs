namespace Vantrel.Engine.Tests.Input;

public class InputStateTests
{
    private const KeyCode LEFT = KeyCode.Mouse0;

    private World world = null!;

    private InputState State => world.Input;

    [SetUp]
    public void MakeWorld() => world = new World();

    [TearDown]
    public void EndWorld() => world.Dispose();

    [Test]
    public void AShortClickIsSeenAndHeldForOneFrame()
    {
        Frame(press: true, release: true);
        Assert.That((State.WentDown(LEFT), State.WentUp(LEFT), State.IsHeld(LEFT)), Is.EqualTo((true, true, true)));
        Frame();
        Assert.That((State.WentDown(LEFT), State.WentUp(LEFT), State.IsHeld(LEFT)), Is.EqualTo((false, false, false)));
        Frame(press: true);
        Assert.That((State.WentDown(LEFT), State.WentUp(LEFT), State.IsHeld(LEFT)), Is.EqualTo((true, false, true)));
        Frame(press: true, release: true);
        Assert.That(State.IsHeld(LEFT), Is.True, "let go and pressed again");
        Frame(release: true);
        Assert.That((State.WentDown(LEFT), State.WentUp(LEFT), State.IsHeld(LEFT)), Is.EqualTo((false, true, false)));
    }

    /// <summary>Several events may come within one frame.</summary>
    [TestCase("down", "up down up", ExpectedResult = false)]
    [TestCase("down", "up down", ExpectedResult = true)]
    [TestCase("", "down up down", ExpectedResult = true)]
    [TestCase("", "down up down up", ExpectedResult = false)]
    public bool AKeysLastEventDecidesWhetherItIsHeld(string first, string then)
    {
        foreach (string events in new[] { first, then })
        {
            foreach (string one in events.Split(' '))
                (one == "down" ? State.Next.WentDown : one == "up" ? State.Next.WentUp : []).Add(KeyCode.S);
            world.Frame(0.1);
        }
        world.Frame(0.1);
        return State.IsHeld(KeyCode.S);
    }

    [Test]
    public void TheNewestFingerActsAsTheLeftMouseButton()
    {
        Frame(new Touch(3, TouchPhase.Began, new Vector2(10, 20), default));
        Frame(new Touch(3, TouchPhase.Stationary, new Vector2(10, 20), default),
            new Touch(4, TouchPhase.Began, default, default));
        Assert.That((State.IsHeld(LEFT), State.WentDown(LEFT), State.Pointer),
            Is.EqualTo((true, true, Vector2.Zero)));
        Frame(new Touch(3, TouchPhase.Stationary, new Vector2(10, 20), default),
            new Touch(4, TouchPhase.Ended, default, default));
        Assert.That((State.IsHeld(LEFT), State.WentUp(LEFT)), Is.EqualTo((false, true)));
        Frame(new Touch(3, TouchPhase.Ended, new Vector2(10, 20), default));
        Assert.That(State.WentUp(LEFT), Is.False);
    }

    [Test]
    public void NamedButtonsAndAxesFollowTheirBindings()
    {
        world.ReadContent("""
            <content>
              <InputButton name="Jump" keys="Space GamepadSouth"/>
              <InputAxis name="Horizontal" negative="A" positive="D" source="LeftStickX"/>
              <InputAxis name="Mouse ScrollWheel" source="Wheel" scale="-1"/>
              <InputAction name="MoveX_GP" source="LeftStickX"/>
            </content>
            """);
        State.Next.WentDown.AddRange([KeyCode.GamepadSouth, KeyCode.D]);
        State.Next.LeftStick = new Vector2(-0.5f, 0);
        State.Next.Wheel = 2;
        world.Frame(0.1);
        Assert.Multiple(() =>
        {
            Assert.That((State.WentDown("Jump"), State.WentDown("Duck")), Is.EqualTo((true, false)));
            Assert.That((State.Axis("Horizontal", raw: true), State.Axis("Mouse ScrollWheel", raw: true)),
                Is.EqualTo((1, -2)));
            Assert.That(State.Axis("Horizontal", raw: false), Is.EqualTo(0.3f).Within(1e-5));
            Assert.That(State.Player(0).Axis("MoveX_GP"), Is.EqualTo(-0.5f));
        });
    }

    private void Frame(bool press = false, bool release = false)
    {
        if (press)
            State.Next.WentDown.Add(LEFT);
        if (release)
            State.Next.WentUp.Add(LEFT);
        world.Frame(0.1);
    }

    [Test]
    public void ATapBetweenTwoFramesIsHeldForOne()
    {
        Frame(new Touch(1, TouchPhase.Began, Vector2.One), new Touch(1, TouchPhase.Ended, Vector2.One));
        Assert.That((State.Touches.Single().Phase, State.IsHeld(KeyCode.Mouse0)), Is.EqualTo((TouchPhase.Began, true)));
        Frame();
        Assert.That((State.Touches.Single().Phase, State.WentUp(KeyCode.Mouse0)), Is.EqualTo((TouchPhase.Ended, true)));
    }

    private void Frame(params Touch[] touches)
    {
        State.Next.Touches.AddRange(touches);
        world.Frame(0.1);
    }
}
