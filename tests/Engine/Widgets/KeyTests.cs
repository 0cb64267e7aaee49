namespace Vantrel.Engine.Tests.Widgets;

public class KeyTests : WidgetTest
{
    private string pressed = "";

    [SetUp]
    public void ShowTwoWindows()
    {
        Show("""
            <use template="Window" name="Lower"><RectTransform anchoredPosition="20 0"/></use>
            <use template="Window" name="Upper"/>
            """, """
            <template name="Window">
              <RectTransform sizeDelta="120 60"/><Image pointerTarget="true"/><HorizontalGroup/>
              <object name="Field">
                <RectTransform sizeDelta="40 60"/><Image pointerTarget="true"/>
                <InputField text="old" editsWhenShown="true"/>
              </object>
              <object name="Okay">
                <RectTransform sizeDelta="40 60"/><Image pointerTarget="true"/><Button isDefault="true"/>
              </object>
              <object name="Close">
                <RectTransform sizeDelta="40 60"/><Image pointerTarget="true"/><Button isCancel="true"/>
              </object>
            </template>
            """);
        pressed = "";
        foreach (string path in (string[])["Lower/Okay", "Lower/Close", "Upper/Okay", "Upper/Close"])
            Get<Button>(path).onClick.Add(() => pressed += path + " ");
        Get<Button>("Upper/Close").onClick.Add(() => Find("Upper").SetActive(false));
    }

    [Test]
    public void ReturnAndEscapeGoToTheFrontMostWindow()
    {
        Hand.Tap(KeyCode.Return);
        Hand.Tap(KeyCode.Escape);
        Hand.Tap(KeyCode.Escape);
        Assert.That(pressed, Is.EqualTo("Upper/Okay Upper/Close Lower/Close "));
        Find("Lower").SetActive(false);
        World.Input.Next.WentDown.Add(KeyCode.Escape);
        Frame();
        Assert.That(World.Input.WentDown(KeyCode.Escape), Is.True, "no widget consumed it, so the game gets it");
    }

    [Test]
    public void TheGameHearsNothingMoreOfAKeyThatAWindowTook()
    {
        World.Input.Next.WentDown.Add(KeyCode.Escape);
        Frame();
        Frame();
        Assert.That(World.Input.IsHeld(KeyCode.Escape), Is.False);
        World.Input.Next.WentUp.Add(KeyCode.Escape);
        Frame();
        Assert.That(World.Input.WentUp(KeyCode.Escape), Is.False);
    }

    [Test]
    public void TabMovesTheFocusWithinTheWindowAndReturnPressesTheFocusedButton()
    {
        Hand.Type("new");
        Assert.That(Get<InputField>("Upper/Field").text, Is.EqualTo("new"), "it is edited as soon as it is there");
        Hand.Tap(KeyCode.Tab);
        Hand.Tap(KeyCode.Tab);
        Hand.Tap(KeyCode.LeftShift, KeyCode.Tab);
        Hand.Tap(KeyCode.LeftShift, KeyCode.Tab);
        Assert.That(Get<InputField>("Upper/Field").IsEdited, Is.True, "there and back");
        Hand.Tap(KeyCode.LeftShift, KeyCode.Tab);
        Hand.Tap(KeyCode.Return);
        Assert.That(pressed, Is.EqualTo("Upper/Close "));
    }
}
