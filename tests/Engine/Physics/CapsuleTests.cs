/*
 * Drives a CapsuleController over ramps and stairs, against walls and through falls, crowds and
 * closing doors, with the same expectations at 10, 30, 60 and 240 moves per second. Each test
 * builds its ground in a fresh Level, creates the capsule with Walker and steers it with Walk,
 * which calls Move once per frame. Walk keeps the fall speed between calls and gathers in
 * lostGround and touched what happened on the way. Walker resets the fall speed and lostGround,
 * but not touched. Distances follow from SPEED: one second of walking covers 5 units.
 */
namespace Vantrel.Engine.Tests.Physics;

[TestFixture(10)]
[TestFixture(30)]
[TestFixture(60)]
[TestFixture(240)]
public class CapsuleTests(int rate)
{
    private const float SPEED = 5;

    private Level level = null!;
    /// <summary>
    /// Latched by Walk when a move ends off the ground, so it shows even one lost frame in a whole
    /// walk.
    /// </summary>
    private bool lostGround;
    /// <summary>
    /// Downward speed, so a jump is a negative value.
    /// </summary>
    private float fall;
    /// <summary>
    /// Walk only adds flags to it, so a test that checks it must clear it first.
    /// </summary>
    private CollisionFlags touched;

    [SetUp]
    public void SetUp() => level = new Level();

    [TearDown]
    public void End() => level.Dispose();

    [Test]
    public void ItWalksUpAndDownRampsWithoutLosingGroundAndStandsStill(
        [Values(0, 20, 35, 43)] float angle, [Values] bool isMesh)
    {
        Ramp(angle, isMesh);
        var walker = Walker(new Vector3(0, 0, -2));
        Walk(walker, Vector3.UnitZ, 2);
        // The slope starts at Z = 0. A round foot of radius 0.5 touches it beside its lowest
        // point, which hangs 0.5 * (1 / cos 43° - 1) = 0.18 above the steepest slope here; the
        // tolerance of 0.25 allows for that.
        float expected = MathF.Max(0, walker.Transform.Position.Z) * MathF.Tan(angle * MathF.PI / 180);
        Assert.That(walker.Transform.Position.Z, Is.EqualTo(8).Within(0.1f), "uphill is no slower");
        Assert.That(Height(walker), Is.EqualTo(expected).Within(angle == 0 ? 0.01f : 0.25f));

        var before = walker.Transform.Position;
        Walk(walker, default, 2);
        Assert.That(Vector3.Distance(walker.Transform.Position, before), Is.LessThan(1e-3f), "it doesn't creep");

        Walk(walker, -Vector3.UnitZ, 2);
        Assert.That((walker.Transform.Position.Z, Height(walker)), Is.EqualTo((-2, 0)).Within(0.1f));
        Assert.That(lostGround, Is.False);
    }

    [Test]
    public void SteepGroundStopsItAndLetsItSlideOff([Values(50, 60, 75)] float angle, [Values] bool isMesh)
    {
        Ramp(angle, isMesh);
        var walker = Walker(new Vector3(0, 0, -2));
        Walk(walker, Vector3.UnitZ, 2);
        Assert.That(Height(walker), Is.LessThan(walker.stepOffset + 0.1f));

        walker.SetPosition(new Vector3(0, 3 * MathF.Tan(angle * MathF.PI / 180) + 2, 3));
        bool hasSlid = false;
        // One move at a time, because StartedSliding is read after each move and a longer Walk
        // would show only the last one.
        for (int i = 0; i < 4 * rate; i++)
        {
            Walk(walker, default, 1f / rate);
            hasSlid |= walker.StartedSliding;
        }
        Assert.That((hasSlid, walker.IsGrounded), Is.EqualTo((true, true)));
        Assert.That(Height(walker), Is.EqualTo(0).Within(0.1f));
    }

    [TestCase(0.2f, SPEED)]
    [TestCase(0.28f, SPEED)]
    [TestCase(0.28f, 0.8f, Description = "slowly")]
    public void ItClimbsStairsAndComesDownAgain(float rise, float speed)
    {
        level.Floor();
        level.Stairs(0, 0, 8, rise, 0.4f);
        var walker = Walker(new Vector3(0, 0, -1));
        // Walk multiplies by SPEED, so the direction is scaled to the wanted speed and the time
        // stretched to cover 6 units: 0.8 per second for 7.5 seconds. The way back is split into
        // 2.4 and 3.6 to stop on the stairs.
        Walk(walker, Vector3.UnitZ * (speed / SPEED), 6 / speed);
        Assert.That(Height(walker), Is.EqualTo(8 * rise).Within(0.02f));
        Walk(walker, -Vector3.UnitZ * (speed / SPEED), 2.4f / speed);
        var before = walker.Transform.Position;
        Walk(walker, default, 1);
        Assert.That(Vector3.Distance(walker.Transform.Position, before), Is.LessThan(1e-3f), "it stands on a step");
        Walk(walker, -Vector3.UnitZ * (speed / SPEED), 3.6f / speed);
        Assert.That((Height(walker), lostGround), Is.EqualTo((0, false)).Within(0.02f));
    }

    [TestCase(0.45f, 1, ExpectedResult = "stopped", Description = "a step too high")]
    [TestCase(2.5f, 0.02f, ExpectedResult = "stopped", Description = "a thin wall")]
    [TestCase(0.25f, 1, ExpectedResult = "passed")]
    public string ItDoesNotTunnelAtHighSpeed(float height, float depth)
    {
        level.Floor();
        level.Box(new Vector3(0, height, 3), new Vector3(20, height, depth));
        var walker = Walker(default);
        // Speed 30: at 10 moves per second each one spans 3 units, far more than the wall's depth
        // of 0.02, so checking only the end of a move would miss it.
        Walk(walker, Vector3.UnitZ * 6, 0.5f);
        return walker.Transform.Position.Z < 3 ? "stopped" : "passed";
    }

    [Test]
    public void ItFallsFromLedgesOntoThinFloors()
    {
        level.Box(Vector3.Zero, new Vector3(40, 0.05f, 40));
        level.Box(new Vector3(0, 60, 0), new Vector3(4, 0.05f, 4));
        var walker = Walker(new Vector3(0, 60, 0));
        // Three units take it past the edge at 2 by more than its radius of 0.5. It then lands at
        // about 34 units per second, over 3 per move at the lowest rate, on a floor 0.05 thick.
        Walk(walker, Vector3.UnitX, 0.6f);
        Assert.That(lostGround, Is.True, "it doesn't hang on the ledge");
        Walk(walker, default, 4);
        Assert.That((Height(walker), walker.IsGrounded), Is.EqualTo((0, true)).Within(0.01f));
    }

    [Test]
    public void JumpsLeaveTheGroundAtOnceAndEndAtCeilings()
    {
        level.Floor();
        var walker = Walker(default);
        walker.Move(new Vector3(0, 6.264f / rate, 0));
        Assert.That(walker.IsGrounded, Is.False);
        // Set after the move that leaves the ground, as Walk puts the fall speed to 0 for a
        // grounded walker. A start of 6.264 peaks at 6.264² / (2 * 9.81) = 2.
        fall = -6.264f;
        float highest = 0;
        for (int i = 0; i < rate; i++)
        {
            Walk(walker, default, 1f / rate);
            highest = MathF.Max(highest, Height(walker));
        }
        // Moving in whole frames overshoots the true peak by about 6.264 / 2 / rate, which is 0.31
        // at 10 moves per second; hence the tolerance.
        Assert.That(highest, Is.EqualTo(2).Within(3.2f / rate + 0.01f));

        level.Box(new Vector3(0, 4.4f, 0), new Vector3(9, 2, 9));
        touched = CollisionFlags.None;
        fall = -6.264f;
        walker.Move(new Vector3(0, 0.01f, 0));
        Walk(walker, default, 1);
        Assert.That(touched, Is.EqualTo(CollisionFlags.Above | CollisionFlags.Below));
        Assert.That(Height(walker), Is.EqualTo(0).Within(0.01f));
    }

    [Test]
    public void ItFallsWhileItIsPushedAgainstASlantingCeiling()
    {
        level.Floor();
        level.Box(new Vector3(0, 4.4f, 0), new Vector3(20, 2, 20), new Vector3(0, 0, 16));
        var walker = Walker(new Vector3(0, 1.2f, 0));
        Walk(walker, -Vector3.UnitX, 1);
        Assert.That(Height(walker), Is.EqualTo(0).Within(0.01f));
    }

    [Test]
    public void ItDucksThroughALowPassageAndStandsUpWhenThereIsRoom()
    {
        level.Floor();
        level.Box(new Vector3(0, 0.1f, 3), new Vector3(3, 0.1f, 0.3f));
        level.Box(new Vector3(0, 3, 4), new Vector3(3, 1.6f, 4));
        var walker = Walker(default);
        Walk(walker, Vector3.UnitZ, 1);
        // The passage starts at Z = 2 and its underside is 3 - 1.6 = 1.4 high, so a capsule 2 high
        // stops one radius before it.
        Assert.That(walker.Transform.Position.Z, Is.EqualTo(1.5f).Within(0.02f), "too tall");

        walker.SetShape(0.4f, 1, new Vector3(0, 0.5f, 0));
        Walk(walker, Vector3.UnitZ, 0.5f);
        // Asks for the full height while still under the ceiling. It has to walk out low and grow
        // only where there is room.
        walker.SetShape(0.5f, 2, new Vector3(0, 1, 0));
        float inside = walker.Transform.Position.Z;
        Walk(walker, Vector3.UnitZ, 1.5f);
        Assert.That(inside, Is.InRange(3.5f, 4.5f));
        Assert.That((walker.Transform.Position.Z, Height(walker)), Is.EqualTo((inside + 7.5f, 0)).Within(0.35f));
        // The underside at 1.8 would let the low shape pass, so stopping here proves that the full
        // height is back.
        level.Box(new Vector3(0, 3.5f, walker.Transform.Position.Z + 2), new Vector3(3, 1.7f, 1));
        Walk(walker, Vector3.UnitZ, 1);
        Assert.That(walker.Transform.Position.Z, Is.LessThan(inside + 9.2f), "tall again");
    }

    [Test]
    public void ItSlidesAlongWallsAndRestsInCorners()
    {
        level.Floor();
        level.Box(new Vector3(3, 3, 0), new Vector3(1, 3, 30), new Vector3(0, 20, 0));
        level.Box(new Vector3(0, 3, 12), new Vector3(30, 3, 1));
        var walker = Walker(default);
        Walk(walker, Vector3.UnitX, 2);
        Assert.That(walker.Transform.Position.Z, Is.GreaterThan(2), "the wall leads it aside");
        walker.SetPosition(default);
        Walk(walker, MathEx.Normalize(new Vector3(1, 0, 1)), 4);
        var corner = walker.Transform.Position;
        Walk(walker, MathEx.Normalize(new Vector3(1, 0, 1)), 1);
        Assert.That(Vector3.Distance(walker.Transform.Position, corner), Is.LessThan(0.01f));
        // The wall's face is at 11.5 and the radius 0.5, so contact would be at 11; a small gap
        // must remain.
        Assert.That(walker.Transform.Position.Z, Is.InRange(10.98f, 10.999f), "it almost touches the wall");
        Assert.That(lostGround, Is.False);
    }

    [Test]
    public void ADoorThatClosesPushesItOut()
    {
        level.Floor();
        var door = level.Box(new Vector3(3, 3, 0), new Vector3(0.2f, 3, 2));
        var walker = Walker(default);
        // The door is placed directly and the walker gets no motion of its own, so it moves only
        // by being pushed. The door's face ends near 0.2, one radius from the expected -0.3.
        for (float x = 3; x > 0.3f; x -= 2f / rate)
        {
            door.Transform.Position = new Vector3(x, 3, 0);
            Walk(walker, default, 1f / rate);
        }
        Assert.That((walker.Transform.Position.X, Height(walker)), Is.EqualTo((-0.3f, 0)).Within(0.1f));
    }

    [Test]
    public void CapsulesInACrowdNeverOverlap([Values] bool areCreatures)
    {
        level.Physics.CreatureLayers = areCreatures ? 1 << 8 : 0;
        level.Floor();
        var walkers = Enumerable.Range(0, 40).Select(i => Walker(new Vector3(i % 8 * 2 - 7, 0, i / 8 * 2 - 4))).ToList();
        foreach (var walker in walkers)
        {
            walker.SceneObject.Layer = 8;
            walker.SceneObject.Add<Body>().isKinematic = true;
            walker.SceneObject.Add<CapsuleCollider>().center = new Vector3(0, 1, 0);
        }
        for (int i = 0; i < 3 * rate; i++)
        {
            foreach (var walker in walkers)
                Walk(walker, MathEx.Normalize(-walker.Transform.Position), 1f / rate);
        }
        float nearest = walkers.Min(a => walkers.Where(b => b != a)
            .Min(b => Vector3.Distance(a.Transform.Position, b.Transform.Position)));
        Assert.That(nearest, Is.GreaterThan(0.98f));
        // The farthest start is about 8 from the middle, so they must have closed up and not
        // jammed on the way.
        Assert.That(walkers.Max(walker => walker.Transform.Position.Length()), Is.LessThan(5));
    }

    [Test]
    public void AGateThatClosesOnSomebodyPushesItOutByTheNearerSide([Values(-0.2f, 0.2f)] float z)
    {
        level.Floor();
        level.Physics.CreatureLayers = 1 << 8;
        var walker = Walker(new Vector3(1.2f, 0, z));
        level.Put<BoxCollider>(new Vector3(0, 2, 0), layer: 8).size = new Vector3(4, 4, 0.6f);
        Walk(walker, default, 0.5f);
        // Half the gate's depth plus the radius is 0.3 + 0.5 = 0.8, on the side where it started.
        Assert.That(walker.Transform.Position.Z, Is.EqualTo(MathF.Sign(z) * 0.8f).Within(0.01f));
        Assert.That((walker.Transform.Position.X, Height(walker)), Is.EqualTo((1.2f, 0)).Within(0.01f));
    }

    /// <summary>It stands in front of a thin wall, on a thin floor.</summary>
    [TestCase(0, 0, Description = "two on one spot")]
    [TestCase(0, 2.5f, Description = "fallen on its head")]
    [TestCase(0.1f, 0.9f, Description = "jumped into it")]
    [TestCase(-0.2f, -0.4f, Description = "nearer to the wall, and sunk in the floor")]
    public void ACreatureOnlyPushesAside(float x, float y)
    {
        level.Put<MeshCollider>(new Vector3(0, -0.02f, 0)).mesh = Level.BoxMesh(new Vector3(20, 0.04f, 20));
        level.Put<MeshCollider>(new Vector3(-0.8f, 2, 0)).mesh = Level.BoxMesh(new Vector3(0.04f, 4, 20));
        var other = level.Put<CapsuleCollider>(new Vector3(0, 1, 0), layer: 8);
        other.SceneObject.Add<Body>().isKinematic = true;
        level.Physics.CreatureLayers = 1 << 8;
        var walker = Walker(new Vector3(x, y, 0));
        Walk(walker, default, 1.5f);
        var place = walker.Transform.Position;
        Assert.That((walker.IsGrounded, place.Y), Is.EqualTo((true, 0)).Within(0.01f), $"{place}");
        Assert.That(place.X, Is.GreaterThan(-0.31f), "in front of the wall");
        Assert.That(MathF.Sqrt(place.X * place.X + place.Z * place.Z), Is.InRange(0.99f, 1.2f), $"{place}");
    }

    [Test]
    public void RandomWalksNeverEndInTheGroundOrInBoxes()
    {
        var terrain = level.Put<Terrain>(new Vector3(-30, 0, -30));
        (terrain.size, terrain.shape) = (new Vector3(60, 20, 60), [new TerrainWaves { height = 14, width = 18, seed = 2 }]);
        terrain.SceneObject.Add<TerrainCollider>();
        // A fixed seed repeats the same world and walks. The draws share one stream, so an added
        // or moved draw changes those after it.
        var random = new RandomStream(8);
        var boxes = new List<(Transform Place, Vector3 Half)>();
        for (int i = 0; i < 40; i++)
        {
            var size = new Vector3(random.Float(0.3f, 4), random.Float(0.3f, 4), random.Float(0.3f, 4));
            var place = new Vector3(random.Float(-25, 25), 0, random.Float(-25, 25));
            place.Y = terrain.SampleHeight(place);
            var turn = new Vector3(random.Float(-40, 40), random.Float(0, 360), 0);
            if (i % 2 == 0)
                level.Put<MeshCollider>(place, turn).mesh = Level.BoxMesh(size);
            else
                level.Put<BoxCollider>(place, turn).size = size;
            // Relies on the collider just placed being the last root of the scene.
            boxes.Add((level.World.ActiveScene.Roots[^1].Transform, size / 2));
        }
        for (int run = 0; run < 12; run++)
        {
            var start = new Vector3(random.Float(-25, 25), 0, random.Float(-25, 25));
            var walker = Walker(start with { Y = terrain.SampleHeight(start) + 5 });
            for (int turn = 0; turn < 12; turn++)
            {
                var direction = MathEx.Normalize(new Vector3(random.Float(-1, 1), 0, random.Float(-1, 1)));
                Walk(walker, direction, 0.5f);
                // Centre of the lower half sphere, 0.5 above the foot, so it should keep nearly
                // that distance from the terrain.
                var foot = walker.Transform.Position + new Vector3(0, 0.5f, 0);
                if (MathF.Max(MathF.Abs(foot.X), MathF.Abs(foot.Z)) > 29)
                    break;
                Assert.That(foot.Y - terrain.SampleHeight(foot), Is.GreaterThan(0.45f), $"run {run} at {foot}");
                foreach (var (place, half) in boxes)
                {
                    // In the box's own axes a turned box is a plain one: inside means nearer to
                    // the centre than half the size on each axis.
                    var local = Vector3.Abs(place.ToLocal(foot));
                    Assert.That(Vector3.LessThanAll(local, half), Is.False,
                        $"run {run} at {foot} in the box at {place.Position}");
                }
            }
            level.World.DestroyNow(walker.SceneObject);
        }
    }

    private CapsuleController Walker(Vector3 foot)
    {
        var walker = level.Put<CapsuleController>(foot);
        // Puts the centre 1 above the position of a capsule 2 high, so the position is the foot
        // and Height reads as height above the floor.
        walker.center = new Vector3(0, 1, 0);
        walker.SetPosition(foot);
        (lostGround, fall) = (false, 0);
        return walker;
    }

    /// <summary>Moves it as characters do: no downward motion on the ground, gravity in the air.</summary>
    private void Walk(CapsuleController walker, Vector3 direction, float seconds)
    {
        for (int i = 0; i < (int)MathF.Round(seconds * rate); i++)
        {
            // On the ground no push downward is given, so keeping contact downhill is up to Move.
            fall = walker.IsGrounded ? 0 : MathF.Min(fall + 9.81f / rate, 40);
            var flags = walker.Move((direction * SPEED - new Vector3(0, fall, 0)) / rate);
            touched |= flags;
            if ((flags & (CollisionFlags.Above | CollisionFlags.Below)) != 0)
                fall = 0;
            lostGround |= !walker.IsGrounded;
        }
    }

    private static float Height(CapsuleController walker) => walker.Transform.Position.Y;

    private void Ramp(float angle, bool isMesh)
    {
        level.Floor();
        var size = new Vector3(20, 4, 60);
        if (!isMesh)
            level.Box(Vector3.Zero, size, new Vector3(-angle, 0, 0));
        else
        {
            var turn = new Vector3(-angle, 0, 0);
            // The mesh is centred on its position, so half its height along the turned down axis
            // brings the top face through the origin.
            level.Put<MeshCollider>(Vector3.Transform(new Vector3(0, -2, 0), MathEx.Euler(turn)), turn).mesh =
                Level.BoxMesh(size);
        }
    }
}
