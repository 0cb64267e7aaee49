namespace Vantrel.Engine.Tests.Worlds;

public class RoutineTests
{
    private readonly List<string> events = [];
    private World world = null!;
    private World.Entry entry;

    [SetUp]
    public void MakeWorld()
    {
        events.Clear();
        world = new World();
        entry = world.Enter();
    }

    [TearDown]
    public void EndWorld()
    {
        entry.Dispose();
        world.Dispose();
    }

    [Test]
    public void NoWaitEndsInTheFrameInWhichItBegan()
    {
        var owner = new SceneObject("Owner").Add<Sleeper>();
        owner.Act = () => world.Start(owner, async () =>
        {
            await world.Delay(0, Clock.Real);
            events.Add($"frame {world.FrameCount}");
            await world.NextFrame();
            events.Add($"frame {world.FrameCount}");
        });
        Frames(4);
        Assert.That(events, Is.EqualTo(new[] { "frame 2", "frame 3" }));
    }

    [TestCase(Clock.Game, 1, ExpectedResult = 4, Description = "0.5 s of frames of 0.125 s")]
    [TestCase(Clock.Game, 0.5f, ExpectedResult = 8)]
    [TestCase(Clock.Real, 0, ExpectedResult = 4, Description = "a pause doesn't hold it")]
    public int AWaitFollowsTheClockThatItChose(Clock clock, float timeScale)
    {
        world.TimeScale = timeScale;
        var routine = world.Start(null, async () => await world.Delay(500, clock));
        while (!routine.IsDone && world.FrameCount < 20)
            Frames(1);
        return world.FrameCount;
    }

    [Test]
    public void ARoutineEndsWhenItsOwnerIsDestroyedButNotWhenDeactivated()
    {
        var owner = new SceneObject("Owner").Add<Sleeper>();
        var routine = world.Start(owner, async () =>
        {
            try
            {
                for (int i = 1; ; i++)
                {
                    await world.NextFrame();
                    events.Add($"{i}");
                }
            }
            finally
            {
                events.Add("cleaned up");
            }
        });
        owner.SceneObject.SetActive(false);
        Frames(2);
        world.Destroy(owner.SceneObject);
        Frames(3);
        Assert.That(events, Is.EqualTo(new[] { "1", "2", "cleaned up" }));
        Assert.That(routine.IsDone, Is.True);
    }

    [Test]
    public void StoppingARoutineResumesCodeThatAwaitsIt()
    {
        var routine = world.Start(null, async () => await world.Delay(60_000, Clock.Game));
        world.Start(null, async () =>
        {
            await routine.End;
            events.Add("went on");
        });
        routine.Stop();
        Frames(3);
        routine.Stop();
        Assert.That(events, Is.EqualTo(new[] { "went on" }));
    }

    [Test]
    public void AnAwaitOfAnotherThreadResumesInAFrame()
    {
        int thread = Environment.CurrentManagedThreadId;
        var routine = world.Start(null, async () =>
        {
            await Task.Run(() => { });
            events.Add($"{Environment.CurrentManagedThreadId == thread} {World.Current == world}");
        });
        RealTime.Until(() => routine.IsDone, world.Frame);
        Assert.That(events, Is.EqualTo(new[] { "True True" }));
    }

    [Test]
    public void ARepeatedCallIsReplacedByItsKeyAndSurvivesAFault()
    {
        world.CallRepeating("bell", 0, 0.25, () => events.Add("first"));
        world.CallRepeating("bell", 0.25, 0.25, () =>
        {
            events.Add("second");
            throw new InvalidOperationException("on purpose");
        });
        Frames(4);
        world.CancelRepeating("bell");
        Frames(4);
        Assert.That(events, Is.EqualTo(new[] { "second", "second" }));
    }

    [Test]
    public void TheEndOfAWorldCleansItsRoutinesUp()
    {
        using (var other = new World())
        {
            using (other.Enter())
            {
                other.Start(null, async () =>
                {
                    try
                    {
                        await other.Delay(60_000, Clock.Game);
                    }
                    finally
                    {
                        events.Add("cleaned up");
                    }
                });
            }
        }
        Assert.That(events, Is.EqualTo(new[] { "cleaned up" }));
    }

    private void Frames(int count)
    {
        for (int i = 0; i < count; i++)
            world.Frame(0.125);
    }

    private sealed class Sleeper : Component
    {
        public Action? Act { get; set; }

        protected internal override void OnBegin() => Act?.Invoke();
    }
}
