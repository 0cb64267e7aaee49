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
}
