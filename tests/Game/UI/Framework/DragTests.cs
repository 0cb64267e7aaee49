namespace Vantrel.Game.Tests.UI;

public class DragTests : UITest
{
    private SceneObject bag = null!;
    private Piece piece = null!;

    private SceneObject Slots => bag.Find("Slots")!;

    [SetUp]
    public void OpenBag()
    {
        bag = Show("""
            <template name="Shown">
              <RectTransform anchorMin="0 0" anchorMax="1 1" sizeDelta="0 0"/>
              <object name="Slots"><RectTransform sizeDelta="300 60"/><HorizontalGroup/>
                <use template="Slot" name="A"/><use template="Slot" name="B"/><use template="Slot" name="C"/>
              </object>
            </template>
            <template name="Slot">
              <RectTransform sizeDelta="60 60"/><Image pointerTarget="true"/><Button/><Piece/><Taker/>
            </template>
            """);
        piece = Slots.Find("A")!.Get<Piece>()!;
    }

    [Test]
    public void AnElementFollowsThePointerAndReturnsToItsSlot()
    {
        var home = Hand.MiddleOf(piece.SceneObject);
        Hand.Press(piece.SceneObject);
        Hand.MoveTo(Slots.Find("C")!);
        Assert.Multiple(() =>
        {
            Assert.That(piece.Transform.Position.X, Is.EqualTo(Hand.MiddleOf(Slots.Find("C")!).X));
            Assert.That(piece.Rect.Size, Is.EqualTo(new Vector2(60)));
            Assert.That(UIDragHandler.DraggingObjects, Has.Count.EqualTo(1));
            Assert.That(Slots.Find("B")!.Transform.Position.X, Is.EqualTo(home.X + 60), "the others keep their places");
        });
        Hand.Release();
        Assert.That((Taker.Taken(World), piece.FellBack), Is.EqualTo(("A>C", false)));
        Assert.That((piece.SceneObject.SiblingIndex, Hand.MiddleOf(piece.SceneObject)), Is.EqualTo((0, home)));
        Assert.That(
            (UIDragHandler.DraggingObjects.Count, Slots.Children.Count, piece.SceneObject.Get<Button>()!.interactable),
            Is.EqualTo((0, 3, true)));
    }

    [Test]
    public void AClosedWindowCutsTheDragOff([Values] bool isDestroyed)
    {
        Hand.Press(piece.SceneObject);
        Hand.MoveTo(new Vector2(20, 20));
        if (isDestroyed)
            World.Destroy(bag);
        else
            bag.SetActive(false);
        Frame();
        Hand.Release();
        Assert.That(
            (UIDragHandler.DraggingObjects.Count, piece.FellBack, Canvas.Children.Count),
            Is.EqualTo((0, false, isDestroyed ? 0 : 1)));
    }

    [Test]
    public void AnElementDestroyedInMidDragLeavesNoGap()
    {
        Hand.Press(piece.SceneObject);
        Hand.MoveTo(new Vector2(20, 20));
        World.Destroy(piece.SceneObject);
        Frame();
        Hand.Release();
        Assert.That(Slots.Children.Select(slot => slot.Name), Is.EqualTo(new[] { "B", "C" }));
    }

    [Test]
    public void ARefusedDragMovesNothingAndHasNoConsequence()
    {
        piece.Refuses = true;
        piece.SceneObject.Get<Button>()!.interactable = false;
        Hand.Press(piece.SceneObject);
        Hand.MoveTo(new Vector2(20, 20));
        piece.Refuses = false;
        Hand.Release();
        Assert.That(
            (piece.FellBack, piece.SceneObject.Parent, piece.SceneObject.Get<Button>()!.interactable),
            Is.EqualTo((false, Slots, false)));
    }

    public sealed class Piece : UIDragHandler
    {
        public bool Refuses { get; set; }

        public bool FellBack { get; private set; }

        public override bool CanDrag => !Refuses;

        protected override void OnEndDrag(PointerEvent pointer)
        {
            base.OnEndDrag(pointer);
            FellBack |= !isDropped && CanDrag;
        }
    }

    public sealed class Taker : Widget
    {
        public static string Taken(World world) => world.Get<Story>().Text;

        protected override void OnDrop(PointerEvent pointer)
        {
            if (pointer.Dragged?.Get<UIDragHandler>() is not { isDropped: false } drag)
                return;
            drag.isDropped = true;
            World.Get<Story>().Text += $"{pointer.Dragged.Name}>{SceneObject.Name}";
        }

        private sealed class Story
        {
            public string Text { get; set; } = "";
        }
    }
}
