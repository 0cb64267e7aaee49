namespace Vantrel.Game.Tests.Control;

public class OnScreenControlTests : GameTest
{
    private static readonly Vector2 OnStick = new(100, 100), OnButton = new(300, 100), OnArea = new(600, 400);

    private SceneObject screen = null!;

    private double frameSeconds = 1.0 / 60;

    private Hand Hand => field ??= new Hand(World, () => World.Frame(frameSeconds));

    [TestCase("", 300, 0, 1, 0, 150)]
    [TestCase("", 75, 0, 0.5f, 0, 75)]
    [TestCase("axisXScale='2' useAxisY='false'", 30, 40, 0.4f, 0, 30)]
    [TestCase("fixControllerPosition='true'", 65, 0, 0.5f, 0, 75, Description = "the finger landed off the middle")]
    [TestCase("interactable='false'", 75, 0, 0, 0, 0)]
    public void AStickWritesItsOffset(string settings, float x, float y, float horizontal, float vertical, float handleX)
    {
        Show(stick: settings);
        var start = OnStick + new Vector2(settings.StartsWith("fix") ? 10 : 0, 0);
        Hand.Touch(1, start);
        Hand.Touch(1, start + new Vector2(x, y));
        var handle = screen.Find("Stick/Knob")!.Transform;
        Assert.That((Axis("Horizontal"), Axis("Vertical"), handle.LocalPosition.X, handle.LocalPosition.Y),
            Is.EqualTo((horizontal, vertical, handleX, 0)).Within(0.001f));
        Hand.Lift(1);
        Assert.That((Axis("Horizontal"), handle.LocalPosition), Is.EqualTo((0, Vector3.Zero)));
    }

    [Test]
    public void AStickOfAnySizeStaysUnderTheFinger([Values(0.6f, 1.6f)] float size)
    {
        Show();
        screen.Find("Stick")!.Transform.LocalScale = new Vector3(size);
        Hand.Touch(1, OnStick);
        Hand.Touch(1, OnStick + new Vector2(50, 0));
        Assert.That(screen.Find("Stick/Knob")!.Transform.Position.X, Is.EqualTo(OnStick.X + 50).Within(0.01f));
    }

    [Test]
    public void AStickInSwipeModeTurnsTheCameraOnlyInFramesInWhichTheFingerMoves(
        [Values(20, 144)] int framesASecond, [Values("false", "true")] string startsFromItsPlace)
    {
        frameSeconds = 1.0 / framesASecond;
        Show(stick: $"mode='SwipeArea' axisXName='Mouse X' fixControllerPosition='{startsFromItsPlace}'");
        screen.Find("Area")!.SetActive(false);
        var camera = new SceneObject("Camera").Add<FollowCameraControls>();
        camera.rotationSpeed = 1;
        var start = OnStick + new Vector2(20, 0);
        Hand.Touch(1, start);
        Hand.Touch(1, start + new Vector2(10, 0));
        World.Frame(frameSeconds);
        Assert.That(camera.yRotation, Is.EqualTo(16.67f).Within(0.01f));
    }

    [Test]
    public void ControlsThatAreHiddenWhileHeldLetGoOnce()
    {
        Show(stick: "useButtons='true' buttonKeyNames='Sprint'");
        Hand.Touch(1, OnStick);
        Hand.Touch(1, OnArea);
        Hand.Touch(2, OnButton);
        Assert.That(InputManager.GetButton("Sprint") && InputManager.GetButton("Jump"));
        foreach (bool isFirstTime in (bool[])[true, false])
        {
            screen.SetActive(false);
            World.Frame(0.02);
            Assert.That((InputManager.GetButtonUp("Sprint"), InputManager.GetButtonUp("Jump")),
                Is.EqualTo((isFirstTime, isFirstTime)));
            screen.SetActive(true);
        }
        Assert.That((Axis("Horizontal"), MobileMovementJoystick.JoystickTouches.Count), Is.EqualTo((0, 0)));
    }

    [Test]
    public void OneFreeFingerSwipesAndTwoPinch([Values(20, 144)] int framesASecond)
    {
        frameSeconds = 1.0 / framesASecond;
        Show();
        Hand.Touch(1, OnStick);
        Hand.Touch(1, OnArea);
        Hand.Touch(2, OnButton);
        Hand.Touch(2, OnArea);
        Assert.That(Axis("Mouse X"), Is.Zero, "one still holds the stick, the other the button");
        Hand.Touch(3, OnArea);
        Hand.Touch(3, OnArea + new Vector2(6, 0));
        Assert.That((Axis("Mouse X"), Axis("Mouse ScrollWheel")), Is.EqualTo((10f, 0f)).Within(0.01f));
        Hand.Touch(4, OnArea + new Vector2(206, 0));
        Hand.Touch(3, OnArea + new Vector2(24, 0));
        Assert.That((Axis("Mouse X"), Axis("Mouse ScrollWheel")), Is.EqualTo((0f, 30f)).Within(0.01f),
            "closing in zooms out");
        Hand.Lift(4);
        Assert.That(Axis("Mouse ScrollWheel"), Is.Zero);
    }

    [Test]
    public void ASwipeGoesOnAcrossAButton()
    {
        Show();
        Hand.Touch(1, OnArea);
        Hand.Touch(1, OnButton);
        Hand.Touch(1, OnButton + new Vector2(6, 0));
        Assert.That((Axis("Mouse X"), InputManager.GetButton("Jump")), Is.EqualTo((10f, false)));
    }

    [TestCase(KeyCode.Mouse0, "Mouse X", ExpectedResult = 1)]
    [TestCase(KeyCode.Mouse1, "Mouse ScrollWheel", ExpectedResult = -1)]
    public float AMouseSwipesAndPinchesToo(KeyCode button, string axis)
    {
        Show();
        Hand.Press(OnArea, button);
        Hand.MoveTo(OnArea + new Vector2(6, 0));
        return InputManager.GetAxis(axis, raw: true);
    }

    [Test]
    public void TogglesHoldTheirButtonAndAxisUntilTheNextTap()
    {
        Show(button: """
            <MobileInputToggle keyName="Jump"/><MobileInputToggleAxis axisName="Vertical" axisValueWhileOn="1"/>
            """);
        foreach (bool isOn in (bool[])[true, false])
        {
            Hand.Touch(1, OnButton);
            InputManager.SetAxisZero("Vertical");
            Hand.Lift(1);
            Assert.That(
                (InputManager.GetButton("Jump"), Axis("Vertical"), screen.Find("Button")!.Get<OpacityGroup>()!.alpha),
                Is.EqualTo(isOn ? (true, 1f, 1f) : (false, 0f, 0.75f)));
        }
    }

    [Test]
    public void ALayoutIsClampedAndSavedOnlyInEditMode()
    {
        World.Preferences.SetFloat("Jump_ALPHA", 0.5f);
        Show(
            button: """<MobileInputButton/><MobileInputConfig saveKey="Jump" defaultPosition="300 100" autoSave="true"/>""");
        var config = screen.GetInChildren<MobileInputConfig>()!;
        foreach (bool isEditMode in (bool[])[false, true])
        {
            config.isEditMode = isEditMode;
            Hand.Touch(1, OnButton);
            Hand.Touch(1, OnArea);
            Hand.Lift(1);
            config.SetScale(5);
            config.SaveScale();
            Assert.That((config.SavedPosition, config.SavedScale), Is.EqualTo(isEditMode ? (OnArea, 2) : (OnButton, 1)));
        }
        Assert.That(config.CurrentAlpha, Is.EqualTo(0.5f), "the stored opacity outlasts a press");
    }

    /// <summary>The player has chosen an opacity of one half.</summary>
    [TestCase("""<MobileMovementJoystick hideWhileIdle="true"/>""", 0, 0.5f)]
    [TestCase("""<MobileInputButton alphaWhileIdling="0.4"/>""", 0.2f, 0.375f)]
    [TestCase("""<MobileInputToggle alphaWhileOff="0.6"/>""", 0.3f, 0.5f)]
    public void LoadingOrSavingTheLayoutKeepsTheOpacityOfAControlsState(string control, float idle, float held)
    {
        World.Preferences.SetFloat("Key_ALPHA", 0.5f);
        Show(button: $"""{control}<MobileInputConfig saveKey="Key" defaultPosition="300 100"/>""");
        var manager = screen.Add<MobileInputConfigManager>();
        Action[] changes =
        [
            () => { }, () => screen.SetActive(false), () => screen.SetActive(true), manager.LoadConfig,
            manager.TurnOnEditMode, manager.SaveConfig, manager.TurnOffEditMode,
        ];
        foreach (var change in changes)
        {
            change();
            World.Frame(0.02);
            Assert.That(Shown(), Is.EqualTo(idle).Within(0.001f));
        }
        Assert.That(World.Preferences.GetFloat("Key_ALPHA", 1), Is.EqualTo(0.5f));
        Hand.Touch(1, OnButton);
        Assert.That(Shown(), Is.EqualTo(held).Within(0.001f));

        float Shown() => screen.Find("Button")!.Get<OpacityGroup>()!.alpha;
    }

    [Test]
    public void TheDemoWalksWhereItsCameraLooksAndFalls()
    {
        var demo = new SceneObject("Demo").Add<CameraAndInputDemo>();
        (demo.character, demo.controlleringCamera) =
            (demo.SceneObject.Add<CapsuleController>(), new SceneObject("Eye").Add<Camera>());
        InputManager.SetAxis("Vertical", 0.1f);
        World.Frame(0.02);
        Assert.That(demo.Transform.Position.Z, Is.EqualTo(0.2f).Within(0.001f));
        Assert.That(demo.Transform.Position.Y, Is.Negative);
    }

    private static float Axis(string name) => InputManager.GetAxis(name, raw: false);

    private void Show(string stick = "", string button = """<MobileInputButton keyName="Jump"/>""")
    {
        InputManager.useMobileInputOnNonMobile = true;
        World.ReadContent($"""
            <content><screen name="Controls">
              <RectTransform anchorMin="0 0" anchorMax="1 1" sizeDelta="0 0"/>
              <object name="Area">
                <RectTransform anchorMin="0 0" anchorMax="1 1" sizeDelta="0 0"/><Image/>
                <MobileSwipeArea axisXName="Mouse X" useAxisY="false"/><MobileSwipeAndPinchArea/>
              </object>
              <object name="Stick">
                <RectTransform anchorMin="0 0" anchorMax="0 0" anchoredPosition="100 100"/><Image pointerTarget="true"/>
                <MobileMovementJoystick controllerHandler="#Stick/Knob" {stick}/>
                <object name="Knob"><RectTransform/></object>
              </object>
              <object name="Button">
                <RectTransform anchorMin="0 0" anchorMax="0 0" anchoredPosition="300 100"/>
                <Image pointerTarget="true"/>{button}
              </object>
            </screen></content>
            """);
        screen = World.Instantiate(World.Asset<SceneObject>("Controls"));
        World.Frame(0.02);
    }
}
