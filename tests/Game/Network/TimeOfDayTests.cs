namespace Vantrel.Game.Tests.Network;

public class TimeOfDayTests : GameTest
{
    [TestCase("10:00:00", 60, ExpectedResult = 12)]
    [TestCase("10:00:30", 60, ExpectedResult = 0)]
    [TestCase("10:00:30", 0, ExpectedResult = 12, Description = "the time stands still")]
    public float TheInitialTimeOfDayFollowsTheSystemClock(string time, float secondsToOneDay)
    {
        var clock = new DefaultDayNightTimeUpdater { secondsToOneDay = secondsToOneDay };
        clock.Start(TimeSpan.Parse(time));
        clock.UpdateTimeOfDay(1);
        return clock.TimeOfDay;
    }

    [Test]
    public void TheDayGoesOnWithTheGameAndTurnsTheSun()
    {
        var clock = new DefaultDayNightTimeUpdater();
        clock.SetTimeOfDay(23.9f);
        World.Frame(0.25);
        clock.UpdateTimeOfDay(99);
        Assert.That(clock.TimeOfDay, Is.EqualTo(0).Within(1e-4), "a quarter of a second is 0.1 hours");
        World.TimeScale = 0;
        World.Frame(0.25);
        clock.UpdateTimeOfDay(99);
        Assert.That(clock.TimeOfDay, Is.EqualTo(0).Within(1e-4));

        var sky = new SceneObject("Sky").Add<SampleDayNightTimeApplyer>();
        sky.directionalLight = new SceneObject("Sun").Add<Light>();
        sky.ambientColor.keys = [new ColorKey { at = 0, color = Color.Black }, new ColorKey { at = 1, color = Color.White }];
        sky.timeOfDayPercent = 0.25f;
        World.TimeScale = 1;
        World.Frame(0.1);
        Assert.That(World.Rendering.AmbientColor.R, Is.EqualTo(0.25f).Within(1e-5));
        Assert.That(sky.directionalLight.Transform.Forward.Y, Is.EqualTo(0).Within(1e-5), "it rises at six");
    }
}
