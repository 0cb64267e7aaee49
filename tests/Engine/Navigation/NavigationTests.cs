using Vantrel.Engine.Tests.Physics;

namespace Vantrel.Engine.Tests.Navigation;

public class NavigationTests
{
    private Level level = null!;
    private readonly List<Vector3> corners = [];

    private NavigationSpace Navigation => level.World.Navigation;

    [SetUp]
    public void SetUp()
    {
        corners.Clear();
        level = new Level();
    }

    [TearDown]
    public void End() => level.Dispose();

    /// <summary>A bridge on two ramps crosses a walled lane; below stands a tower that nobody can climb.</summary>
    [TestCase(-8, 0, 8, 0, ExpectedResult = "-8,0,0 8,0,0", Description = "below the bridge, along the lane")]
    [TestCase(0, -12, 0, 12, ExpectedResult = "0,0,-12 0,0,12", Description = "over the ramps, straight on")]
    [TestCase(0, -12, 0, 0, ExpectedResult = "0,0,-12 0,3,0", Description = "onto the bridge")]
    [TestCase(8, 0, 15, 12, ExpectedResult = "none", Description = "the tower's top")]
    public string FloorsAboveOneAnotherAreKeptApart(float x, float z, float toX, float toZ)
    {
        level.Floor();
        level.Box(new Vector3(0, 3, 0), new Vector3(3, 0.3f, 7));
        level.Box(new Vector3(0, 1.5f, -6), new Vector3(3, 0.3f, 5.9f), new Vector3(-31, 0, 0));
        level.Box(new Vector3(0, 1.5f, 6), new Vector3(3, 0.3f, 5.9f), new Vector3(31, 0, 0));
        level.Box(new Vector3(0, 1.5f, 2.6f), new Vector3(30, 1.5f, 0.2f));
        level.Box(new Vector3(0, 1.5f, -2.6f), new Vector3(30, 1.5f, 0.2f));
        level.Box(new Vector3(15, 4, 12), new Vector3(6, 4, 6));
        Build(new Vector3(44, 20, 44));
        float height = toX > 9 ? 4 : toZ == 0 && x == 0 ? 3 : 0;
        return Navigation.FindPath(new Vector3(x, 0, z), new Vector3(toX, height, toZ), corners)
            ? string.Join(' ',
                corners.Select(corner => FormattableString.Invariant($"{corner.X:0},{corner.Y:0},{corner.Z:0}")))
            : "none";
    }

    [Test]
    public void PathsThroughAMazeAvoidAllObstacles()
    {
        level.Floor();
        var random = new RandomStream(6);
        for (int i = 0; i < 60; i++)
        {
            level.Box(
                new Vector3(random.Float(-20, 20), 3, random.Float(-20, 20)),
                new Vector3(random.Float(0.1f, 9), 4, random.Float(0.1f, 2)), new Vector3(0, random.Float(0, 180), 0));
        }
        Build(new Vector3(44, 10, 44));
        var found = new Collider[1];
        int paths = 0, bends = 0;
        for (int i = 0; i < 500; i++)
        {
            var from = new Vector3(random.Float(-21, 21), 0, random.Float(-21, 21));
            var to = new Vector3(random.Float(-21, 21), 0, random.Float(-21, 21));
            if (!Navigation.Nearest(from, 0.1f, out _) || !Navigation.Nearest(to, 0.1f, out _)
                || !Navigation.FindPath(from, to, corners))
                continue;
            paths++;
            bends += corners.Count - 2;
            Assert.That((Vector3.Distance(corners[0], from), Vector3.Distance(corners[^1], to)),
                Is.EqualTo((0, 0)).Within(0.15f));
            for (int j = 1; j < corners.Count; j++)
            {
                for (float share = 0; share <= 1; share += 0.02f)
                {
                    var at = Vector3.Lerp(corners[j - 1], corners[j], share) + Vector3.UnitY;
                    Assert.That(level.Physics.OverlapSphere(at, 0.35f, found, -1), Is.Zero, $"path {i} at {at}");
                }
            }
        }
        Assert.That(paths, Is.GreaterThan(100));
        Assert.That(bends, Is.InRange(paths, paths * 8));
    }

    /// <summary>A log's sides must not count as a ramp up to it, however the grid cells cut them.</summary>
    [TestCase(0.25f, ExpectedResult = true)]
    [TestCase(0.45f, ExpectedResult = false)]
    public bool ALogIsSteppedOverUnlessItIsTooHigh(float height)
    {
        level.Floor();
        level.Put<MeshCollider>(new Vector3(0.085f, 0, 0.065f), new Vector3(0, 15, 0)).mesh =
            Level.BoxMesh(new Vector3(0.95f, height * 2, 2.3f));
        Build(new Vector3(20, 10, 20), cellSize: 0.4f);
        Assert.That(Navigation.FindPath(new Vector3(-5, 0, 0), new Vector3(5, 0, 0), corners));
        return corners.Count == 2;
    }

    /// <summary>The ceiling ends where the step begins, so there is enough room on either side.</summary>
    [TestCase(2.3f, ExpectedResult = true)]
    [TestCase(2, ExpectedResult = false)]
    public bool AStepUpNeedsHeadroom(float ceiling)
    {
        level.Floor();
        level.Box(new Vector3(0, ceiling + 1, -10.01f), new Vector3(40, 1, 20));
        level.Box(new Vector3(0, 0.3f, 10.01f), new Vector3(40, 0.3f, 20));
        Build(new Vector3(20, 10, 20), cellSize: 0.4f);
        return Navigation.FindPath(new Vector3(0, 0, -5), new Vector3(0, 0.3f, 5), corners);
    }

    [Test]
    public void AnUnreachableGoalFailsAndKeepsTheOldPath()
    {
        level.Floor();
        level.Box(new Vector3(10, 4, 0), new Vector3(0.2f, 4, 60));
        Build(new Vector3(40, 10, 40));
        corners.Add(new Vector3(7, 7, 7));
        Assert.That(Navigation.FindPath(default, new Vector3(15, 0, 0), corners), Is.False);
        Assert.That(corners, Is.EqualTo(new[] { new Vector3(7, 7, 7) }));
        Assert.That(Navigation.Nearest(new Vector3(10, 0, 0), 0.3f, out _), Is.False);
        Assert.That(Navigation.Nearest(new Vector3(10.1f, 0, 0), 1, out var found), Is.True);
        Assert.That(found.X, Is.InRange(10.5f, 11.1f));
        Assert.That(Navigation.NearestReachable(default, new Vector3(10.1f, 0, 0), 1, out found), Is.True);
        Assert.That(found.X, Is.InRange(9, 9.5f));
    }

    [Test]
    public void HillsAreWalkedWhereTheyAreGentleAndTheirMapIsKept()
    {
        var first = Cross();
        GC.Collect();
        Assert.That(first.Target, Is.Not.Null.And.SameAs(Cross().Target));

        WeakReference Cross()
        {
            using var other = new Level();
            var terrain = other.Put<Terrain>(new Vector3(-50, 0, -50));
            terrain.shape =
            [new TerrainHill { at = new Vector2(50, 50), radius = 12, height = 18 }, new TerrainWaves { height = 4 }];
            terrain.SceneObject.Add<TerrainCollider>();
            other.Put<NavigationMesh>(default);
            other.World.Frame(0.01);
            Assert.That(other.World.Navigation.FindPath(new Vector3(-30, 5, 0), new Vector3(30, 5, 0), corners), Is.True);
            Assert.That(corners.Max(corner => MathF.Abs(corner.Z)), Is.InRange(5, 14), "round the hill");
            Assert.That(corners.Skip(1).Max(corner => MathF.Abs(corner.Y - terrain.SampleHeight(corner))),
                Is.LessThan(0.3f));
            return new WeakReference(other.World.Navigation.Map);
        }
    }

    private void Build(Vector3 size, float cellSize = 0.3f)
    {
        var mesh = level.Put<NavigationMesh>(default);
        (mesh.size, mesh.cellSize) = (size, cellSize);
        level.World.Frame(0.01);
    }
}
