namespace Vantrel.Game.Tests.Control;

public class InputTests : GameTest
{
    [Test]
    public void ASimulatedPressGoesDownInTheNextFrameOnly()
    {
        InputManager.useMobileInputOnNonMobile = true;
        var seen = new List<(bool Down, bool Held, bool Up)>();
        for (int frame = 1; frame <= 5; frame++)
        {
            World.Frame(0.02);
            if (frame <= 2)
                InputManager.SetButtonDown("Jump");
            else if (frame == 3)
                InputManager.SetButtonUp("Jump");
            seen.Add((InputManager.GetButtonDown("Jump"), InputManager.GetButton("Jump"), InputManager.GetButtonUp("Jump")));
        }
        Assert.That(seen, Is.EqualTo(new[]
        {
            (false, true, false), (true, true, false), (false, false, false), (false, false, true), (false, false, false),
        }));
        InputManager.SetAxis("Horizontal", -0.3f);
        Assert.That(
            (InputManager.GetAxis("Horizontal", false), InputManager.GetAxis("Horizontal", true)), Is.EqualTo((-0.3f, -1)));
    }

    [Test]
    public void KeySettingsAddKeysToANamedButton()
    {
        World.ReadContent("""
            <content>
              <InputButton name="Jump" keys="GamepadSouth"/>
              <template name="Keys"><InputSettingManager>
                <settings><item keyName="Jump" keyCode="Space"/><item keyName="Jump" keyCode="Mouse2"/></settings>
              </InputSettingManager></template>
            </content>
            """);
        World.Instantiate(World.Asset<SceneObject>("Keys"));
        foreach (var key in (KeyCode[])[KeyCode.Space, KeyCode.Mouse2, KeyCode.GamepadSouth])
        {
            World.Input.Next.WentDown.Add(key);
            World.Frame(0.02);
            Assert.That(
                (InputManager.GetButtonDown("Jump"), InputManager.GetButton("Jump")), Is.EqualTo((true, true)), $"{key}");
            World.Input.Next.WentUp.Add(key);
            World.Frame(0.02);
            Assert.That(InputManager.GetButtonUp("Jump"), Is.True);
        }
    }

    [TestCase(0, ExpectedResult = "press release", Description = "a tap within one frame")]
    [TestCase(1, ExpectedResult = "press release")]
    [TestCase(7, ExpectedResult = "press held held held hold", Description = "the release of a hold says nothing")]
    public string AHoldIsNoTap(int framesDown)
    {
        var tracker = new InputStateManager(KeyCode.E);
        var told = new List<string>();
        for (int frame = 0; frame < framesDown + 2; frame++)
        {
            if (frame == 0)
                World.Input.Next.WentDown.Add(KeyCode.E);
            if (frame == framesDown)
                World.Input.Next.WentUp.Add(KeyCode.E);
            World.Frame(0.25);
            tracker.OnUpdate(0.25f);
            if (tracker.IsPress)
                told.Add("press");
            if (tracker.IsRelease)
                told.Add("release");
            if (tracker.IsPressed)
                told.Add("held");
            if (tracker.IsHold)
                told.Add("hold");
            tracker.OnAfterFrameUpdate();
        }
        return string.Join(" ", told);
    }
}
