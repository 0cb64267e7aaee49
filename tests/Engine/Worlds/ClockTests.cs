namespace Vantrel.Engine.Tests.Worlds;

public class ClockTests
{
    [Test]
    public void APauseStopsGameTimeButNotRealTime()
    {
        var world = new World { TimeScale = 0 };
        for (int i = 0; i < 10; i++)
            world.Frame(0.1);
        Assert.That((world.Time, world.RealTime), Is.EqualTo((0, 1)).Within(1e-9));
    }

    [Test]
    public void AStandstillPassesInRealTimeAlone()
    {
        var world = new World();
        world.Frame(60);
        Assert.That((world.DeltaTime, world.RealDelta), Is.EqualTo((0.25f, 0.25f)));
        Assert.That((world.RealTime, world.FrameSeconds), Is.EqualTo((60, 60)));
    }
}
