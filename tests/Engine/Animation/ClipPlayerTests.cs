namespace Vantrel.Engine.Tests.Animation;

public class ClipPlayerTests
{
    private World world = null!;
    private World.Entry entry;
    private ClipPlayer player = null!;

    [SetUp]
    public void MakeFigure()
    {
        world = new World { HasGraphics = true };
        entry = world.Enter();
        player = AnimatorTests.MakeSkeleton().Add<ClipPlayer>();
        player.Store("Idle", AnimatorTests.Still("Idle", 0));
        player.Store("Hurt", AnimatorTests.Still("Hurt", 4));
        player.CrossFade("Idle", 0);
    }

    [TearDown]
    public void EndWorld()
    {
        entry.Dispose();
        world.Dispose();
    }

    private float Height => player.SceneObject.Children[0].Transform.LocalPosition.Y;

    [Test]
    public void AClipPlaysUntilItHasFadedOut()
    {
        player.CrossFade("Hurt", 0.4f);
        world.Frame(0.1);
        Assert.That(Height, Is.EqualTo(1).Within(1e-3));
        Assert.That(player.IsPlaying("Idle") && player.IsPlaying("Hurt"));
        world.Frame(0.2);
        world.Frame(0.2);
        Assert.That(Height, Is.EqualTo(4));
        Assert.That(player.IsPlaying("Idle"), Is.False);
    }

    [Test]
    public void ANonLoopingClipHoldsItsLastPoseUntilTheNextFade()
    {
        player.WrapMode = WrapMode.Once;
        player.SetSpeed("Hurt", 2);
        player.CrossFade("Hurt", 0);
        world.Frame(0.2);
        world.Frame(0.2);
        Assert.That(player.IsPlaying("Hurt"));
        world.Frame(0.2);
        Assert.That(player.IsPlaying("Hurt"), Is.False, "half a second at double speed");
        world.Frame(0.2);
        Assert.That(Height, Is.EqualTo(4));
        player.CrossFade("Idle", 0);
        world.Frame(0.1);
        Assert.That(Height, Is.Zero);
    }

    [Test]
    public void ReplacingAPlayingClipKeepsItsPoseUntilTheNextFade()
    {
        player.CrossFade("Hurt", 0);
        player.Store("Hurt", AnimatorTests.Still("Hurt", 8));
        world.Frame(0.1);
        Assert.That((Height, player.IsPlaying("Hurt")), Is.EqualTo((4, false)));
        player.CrossFade("Hurt", 0.2f);
        world.Frame(0.1);
        Assert.That(Height, Is.EqualTo(6).Within(1e-3));
    }
}
