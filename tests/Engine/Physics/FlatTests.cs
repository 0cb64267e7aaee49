namespace Vantrel.Engine.Tests.Physics;

public class FlatTests
{
    private Level level = null!;

    private PhysicsSpace2D Physics => level.World.Physics2D;

    /// <summary>Solid tiles on the left and right, a rotated crate below them, a round trigger in the middle.</summary>
    [SetUp]
    public void BuildAShore()
    {
        level = new Level();
        var map = level.Put<TileMap>(new Vector3(-2, 1, 5));
        map.tiles = [new Tile { letter = "#", solid = true }, new Tile { letter = "." }];
        map.rows = ["#...#", "##..#", "##..."];
        map.SceneObject.Name = "Tiles";
        map.SceneObject.Add<TileMapCollider2D>();
        level.Put<BoxCollider2D>(new Vector3(1, -3, 9), new Vector3(0, 0, 45)).SceneObject.Name = "Crate";
        var pond = level.Put<CircleCollider2D>(new Vector3(1, 2, -4));
        (pond.isTrigger, pond.SceneObject.Name) = (true, "Pond");
    }

    [TearDown]
    public void End() => level.Dispose();

    [TestCase(-1.5f, 1.5f, ExpectedResult = "Tiles")]
    [TestCase(-0.5f, 3.5f, ExpectedResult = "", Description = "a tile that isn't solid")]
    [TestCase(1.3f, 2.2f, ExpectedResult = "Pond")]
    [TestCase(1, -2.4f, ExpectedResult = "Crate", Description = "the corner that points up")]
    [TestCase(1.4f, -2.6f, ExpectedResult = "")]
    public string AZeroLengthLinecastFindsWhatContainsThePoint(float x, float y)
    {
        var hits = new RaycastHit2D[4];
        int count = Physics.Linecast(new Vector2(x, y), new Vector2(x, y), hits, -1);
        return string.Join(' ', hits.Take(count).Select(hit => hit.Collider.SceneObject.Name));
    }

    [TestCase(0.2f, 2, 1, 0, ExpectedResult = "Pond 0.3 (-1, 0), Tiles 1.8 (-1, 0)")]
    [TestCase(1, 0, 0, -1, ExpectedResult = "Crate 2.29 (0, 1)")]
    [TestCase(-1, 2, 1, 0, ExpectedResult = "Pond 1.5 (-1, 0)", Description = "it starts within the tiles")]
    [TestCase(1, 5, 0, 1, ExpectedResult = "")]
    public string RaysHitOutlinesRegardlessOfZ(float x, float y, float directionX, float directionY)
    {
        var hits = new RaycastHit2D[4];
        int count = Physics.Raycast(new Vector2(x, y), new Vector2(directionX, directionY), 10, hits, -1);
        return string.Join(", ", hits.Take(count).OrderBy(hit => hit.Distance).Select(hit => FormattableString.Invariant(
            $"{hit.Collider.SceneObject.Name} {hit.Distance:0.##} ({hit.Normal.X:0.#}, {hit.Normal.Y:0.#})")));
    }

    [Test]
    public void CirclesOverlapByTheirRadius()
    {
        var found = new Collider2D[4];
        Assert.That(Physics.OverlapCircle(new Vector2(1, 3.1f), 0.55f, found, -1), Is.EqualTo(0));
        Assert.That(Physics.OverlapCircle(new Vector2(1, 3.1f), 0.65f, found, -1), Is.EqualTo(1));
        Assert.That(Physics.OverlapCircle(new Vector2(1, 3.1f), 1.2f, found, -1), Is.EqualTo(2));
    }

    [Test]
    public void ABodyStopsAtWallsAndSlidesAlongThem([Values] bool isRound)
    {
        var body = level.Put<Body2D>(new Vector3(-30, 1, 7));
        (body.gravityScale, body.frozen) = (0, FrozenMotion.Rotation);
        if (isRound)
            body.SceneObject.Add<CircleCollider2D>();
        else
            body.SceneObject.Add<BoxCollider2D>();
        // Spawners create a character first and position it afterwards.
        body.Transform.Position = new Vector3(1.2f, 1, 7);
        for (int i = 0; i < 60; i++)
        {
            body.Velocity = new Vector2(-3, 2);
            level.World.Frame(1 / 60.0 + 1e-9);
        }
        Assert.That((body.Transform.Position.X, body.Transform.Position.Z), Is.EqualTo((0.5f, 7)).Within(0.03f));
        Assert.That(body.Transform.Position.Y, Is.EqualTo(3).Within(0.1f));

        body.Transform.Position = new Vector3(20, 1, 7);
        body.frozen = FrozenMotion.All;
        body.Velocity = new Vector2(1, 0);
        level.World.Frame(0.1);
        Assert.That(body.Transform.Position, Is.EqualTo(new Vector3(20, 1, 7)));
    }

    [Test]
    public void ZonesCallThe2DHooks()
    {
        var guest = level.Put<Guest>(new Vector3(9, 2, 0));
        guest.SceneObject.Add<CircleCollider2D>().isTrigger = true;
        level.World.Frame(0.05);
        guest.Transform.Position = new Vector3(1.5f, 2, 0);
        level.World.Frame(0.05);
        guest.SceneObject.SetActive(false);
        level.World.Frame(0.05);
        Assert.That(guest.Log, Is.EqualTo(new[] { "+Pond", "-Pond" }));
    }

    private sealed class Guest : Component
    {
        public List<string> Log { get; } = [];

        protected internal override void OnZoneEnter2D(Collider2D other) => Log.Add("+" + other.SceneObject.Name);

        protected internal override void OnZoneExit2D(Collider2D other) => Log.Add("-" + other.SceneObject.Name);
    }
}
