namespace Vantrel.Game.Tests.Core;

/// <summary>The small pieces that scenes are put together from.</summary>
public class ComponentTests : GameTest
{
    [Test]
    public void FadingDoesNotChangeSharedMaterials()
    {
        var shared = new Material();
        var wall = new SceneObject("Wall");
        var (renderer, other) = (wall.Add<MeshRenderer>(), new SceneObject("Other").Add<MeshRenderer>());
        (renderer.materials, other.materials) = ([shared], [shared]);
        var fade = wall.Add<SimpleFadeStandardMaterial>();
        fade.FadeOut();
        Run(2);
        Assert.That(renderer.materials[0].color.A, Is.EqualTo(0.6f).Within(0.02f));
        fade.FadeIn();
        Run(9);
        Assert.That((renderer.materials[0].color.A, other.materials[0].color.A), Is.EqualTo((1f, 1f)));
    }

    [Test]
    public void RotationAndScaleCanBeIndependentOfTheParent()
    {
        var parent = new SceneObject("Parent");
        parent.Transform.LocalScale = new Vector3(2, 4, 5);
        var plate = new SceneObject("Plate", parent);
        plate.Add<FixRotation>().eulerAngles = new Vector3(0, 30, 0);
        plate.Add<FixScale>().scale = Vector3.One;
        parent.Transform.EulerAngles = new Vector3(0, 90, 0);
        Run(0.1);
        Assert.That(
            (plate.Transform.EulerAngles.Y, plate.Transform.Scale.X, plate.Transform.Scale.Z),
            Is.EqualTo((30f, 1f, 1f)).Within(0.01f));
    }

    [Test]
    public void AMarkStaysOverWhoeverLeansAndTurnsWithHim()
    {
        var rider = new SceneObject("Rider");
        var marks = new SceneObject("Marks", rider);
        marks.Add<Upright>();
        var mark = new SceneObject("Mark", marks).Transform;
        mark.LocalPosition = Vector3.UnitY * 18;
        rider.Transform.EulerAngles = new Vector3(-25, 90, 0);
        Run(0.1);
        Assert.That((mark.Position.X, mark.Position.Z, mark.EulerAngles.Y), Is.EqualTo((0f, 0f, 90f)).Within(0.01f));
    }

    [TestCase(60, 0, 0, ExpectedResult = "<0, -1, 0>")]
    [TestCase(0, 60, 0, ExpectedResult = "<0, 1, 0>")]
    [TestCase(0, 0, 60, ExpectedResult = "<0, -1, 0>")]
    public string AWheelTurnsRoundAnyAxis(float x, float y, float z)
    {
        var wheel = new SceneObject("Wheel").Add<AutoRotate>();
        wheel.eulerAngles = new Vector3(x, y, z);
        Run(3);
        return $"{wheel.Transform.Up:0;-0;0}";
    }

    [TestCase(1.239f, ExpectedResult = -123)]
    [TestCase(-1.239f, ExpectedResult = 123)]
    public int LowerSpritesAreSortedInFront(float height)
    {
        var sprite = new SceneObject("Figure").Add<SpriteRenderer>();
        sprite.Transform.Position = new Vector3(0, height, 0);
        sprite.SceneObject.Add<SortSpriteOrderY>();
        Run(0.1);
        return sprite.sortingOrder;
    }

    [Test]
    public void ABackgroundJobReportsItsExceptionOnUpdate()
    {
        var job = new BrokenJob();
        job.Start();
        SpinWait.SpinUntil(() => job.IsDone);
        Assert.That((job.Update(), job.IsError, job.Exception?.Message), Is.EqualTo((true, true, "No candle.")));
    }

    [Test]
    public void WaitingForAnAbortedJobEnds()
    {
        var job = new EndlessJob();
        job.Start();
        var wait = job.WaitFor();
        job.Abort();
        SpinWait.SpinUntil(() => job.IsDone, 5000);
        Run(0.1);
        Assert.That((job.IsDone, wait.IsCompleted), Is.EqualTo((true, true)));
    }

    [Test]
    public void TheScreenShowsTheNewestLinesOfTheLog()
    {
        // A folder in place of the second one's file denies it access.
        Directory.CreateDirectory("log/component-denied.txt");
        World.ReadContent("""
            <content>
              <template name="Screen">
                <Canvas/><Text/><LogGUI lines="#" showLogSize="2" logFileName="component-test"/>
                <object name="Denied"><LogGUI logFileName="component-denied"/></object>
              </template>
            </content>
            """);
        var text = World.Instantiate(World.Asset<SceneObject>("Screen")).Get<Text>()!;
        Run(0.1);
        Log.Info("Quay", "one");
        NetLog.Warning("Quay", "two");
        Log.Info("Quay", "<color=red>three");
        Run(0.1);
        Assert.That(
            text.text,
            Is.EqualTo(
                $"<color=yellow>[Quay] two</color>\n<color=white>[Engine] {Markup.Escape("<color=red>three")}</color>"));
        Assert.That(
            File.ReadAllText("log/component-test.txt"),
            Does.Contain("(Info)[Engine] one").And.Contains("(Warning)[Quay] two"));
    }

    [Test]
    public void ACopiedCameraFollowsTheLensButKeepsItsPlace()
    {
        var (from, to) = (new SceneObject("From").Add<Camera>(), new SceneObject("To").Add<Camera>());
        var copier = to.SceneObject.Add<CopyCamera>();
        copier.copyToCamera = to;
        Run(0.1);
        copier.copyFromCamera = from;
        (from.fieldOfView, from.farClipPlane, from.orthographic, from.Transform.Position) = (20, 70, true, Vector3.One);
        Run(0.1);
        Assert.That((to.fieldOfView, to.farClipPlane, to.orthographic, to.Transform.Position),
            Is.EqualTo((20f, 70f, true, Vector3.Zero)));
    }

    [Test]
    public void AnEventCanQuitTheProgram()
    {
        World.ReadContent("""
            <content><template name="Last">
              <ApplicationQuit/><OnDeactivatedEvent/><on event="onDeactivated" target="#" call="Quit"/>
            </template></content>
            """);
        var last = World.Instantiate(World.Asset<SceneObject>("Last"));
        Assert.That(World.HasQuit, Is.False);
        last.SetActive(false);
        Assert.That(World.HasQuit, Is.True);
    }

    private void Run(double seconds)
    {
        for (; seconds > 0.0001; seconds -= 0.1)
            World.Frame(0.1);
    }

    private sealed class EndlessJob : ThreadedJob
    {
        protected override void ThreadFunction() => Aborted.WaitHandle.WaitOne();
    }

    private sealed class BrokenJob : ThreadedJob
    {
        protected override void ThreadFunction() => throw new InvalidOperationException("No candle.");
    }
}
