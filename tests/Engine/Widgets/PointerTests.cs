namespace Vantrel.Engine.Tests.Widgets;

public class PointerTests : WidgetTest
{
    private const string TWO_SLOTS = """
        <object name="Slot" position="0 0 0">
          <RectTransform anchorMin="0 0" anchorMax="0 0" anchoredPosition="50 50" sizeDelta="40 40"/>
          <Image pointerTarget="true"/><Button/><Witness/>
        </object>
        <object name="Other">
          <RectTransform anchorMin="0 0" anchorMax="0 0" anchoredPosition="150 50" sizeDelta="40 40"/>
          <Image pointerTarget="true"/><Witness/>
        </object>
        """;

    private string Received => string.Join(" ", World.Get<Witness.EventLog>().Events);

    [Test]
    public void AReleaseSendsUpThenClickThenDropThenEndOfDrag()
    {
        Show(TWO_SLOTS);
        Hand.Press(new Vector2(50, 50));
        Hand.MoveTo(new Vector2(56, 50));
        Hand.Release();
        Assert.That(Received, Is.EqualTo("Slot:Down Slot:Up Slot:Click"),
            "a movement below the drag threshold still clicks");

        World.Get<Witness.EventLog>().Events.Clear();
        Hand.Press(new Vector2(50, 50));
        Hand.MoveTo(new Vector2(150, 50));
        Hand.Release();
        Assert.That(Received, Is.EqualTo("Slot:Down Slot:Begin Slot:Drag Slot:Up Other:Drop(Slot) Slot:End"));
    }

    [Test]
    public void ADragIsCancelledWhenItsObjectIsHiddenOrDestroyed([Values] bool isDestroyed)
    {
        Show(TWO_SLOTS);
        Hand.Press(new Vector2(50, 50));
        Hand.MoveTo(new Vector2(150, 50));
        if (isDestroyed)
            World.Destroy(Find("Slot"));
        else
            Find("Slot").SetActive(false);
        Frame();
        Hand.Release();
        Assert.That(Received, Is.EqualTo("Slot:Down Slot:Begin Slot:Drag Slot:Cut"));
    }

    [TestCase("closes", ExpectedResult = "Slot:Cut")]
    [TestCase("has just opened and closes", ExpectedResult = "Slot:Cut")]
    [TestCase("moves away", ExpectedResult = "Slot:Cut")]
    [TestCase("uncovers another", ExpectedResult = "Slot:Cut")]
    [TestCase("gives way to a new one", ExpectedResult = "New:Drop(Slot) Slot:End")]
    [TestCase("gives way to its neighbour", ExpectedResult = "New:Drop(Slot) Slot:End")]
    public string NothingIsDroppedOnWhatLayBehindAWindowThat(string deed)
    {
        Show(
            TWO_SLOTS + """<use template="Window" name="New"/> <use template="Window" name="Old"/>""",
            """
            <template name="Window">
              <RectTransform anchorMin="0 0" anchorMax="0 0" anchoredPosition="150 50" sizeDelta="60 60"/>
              <NavigationGroup/><Image pointerTarget="true"/><Witness/>
            </template>
            """);
        var (old, other) = (Get<RectTransform>("Old"), Get<RectTransform>("New"));
        var (place, beside) = (old.anchoredPosition, new Vector2(250, 50));
        other.SceneObject.SetActive(deed is "uncovers another" or "gives way to its neighbour");
        other.anchoredPosition = deed == "gives way to its neighbour" ? beside : place;
        old.SceneObject.SetActive(deed != "has just opened and closes");
        Hand.Press(new Vector2(50, 50));
        Hand.MoveTo(place);
        old.SceneObject.SetActive(true);
        Frame();
        if (deed == "moves away")
            old.anchoredPosition = beside;
        else
            old.SceneObject.SetActive(false);
        if (deed == "gives way to a new one")
            other.SceneObject.SetActive(true);
        other.anchoredPosition = place;
        Hand.Release();
        return Received.Replace("Slot:Down Slot:Begin Slot:Drag Slot:Up ", "");
    }

    [Test]
    public void TwoFingersDragTwoThings()
    {
        Show(TWO_SLOTS);
        void Touch(TouchPhase phase, float x, params int[] fingers)
        {
            foreach (int finger in fingers)
                World.Input.Next.Touches.Add(new Touch(finger, phase, new Vector2(x + finger * 100, 50), default));
            Frame();
        }
        Touch(TouchPhase.Began, 50, 0, 1);
        Touch(TouchPhase.Moved, 65, 0, 1);
        Touch(TouchPhase.Ended, 65, 0);
        Touch(TouchPhase.Ended, 65, 1);
        Assert.That(Received, Is.EqualTo(
            "Slot:Down Other:Down Slot:Begin Slot:Drag Other:Begin Other:Drag "
            + "Slot:Up Slot:Drop(Slot) Slot:End Other:Up Other:Drop(Other) Other:End"));
    }

    [TestCase(0, 30, 0, ExpectedResult = "List", Description = "a swipe")]
    [TestCase(30, 10, 0, ExpectedResult = "Thing", Description = "to a place beside the list")]
    [TestCase(0, 30, 30, ExpectedResult = "Thing", Description = "a rest picks it up")]
    [TestCase(0, 30, 0, 1, ExpectedResult = "Thing", Description = "the list shows all that it holds")]
    public string? AFingerScrollsAListOrDragsAThingInIt(float x, float y, int restFrames, int things = 9)
    {
        string rows = string.Concat(Enumerable.Range(0, things).Select(static i => $"""
            <object name="Thing"><RectTransform sizeDelta="100 40"/><Image pointerTarget="true"/><Witness/></object>
            """));
        Show($"""
            <object name="List">
              <RectTransform sizeDelta="100 100"/><Image pointerTarget="true"/><Mask/><ScrollView content="#List/Rows"/>
              <object name="Rows"><RectTransform anchorMin="0 1" anchorMax="1 1" pivot="0.5 1" sizeDelta="0 0"/>
                <VerticalGroup/><FitContent/>{rows}
              </object>
            </object>
            """);
        Hand.Touch(1, new Vector2(200, 180));
        for (int i = 0; i < restFrames; i++)
            Frame();
        Hand.Touch(1, new Vector2(200 + x / 2, 180 + y / 2));
        Hand.Touch(1, new Vector2(200 + x, 180 + y));
        bool hasScrolled = Get<ScrollView>("List").vertical < 1;
        return Received.Contains("Drag") ? "Thing" : hasScrolled ? "List" : null;
    }

    [Test]
    public void HitsAreFrontMostFirstRegardlessOfOpacity()
    {
        Show("""
            <object name="Back"><Image pointerTarget="true"/>
              <object name="Child"><Image pointerTarget="true"/></object>
            </object>
            <object name="Faded"><OpacityGroup alpha="0"/><Image pointerTarget="true"/></object>
            <object name="Decoration"><Image/></object>
            <object name="Off"><Canvas enabled="false"/><Image pointerTarget="true"/></object>
            """);
        var middle = new Vector2(200, 150);
        Assert.That(World.Ui.HitsAt(middle).Select(hit => hit.SceneObject.Name),
            Is.EqualTo(new[] { "Faded", "Child", "Back" }));
        var drawn = World.Ui.DrawList(Screen.Get<Canvas>()!).Select(item => item.Graphic.SceneObject.Name);
        Assert.That(drawn, Is.EqualTo(new[] { "Back", "Child", "Decoration" }));

        Find("Back").MoveToLast();
        Find("Back/Child").SetActive(false);
        Assert.That(World.Ui.HitsAt(middle)[0].SceneObject.Name, Is.EqualTo("Back"));
        World.Destroy(Find("Back"));
        Assert.That(World.Ui.HitsAt(middle)[0].SceneObject.Name, Is.EqualTo("Faded"));
    }

    [Test]
    public void OnlyTheMainButtonPressesButtons()
    {
        Show(TWO_SLOTS);
        int clicks = 0;
        Get<Button>("Slot").onClick.Add(() => clicks++);
        Hand.Click(Find("Slot"), KeyCode.Mouse1);
        Assert.That((clicks, Received), Is.EqualTo((0, "Slot:Click")));
        Hand.Click(Find("Slot"));
        Get<Button>("Slot").interactable = false;
        Hand.Click(Find("Slot"));
        Get<Button>("Slot").interactable = World.Input.IsCursorLocked = true;
        Hand.Click(Find("Slot"));
        Assert.That(clicks, Is.EqualTo(1));
        Get<Button>("Slot").onClick.Invoke();
        Assert.That(clicks, Is.EqualTo(2));
    }

    [Test]
    public void AGamepadNavigatesFromTheControlThatCodeSelected()
    {
        Show("""
            <HorizontalGroup/>
            <object name="A"><Image pointerTarget="true"/><Button/></object>
            <object name="B"><Image pointerTarget="true"/><Button/></object>
            <object name="C"><Image pointerTarget="true"/><Button/></object>
            """);
        string pressed = "";
        foreach (string name in (string[])["A", "B", "C"])
            Get<Button>(name).onClick.Add(() => pressed += name);
        Hand.Click(Find("A"));
        Hand.Tap(KeyCode.GamepadRight);
        Hand.Tap(KeyCode.GamepadSouth);
        Assert.That(pressed, Is.EqualTo("A"), "the jump button doesn't press what the mouse selected");

        World.Ui.Selected = Find("A");
        Hand.Tap(KeyCode.GamepadRight);
        Hand.Tap(KeyCode.GamepadSouth);
        World.Input.Next.LeftStick = new Vector2(0.9f, 0.1f);
        Frame();
        Hand.Tap(KeyCode.GamepadSouth);
        Assert.That(pressed, Is.EqualTo("ABC"));
    }

    [Test]
    public void SceneObjectsAreHoveredUnlessAWidgetCoversThem()
    {
        Show("""
            <object name="Window">
              <RectTransform anchoredPosition="100 0" sizeDelta="40 40"/><Image pointerTarget="true"/>
            </object>
            """);
        new SceneObject("Camera").Add<Camera>();
        var thing = new SceneObject("Thing").Add<BoxCollider>();
        thing.SceneObject.Add<Noticer>();
        thing.size = new Vector3(20, 0.5f, 1);
        thing.Transform.Position = new Vector3(0, 0, 10);
        foreach (var point in (Vector2[])[new(200, 150), new(300, 150), new(210, 150), new(200, 290)])
            Hand.MoveTo(point);
        Assert.That(Received, Is.EqualTo("Thing:on Thing:off Thing:on Thing:off"));
    }

    public sealed class Noticer : Component
    {
        protected internal override void OnHoverBegin() => World.Get<Witness.EventLog>().Events.Add("Thing:on");

        protected internal override void OnHoverEnd() => World.Get<Witness.EventLog>().Events.Add("Thing:off");
    }

    /// <summary>Records the pointer events that it receives.</summary>
    public sealed class Witness : Widget
    {
        protected internal override void OnPointerDown(PointerEvent pointer) => Record("Down");

        protected internal override void OnPointerUp(PointerEvent pointer) => Record("Up");

        protected internal override void OnPointerClick(PointerEvent pointer) => Record("Click");

        protected internal override void OnBeginDrag(PointerEvent pointer) => Record("Begin");

        protected internal override void OnDrag(PointerEvent pointer) => Record("Drag");

        protected internal override void OnEndDrag(PointerEvent pointer) => Record("End");

        protected internal override void OnDragCut(PointerEvent pointer) => Record("Cut");

        protected internal override void OnDrop(PointerEvent pointer) => Record($"Drop({pointer.Dragged?.Name})");

        private void Record(string text) => World.Get<EventLog>().Events.Add($"{SceneObject.Name}:{text}");

        public sealed class EventLog
        {
            public List<string> Events { get; } = [];
        }
    }
}
