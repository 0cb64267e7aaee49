namespace Vantrel.Game.Tests.Core;

public class PhysicFunctionsTests : GameTest
{
    /// <summary>A floor and a ledge above it, seen from different heights.</summary>
    [TestCase(0, 4, ExpectedResult = 3, Description = "just above the ledge")]
    [TestCase(0, 2.8f, ExpectedResult = 3, Description = "just below it")]
    [TestCase(0, 1, ExpectedResult = 0, Description = "nearer to the floor")]
    [TestCase(50, 1, ExpectedResult = 1, Description = "over a hole")]
    public float TheNearestGroundCountsAboveOrBelow(float x, float y)
    {
        Box(new Vector3(0, -0.5f, 0));
        Box(new Vector3(0, 2.5f, 0));
        return MathF.Round(PhysicUtils.FindGroundedPosition(new Vector3(x, y, 0), 8, 20, -1).Y, 2);
    }

    [Test]
    public void ResultsComeNearestFirst([Values] DimensionType dimension)
    {
        bool isFlat = dimension == DimensionType.Dimension2D;
        IPhysicFunctions functions = isFlat ? new PhysicFunctions2D(8) : new PhysicFunctions(8);
        foreach (float x in new[] { 7f, 3, 9, 5 })
        {
            var thing = new SceneObject($"{x}") { Transform = { Position = new Vector3(x, 0, 0) } };
            if (isFlat)
                thing.Add<CircleCollider2D>();
            else
                thing.Add<SphereCollider>();
        }
        int count = functions.Raycast(default, Vector3.UnitX, 8, -1);
        Assert.That(
            Enumerable.Range(0, count).Select(i => functions.GetRaycastObject(i).Name), Is.EqualTo(new[] { "3", "5", "7" }));
        Assert.That(
            functions.GetRaycastPoint(1),
            Is.EqualTo(new Vector3(4.5f, 0, 0)).Using<Vector3>((a, b) => Vector3.Distance(a, b) < 1e-3f));
        count = functions.OverlapObjects(new Vector3(8.4f, 0, 0), 3, -1, sort: true);
        Assert.That(
            Enumerable.Range(0, count).Select(i => functions.GetOverlapObject(i).Name), Is.EqualTo(new[] { "9", "7", "5" }));
        count = functions.RaycastDown(new Vector3(5, 0.2f, 0), -1, 4);
        Assert.That((count, functions.GetRaycastObject(0).Name), Is.EqualTo((1, "5")));
    }

    /// <summary>An entity with three colliders in range; its head is unhittable.</summary>
    [Test]
    public void EntitiesAreFoundOnceAndByTheirOwnLayer()
    {
        var entity = new SceneObject("Beetle") { Layer = 8 }.Add<Beetle>();
        foreach (var (name, layer) in new[] { ("Belly", 8), ("Back", 8), ("Head", 9) })
        {
            var part = new SceneObject(name, entity.SceneObject) { Layer = layer };
            part.Transform.LocalPosition = new Vector3(name == "Head" ? 3 : 0, 0, 0);
            part.Add<SphereCollider>();
            part.Add<Part>().Whole = entity;
        }
        var functions = new PhysicFunctions(30);
        Assert.That(functions.FindGameEntitiesInDistance<Beetle>(default, 5, -1), Is.EqualTo(new[] { entity }));
        Assert.That(
            functions.IsGameEntityInDistance(entity, new Vector3(-1, 0, 0), 0.6f, includeUnHittable: false), Is.True);
        Assert.That(
            functions.IsGameEntityInDistance(entity, new Vector3(4, 0, 0), 0.6f, includeUnHittable: false), Is.False);
        foreach (var part in entity.SceneObject.Children)
            part.Add<UnHittable>();
        Assert.That(
            functions.IsGameEntityInDistance(entity, new Vector3(-1, 0, 0), 0.6f, includeUnHittable: false), Is.False);
        Assert.That(functions.IsGameEntityInDistance(entity, new Vector3(-1, 0, 0), 0.6f, includeUnHittable: true), Is.True);
    }

    private static void Box(Vector3 position) =>
        new SceneObject("Box") { Transform = { Position = position } }.Add<BoxCollider>().size = new Vector3(9, 1, 9);

    private sealed class Beetle : BaseGameEntity;

    private sealed class Part : Component, IGameEntity
    {
        public BaseGameEntity Whole { get; set; } = null!;

        public BaseGameEntity Entity => Whole;

        public NetIdentity Identity => Whole.Identity;

        public void PrepareRelatesData() { }
    }
}
