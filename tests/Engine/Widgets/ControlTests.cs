namespace Vantrel.Engine.Tests.Widgets;

public class ControlTests : WidgetTest
{
    [Test]
    public void AToggleGroupKeepsOneOnAndRaisesTheOthersEventsFirst()
    {
        Show("""
            <ToggleGroup/><HorizontalGroup/>
            <object name="A"><Image pointerTarget="true"/><Toggle group="#" isOn="true"/></object>
            <object name="B"><Image pointerTarget="true"/><Toggle group="#"/></object>
            """);
        string raised = "";
        foreach (string name in (string[])["A", "B"])
            Get<Toggle>(name).onValueChanged.Add(isOn => raised += name + (isOn ? "+" : "-"));
        Hand.Click(Find("B"));
        Hand.Click(Find("B"));
        Assert.That(raised, Is.EqualTo("A-B+"), "a click can't turn the last one off");
        Get<Toggle>("B").isOn = false;
        Get<Toggle>("A").SetQuietly(true);
        Assert.That((raised, Get<Toggle>("A").isOn), Is.EqualTo(("A-B+B-", true)));
    }

    [TestCase(ContentType.Standard, 5, "<b>too long", ExpectedResult = "<b>to")]
    [TestCase(ContentType.IntegerNumber, 0, "-1-2.5x", ExpectedResult = "-125")]
    [TestCase(ContentType.DecimalNumber, 0, "1.2.3", ExpectedResult = "1.23")]
    [TestCase(ContentType.Standard, 3, "ab😀", ExpectedResult = "ab", Description = "a surrogate pair isn't split")]
    public string TypingIsFiltered(ContentType kind, int limit, string typed)
    {
        Show($"""
            <object name="Field">
              <Image pointerTarget="true"/><InputField contentType="{kind}" characterLimit="{limit}"/>
            </object>
            """);
        Hand.Click(Find("Field"));
        Hand.Type(typed);
        return Get<InputField>("Field").text;
    }

    [TestCase(ContentType.IntegerNumber, 1, 158, ExpectedResult = "12", Description = "though the thumb drifts")]
    [TestCase(ContentType.IntegerNumber, 2, 220, ExpectedResult = "112", Description = "the second tap places the caret")]
    [TestCase(ContentType.Standard, 1, 220, ExpectedResult = "112", Description = "a name or an address is corrected")]
    public string TheFirstTapSelectsAProposedNumber(ContentType kind, int taps, float liftedAt)
    {
        Show($"""
            <object name="Field"><RectTransform sizeDelta="80 20"/><Image pointerTarget="true"/>
              <InputField contentType="{kind}" shown="#Field/Text" text="1" editsWhenShown="true"/>
              <object name="Text"><RectTransform anchorMin="0 0" anchorMax="1 1" sizeDelta="0 0"/><Text/></object>
            </object>
            """);
        for (int i = 0; i < taps; i++)
        {
            Hand.Touch(i, new Vector2(220, 150));
            Hand.Touch(i, new Vector2(liftedAt, 150));
            Hand.Lift(i);
        }
        Hand.Type("1");
        Hand.Type("2");
        return Get<InputField>("Field").text;
    }

    [TestCase(null, ExpectedResult = "wa", Description = "x, Backspace")]
    [TestCase(0, ExpectedResult = "wx", Description = "Backspace, x")]
    public string ASlowFrameKeepsTheOrderOfBackspaceAndLetters(int? before)
    {
        Show("""
            <object name="Field"><Image pointerTarget="true"/><InputField text="wa" editsWhenShown="true"/></object>
            """);
        Hand.Tap(KeyCode.End);
        World.Input.Next.TypedBeforeBackspace = before;
        World.Input.Next.Typed = "x";
        Hand.Tap(KeyCode.Backspace);
        return Get<InputField>("Field").text;
    }

    [TestCase(200, ExpectedResult = 200)]
    [TestCase(0, ExpectedResult = 10_000, Description = "there is no limit")]
    public int ALongPasteIsCut(int limit)
    {
        Show($"""<object name="Field"><InputField text="Once " characterLimit="{limit}"/></object>""");
        var field = Get<InputField>("Field");
        field.BeginEdit();
        field.MoveToEnd(false);
        field.Type(new string('a', 200_000));
        return field.text.Length;
    }

    [Test]
    public void AFieldSupportsCaretSelectionAndClipboard()
    {
        Show("""
            <object name="Field"><RectTransform sizeDelta="40 20"/><Image pointerTarget="true"/><Mask/>
              <InputField shown="#Field/Text" lineType="MultiLineNewline"/>
              <object name="Text"><RectTransform anchorMin="0 0" anchorMax="1 1" sizeDelta="0 0"/><Text/></object>
            </object>
            """);
        var field = Get<InputField>("Field");
        Hand.Click(Find("Field"));
        Assert.That(World.Ui.EditedField, Is.EqualTo(field));
        Hand.Type("wax and wool, candles");
        Assert.That(Area("Field/Text").X, Is.LessThan(Area("Field").X), "the end is seen");
        Assert.That(
            World.Ui.DrawList(Screen.Get<Canvas>()!).Select(static item => item.Graphic.SceneObject.Name),
            Does.Contain("Text"));
        Hand.Tap(KeyCode.Home);
        Hand.Tap(KeyCode.LeftShift, KeyCode.Right);
        Hand.Type("T");
        Assert.That(field.text, Is.EqualTo("Tax and wool, candles"));
        Hand.Tap(KeyCode.LeftControl, KeyCode.A);
        Hand.Tap(KeyCode.LeftControl, KeyCode.X);
        Assert.That(field.text, Is.Empty);
        Hand.Tap(KeyCode.LeftControl, KeyCode.V);
        Hand.Tap(KeyCode.Backspace);
        Hand.Tap(KeyCode.Return);
        Assert.That((field.text, field.IsEdited), Is.EqualTo(("Tax and wool, candle\n", true)));
        field.characterLimit = field.text.Length;
        Hand.Tap(KeyCode.Home);
        Hand.Type("x");
        Assert.That(field.text, Has.Length.EqualTo(field.characterLimit), "full");

        Hand.Press(new Vector2(5, 5));
        Assert.That(field.IsEdited, Is.False, "a press elsewhere ends it");
        field.BeginEdit();
        Find("Field").SetActive(false);
        Assert.That(World.Ui.EditedField, Is.Null);
    }

    [Test]
    public void ADropDownOpensOverAllElseUntilAChoiceOrAPressElsewhere()
    {
        Show("""
            <object name="Box">
              <RectTransform sizeDelta="90 20"/><Image pointerTarget="true"/>
              <DropDown caption="#Box/Caption" list="#Box/List" rowTemplate="Row" value="1">
                <options><item text="Reed"/><item text="Wool"/></options>
              </DropDown>
              <object name="Caption"><Text/></object>
              <object name="List" active="false">
                <RectTransform anchorMin="0 0" anchorMax="1 0" pivot="0.5 1" sizeDelta="0 0"/>
                <VerticalGroup stretch="true"/><FitContent/>
              </object>
            </object>
            <object name="Window">
              <RectTransform anchoredPosition="0 -60" sizeDelta="90 90"/><Image pointerTarget="true"/>
            </object>
            """, """
            <template name="Row"><RectTransform sizeDelta="0 20"/><Image pointerTarget="true"/><Button/>
              <object name="Text"><Text/></object>
            </template>
            """);
        var box = Get<DropDown>("Box");
        int raised = -1;
        box.onValueChanged.Add(value => raised = value);
        Assert.That(Get<Text>("Box/Caption").text, Is.EqualTo("Wool"));
        Hand.Click(Find("Box"));
        Hand.Press(new Vector2(200, 130));
        Hand.Release();
        Assert.That((raised, box.value, box.IsOpen, Get<Text>("Box/Caption").text), Is.EqualTo((0, 0, false, "Reed")));
        Hand.Click(Find("Box"));
        Hand.Press(new Vector2(5, 5));
        Assert.That(box.IsOpen, Is.False);
    }

    [Test]
    public void ATooltipAppearsAfterADelayAndStaysOnTheScreen()
    {
        Show("""
            <object name="Icon"><RectTransform anchorMin="1 0" anchorMax="1 0" pivot="1 0" sizeDelta="20 20"/>
              <Image pointerTarget="true"/><Tip shown="#Icon/Words" about="#Icon/Picture"/><object name="Picture"/>
              <object name="Words" active="false"><RectTransform pivot="0 1" sizeDelta="90 30"/><Image/></object>
            </object>
            """);
        var words = Find("Icon/Words");
        Hand.MoveTo(Find("Icon"));
        Assert.That(words.IsActive, Is.False, "not before the delay");
        Rest();
        var corner = words.Transform.Position;
        Assert.That(words.IsActive && corner is { X: 310, Y: > 40 }, Is.True, $"at {corner}");
        Find("Icon/Picture").SetActive(false);
        Frame();
        Assert.That(words.IsActive, Is.False, "its subject is inactive");
        Find("Icon/Picture").SetActive(true);
        Frame();
        Assert.That(words.IsActive);
        Hand.Click(Find("Icon"));
        Rest();
        Assert.That(words.IsActive, Is.False, "a click hides it");
        Hand.MoveTo(new Vector2(5, 5));
        Hand.MoveTo(Find("Icon"));
        Rest();
        Find("Icon").SetActive(false);
        Assert.That((words.IsActive, words.Parent), Is.EqualTo((false, Find("Icon"))));
    }

    [TestCase(0.5f, 0.5f, Description = "above the finger")]
    [TestCase(0, 0.3f, Description = "at the left edge")]
    [TestCase(1, 0.7f, Description = "at the right edge")]
    [TestCase(0, 1, Description = "no room above")]
    [TestCase(1, 1, Description = "nor to the right")]
    public void AHeldFingerCoversNoTooltip(float x, float y)
    {
        Show($"""
            <object name="Icon"><RectTransform anchorMin="{x} {y}" anchorMax="{x} {y}" pivot="{x} {y}" sizeDelta="20 20"/>
              <Image pointerTarget="true"/><Button/><Tip shown="#Icon/Words"/>
              <object name="Words" active="false"><RectTransform pivot="0 1" sizeDelta="90 60"/><Image/></object>
            </object>
            """);
        int clicks = 0;
        Get<Button>("Icon").onClick.Add(() => clicks++);
        var (words, finger) = (Find("Icon/Words"), Hand.MiddleOf(Find("Icon")));
        Hand.Touch(1, finger);
        Assert.That(words.IsActive, Is.False, "not before the delay");
        Rest();
        Assert.That(words.IsActive);
        var corner = words.Transform.Position.AsVector2();
        Assert.That(corner is { X: >= 0 and <= 310, Y: >= 60 and <= 300 }, Is.True, $"on the screen: {corner}");
        var nearest = Vector2.Clamp(finger, corner - new Vector2(0, 60), corner + new Vector2(90, 0));
        Assert.That(Vector2.Distance(nearest, finger), Is.GreaterThan(40), $"{corner}");
        Hand.Lift(1);
        Assert.That((words.IsActive, clicks), Is.EqualTo((false, 1)), "it still presses the button");
    }

    [Test]
    public void OnlyTheLastFingerReadsTooltipsAndNotWhileItDrags()
    {
        Show("""
            <object name="Tile"><RectTransform sizeDelta="60 20"/>
              <Image pointerTarget="true"/><Witness/><Tip shown="#Tile/Words"/>
              <object name="Words" active="false"><RectTransform pivot="0 1" sizeDelta="90 30"/><Image/></object>
            </object>
            """);
        var (words, tile) = (Find("Tile/Words"), Hand.MiddleOf(Find("Tile")));
        Hand.Touch(1, new Vector2(20, 20));
        Hand.Touch(2, tile);
        Rest();
        Assert.That(words.IsActive, "while the first finger holds a stick");
        Hand.Touch(3, new Vector2(20, 280));
        Assert.That(words.IsActive, Is.False);
        Hand.Lift(3);
        Hand.Touch(4, tile);
        Hand.Touch(4, tile + new Vector2(20, 0));
        Rest();
        Assert.That(words.IsActive, Is.False, "it would cover where to drop the thing");
    }

    [Test]
    public void ASliderFollowsTheFingerFromTheFirstPixel()
    {
        Show("""
            <object name="Slider">
              <RectTransform sizeDelta="100 20"/><Image pointerTarget="true"/><Slider max="10" value="3"/>
            </object>
            """);
        var raised = new List<float>();
        Get<Slider>("Slider").onValueChanged.Add(raised.Add);
        Assert.That(Get<Slider>("Slider").value, Is.EqualTo(3));
        Hand.Press(new Vector2(200, 150));
        Hand.MoveTo(new Vector2(205, 150));
        Hand.MoveTo(new Vector2(900, 150));
        Hand.MoveTo(new Vector2(901, 150));
        Assert.That(raised, Is.EqualTo(new[] { 5, 5.5f, 10 }));
    }

    private void Rest()
    {
        for (int i = 0; i < 30; i++)
            Frame();
    }
}
