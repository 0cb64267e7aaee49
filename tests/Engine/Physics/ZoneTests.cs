namespace Vantrel.Engine.Tests.Physics;

public class ZoneTests
{
    private Level level = null!;
    private Visitor zone = null!;
    private Body visitor = null!;
    private List<string> log = null!;

    [SetUp]
    public void PlaceAVisitorBesideAZone()
    {
        level = new Level();
        level.Floor();
        zone = level.Put<Visitor>(new Vector3(0, 1, 0));
        zone.SceneObject.Name = "Zone";
        var ball = zone.SceneObject.Add<SphereCollider>();
        (ball.isTrigger, ball.radius) = (true, 2);
        visitor = level.Put<Body>(new Vector3(5, 1, 0));
        visitor.isKinematic = true;
        visitor.SceneObject.Add<Visitor>();
        // The collider is on a child of the body, which gets the hooks all the same.
        new SceneObject("Guest", visitor.SceneObject).Add<SphereCollider>();
        log = level.World.Get<List<string>>();
    }

    [TearDown]
    public void End() => level.Dispose();

    /// <summary>Each event reaches both sides: the zone and the visitor's body.</summary>
    [TestCase("walk out", ExpectedResult = "+Guest +Zone | -Guest -Zone")]
    [TestCase("switch off", ExpectedResult = "+Guest +Zone | -Guest -Zone")]
    [TestCase("off and on", ExpectedResult = "+Guest +Zone | -Guest -Zone +Guest +Zone")]
    [TestCase("layer", ExpectedResult = "+Guest +Zone | -Guest -Zone")]
    [TestCase("die", ExpectedResult = "+Guest +Zone | -Guest")]
    [TestCase("zone dies", ExpectedResult = "+Guest +Zone | -Zone")]
    [TestCase("stay", ExpectedResult = "+Guest +Zone | ")]
    public string EveryKindOfExitIsReportedOnce(string way)
    {
        level.World.Frame(0.05);
        visitor.Transform.Position = new Vector3(1, 1, 0);
        level.World.Frame(0.05);
        log.Add("|");
        switch (way)
        {
            case "walk out":
                visitor.Transform.Position = new Vector3(9, 1, 0);
                break;
            case "switch off":
                visitor.SceneObject.SetActive(false);
                break;
            case "off and on":
                visitor.SceneObject.SetActive(false);
                visitor.SceneObject.SetActive(true);
                break;
            case "layer":
                level.Physics.IgnoreCollisions(0, 7, true);
                visitor.SceneObject.Children[0].Layer = 7;
                break;
            case "die":
                level.World.Destroy(visitor.SceneObject);
                break;
            case "zone dies":
                level.World.DestroyNow(zone.SceneObject);
                break;
        }
        level.World.Frame(0.05);
        level.World.Frame(0.05);
        return string.Join(' ', log) + (way == "stay" ? " " : "");
    }

    [Test]
    public void CollidersDestroyedByAnEarlierHookGetNoEnter()
    {
        zone.SceneObject.Add<Trap>();
        for (int i = 0; i < 3; i++)
            level.Put<SphereCollider>(new Vector3(1, 1, 0)).SceneObject.Name = "Twin";
        level.World.Frame(0.05);
        level.World.Frame(0.05);
        Assert.That(log, Is.EqualTo(new[] { "+Twin", "-Twin" }));
    }

    [Test]
    public void WaterNotifiesSwimmersAndMeshesTriggerOnlyBodies()
    {
        var lake = level.Put<BoxCollider>(new Vector3(20, 0, 0), layer: BuiltInLayers.WATER);
        (lake.isTrigger, lake.size, lake.SceneObject.Name) = (true, new Vector3(4), "Lake");
        var terrain = level.Put<MeshCollider>(new Vector3(0, 0, 0));
        (terrain.mesh, terrain.SceneObject.Name) = (Level.BoxMesh(new Vector3(30, 1, 30)), "Rock");
        visitor.Transform.Position = new Vector3(20, 1, 0);
        level.World.Frame(0.05);
        Assert.That(log, Is.EqualTo(new[] { "+Lake" }));

        var missile = level.Put<Body>(new Vector3(10, 0.5f, 0));
        missile.isKinematic = true;
        missile.SceneObject.Add<Visitor>();
        missile.SceneObject.Add<SphereCollider>().isTrigger = true;
        level.World.Frame(0.05);
        Assert.That(log, Does.Contain("+Rock"));
    }

    private sealed class Visitor : Component
    {
        protected internal override void OnZoneEnter(Collider other) => Note("+", other);

        protected internal override void OnZoneExit(Collider other) => Note("-", other);

        private void Note(string way, Collider other)
        {
            if (other is not BoxCollider { isTrigger: false })
                World.Get<List<string>>().Add(way + other.SceneObject.Name);
        }
    }

    private sealed class Trap : Component
    {
        protected internal override void OnZoneEnter(Collider other)
        {
            foreach (var twin in World.FindAll<SphereCollider>().Where(ball => ball.SceneObject.Name == "Twin"))
                World.Destroy(twin.SceneObject);
        }
    }
}
