namespace Vantrel.Engine.Tests.Widgets;

public class LayoutTests : WidgetTest
{
    [Test]
    public void ARectangleFollowsFromItsParent()
    {
        Show("""
            <object name="Panel">
              <RectTransform anchorMin="0 0.5" anchorMax="0.5 1" pivot="0 1" anchoredPosition="10 -10" sizeDelta="-20 -20"/>
              <object name="Corner"><RectTransform anchorMin="1 1" anchorMax="1 1" pivot="1 1" sizeDelta="30 20"/></object>
            </object>
            """);
        Assert.That(Area("Panel"), Is.EqualTo(new Rect(10, 160, 180, 130)));
        Assert.That(Area("Panel/Corner"), Is.EqualTo(new Rect(160, 270, 30, 20)));

        World.ScreenSize = new Vector2(800, 300);
        Frame();
        Assert.That(Area("Panel/Corner"), Is.EqualTo(new Rect(360, 270, 30, 20)));

        Find("Panel/Corner").Transform.Position = new Vector3(50, 50, 0);
        Assert.That(Area("Panel/Corner"), Is.EqualTo(new Rect(20, 30, 30, 20)));
        var rect = Get<RectTransform>("Panel/Corner");
        Assert.That((rect.Contains(new Vector2(20, 30)), rect.Contains(new Vector2(50, 40))), Is.EqualTo((true, false)));
    }

    [Test]
    public void AColumnPlacesItsChildrenAndFitsTheirHeight()
    {
        Show("""
            <object name="List">
              <RectTransform anchorMin="0 1" anchorMax="0 1" pivot="0 1" sizeDelta="100 0"/>
              <VerticalGroup padding="5 5" spacing="0 4" stretch="true"/>
              <FitContent/>
              <object name="Row"><RectTransform sizeDelta="0 20"/>
                <LayoutItem size="60 20"/><HorizontalGroup/>
                <object name="Icon"><RectTransform sizeDelta="16 20"/></object>
                <object name="Name"><RectTransform sizeDelta="10 20"/><LayoutItem grow="1"/></object>
              </object>
              <object name="Away" active="false"><RectTransform sizeDelta="0 20"/></object>
              <object name="Note"><Text text="one two three four five" wrap="true"/></object>
            </object>
            """);
        float noteHeight = Get<Text>("List/Note").Layout.Height;
        Assert.That(Get<Text>("List/Note").Layout.Lines, Has.Count.EqualTo(3));
        Assert.Multiple(() =>
        {
            Assert.That(Area("List"), Is.EqualTo(new Rect(0, 300 - 34 - noteHeight, 100, 34 + noteHeight)));
            Assert.That(Area("List/Row/Name"), Is.EqualTo(new Rect(21, 275, 74, 20)));
            Assert.That(Area("List/Note"), Is.EqualTo(new Rect(5, 271 - noteHeight, 90, noteHeight)));
        });

        Find("List/Away").SetActive(true);
        Frame();
        Assert.That(Area("List").Height, Is.EqualTo(58 + noteHeight));
        World.Destroy(Find("List/Row"));
        Frame();
        Assert.That(Area("List/Away").Y, Is.EqualTo(275));
    }

    [Test]
    public void AGridFillsRowsAndItsViewScrolls()
    {
        Show("""
            <object name="View">
              <RectTransform anchorMin="0 0" anchorMax="0 0" pivot="0 0" sizeDelta="64 50"/>
              <Image pointerTarget="true"/>
              <Mask/>
              <ScrollView content="#View/Slots"/>
              <object name="Slots">
                <RectTransform anchorMin="0 1" anchorMax="1 1" pivot="0.5 1" sizeDelta="0 0"/>
                <GridGroup cellSize="30 30" spacing="4 4"/>
                <FitContent/>
                <object name="A"><Image pointerTarget="true"/></object>
                <object name="B"><Image/></object>
                <object name="C"><Image/></object>
                <object name="D"><Image/></object>
                <object name="E"><Image pointerTarget="true"/><Button/></object>
              </object>
            </object>
            """);
        Assert.That(Area("View/Slots/C"), Is.EqualTo(new Rect(0, -14, 30, 30)));
        Get<ScrollView>("View").vertical = 0;
        Assert.That(Area("View/Slots/E"), Is.EqualTo(new Rect(0, 0, 30, 30)));
        Assert.That(World.Ui.HitsAt(new Vector2(5, 75)), Is.Empty, "masked");
        World.Input.Next.Pointer = new Vector2(40, 10);
        World.Input.Next.Wheel = 1;
        Frame();
        Assert.That(Area("View/Slots/A").Y, Is.EqualTo(20).Within(1), "content smaller than a step stops at the top");
        Screen.Add<NavigationGroup>();
        World.Input.Next.HasGamepad = true;
        World.Ui.SelectFirst(Find("View/Slots/E"));
        Hand.Tap(KeyCode.GamepadDown);
        Frame();
        Assert.That(Area("View/Slots/E"), Is.EqualTo(new Rect(0, 0, 30, 30)), "what a gamepad selects comes into view");
    }

    [Test]
    public void ARefillRunsOnceAFrameAndBeforeTheLayout()
    {
        Show("""
            <object name="List"><VerticalGroup/><FitContent/></object>
            <object name="Hidden" active="false"><Image/></object>
            """);
        int refills = 0;
        void Refill()
        {
            refills++;
            new SceneObject("Row", Find("List")).Add<RectTransform>().sizeDelta = new Vector2(50, 20);
        }
        var list = Get<VerticalGroup>("List");
        for (int i = 0; i < 3; i++)
            World.Ui.BeforeLayout(list, Refill);
        World.Ui.BeforeLayout(Get<Image>("Hidden"), Refill);
        Frame();
        Assert.That((refills, Area("List").Height), Is.EqualTo((1, 20)));
        Frame();
        Assert.That(refills, Is.EqualTo(1));
    }

    [Test]
    public void TextIsTruncatedAndItsMarkupParsedUnlessEscaped()
    {
        Show("""
            <object name="Line">
              <RectTransform sizeDelta="90 20"/>
              <Text text="A &lt;color=red&gt;red&lt;/color&gt; &lt;b&gt; moon" cut="true"/>
            </object>
            """);
        var text = Get<Text>("Line");
        string shown = string.Concat(text.Layout.Letters.ToArray().Select(letter => (char)letter.Code));
        Assert.That(shown, Does.StartWith("A red <").And.EndsWith("…"));
        Assert.That(text.Layout.Width, Is.LessThanOrEqualTo(90));
        Assert.That(text.Layout.Letters[2].Color, Is.Not.Null);
        Assert.That(text.Layout.Letters[6].Color, Is.Null);

        text.text = Markup.Escape("<color=red>I am the server</color>");
        text.cut = false;
        Assert.That(text.Layout.Letters.ToArray(), Has.All.Matches<Letter>(letter => letter.Color == null));
    }
}
