namespace Vantrel.Engine.Tests.Physics;

public class QueryTests
{
    private static readonly Ray Down = new(new Vector3(0.1f, 10, 0.2f), -Vector3.UnitY);

    [TestCase(typeof(BoxCollider), 0.5f)]
    [TestCase(typeof(SphereCollider), 0.4475f)]
    [TestCase(typeof(CapsuleCollider), 0.9475f)]
    [TestCase(typeof(MeshCollider), 0.5f)]
    public void EveryShapeIsHitOnItsSurfaceAndFollowsItsObject(Type kind, float top)
    {
        using var level = new Level();
        var parent = level.Put<Body>(new Vector3(0, 1, 0));
        parent.isKinematic = true;
        var holder = new SceneObject("Shape", parent.SceneObject);
        Collider collider = kind.Name switch
        {
            nameof(BoxCollider) => holder.Add<BoxCollider>(),
            nameof(SphereCollider) => holder.Add<SphereCollider>(),
            nameof(CapsuleCollider) => holder.Add<CapsuleCollider>(),
            _ => holder.Add<MeshCollider>(),
        };
        if (collider is MeshCollider mesh)
            mesh.mesh = Level.BoxMesh(Vector3.One);

        Assert.That(level.Physics.RaycastNearest(Down, 20, out var hit, -1), Is.True);
        Assert.That((hit.Point.Y, hit.Distance), Is.EqualTo((1 + top, 9 - top)).Within(1e-3f));
        Assert.That((hit.Collider, hit.Transform), Is.EqualTo((collider, parent.Transform)));

        parent.Transform.Position = new Vector3(0, 3, 0);
        parent.Transform.LocalScale = new Vector3(2);
        level.Physics.RaycastNearest(new Ray(new Vector3(0.2f, 10, 0.4f), -Vector3.UnitY), 20, out hit, -1);
        Assert.That(hit.Point.Y, Is.EqualTo(3 + 2 * top).Within(1e-3f));
        Assert.That(collider.Bounds.Center, Is.EqualTo(new Vector3(0, 3, 0)));

        holder.SetActive(false);
        Assert.That(level.Physics.RaycastNearest(Down, 20, out _, -1), Is.False);
        Assert.That(collider.Bounds.Max.Y, Is.EqualTo(kind == typeof(CapsuleCollider) ? 5 : 4).Within(1e-3f));
    }

    [TestCase(float.NaN)]
    [TestCase(1e12f)]
    public void AHugeOrInvalidColliderIsNeverHit(float radius)
    {
        using var level = new Level();
        var ball = level.Put<SphereCollider>(Vector3.Zero);
        foreach (float size in new[] { radius, 1, radius })
        {
            ball.radius = size;
            level.World.Frame(0.1);
            Assert.That(level.Physics.RaycastNearest(Down, 20, out _, -1), Is.EqualTo(size == 1));
        }
    }

    [Test]
    public void MeshesStopRaysFromOutsideOnly()
    {
        using var level = new Level();
        level.Put<MeshCollider>(new Vector3(0, 5, 0), new Vector3(20, 30, 40)).mesh = Level.BoxMesh(new Vector3(2));
        var found = new List<bool>();
        foreach (var axis in new[] { Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ })
        {
            foreach (var direction in new[] { axis, -axis })
            {
                found.Add(level.Physics.RaycastNearest(
                    new Ray(new Vector3(0, 5, 0) - direction * 9, direction), 20, out _, -1));
                found.Add(!level.Physics.RaycastNearest(new Ray(new Vector3(0, 5, 0), direction), 20, out _, -1));
            }
        }
        Assert.That(found, Has.Count.EqualTo(12).And.All.True);
    }

    /// <summary>Three stacked floors, the top one a trigger on layer 5; the ray starts inside a fourth.</summary>
    [TestCase(-1, TriggerMode.Usual, ExpectedResult = "Trigger 1, Floor 3, Ground 6")]
    [TestCase(-1, TriggerMode.Include, ExpectedResult = "Trigger 1, Floor 3, Ground 6")]
    [TestCase(-1, TriggerMode.Ignore, ExpectedResult = "Floor 3, Ground 6")]
    [TestCase(1 << 5, TriggerMode.Usual, ExpectedResult = "Trigger 1")]
    [TestCase(~(1 << 5), TriggerMode.Usual, ExpectedResult = "Floor 3, Ground 6")]
    public string ARayFiltersLayersAndTriggersAndSkipsTheColliderItStartsIn(int mask, TriggerMode triggers)
    {
        using var level = new Level();
        Named("Shooter", new Vector3(0, 6.5f, 0));
        Named("Trigger", new Vector3(0, 5, 0)).isTrigger = true;
        Named("Floor", new Vector3(0, 3, 0));
        Named("Ground", new Vector3(0, 0, 0));
        Named("Beyond", new Vector3(0, -4, 0));
        var hits = new RaycastHit[8];
        int count = level.Physics.Raycast(new Ray(new Vector3(0, 6, 0), -Vector3.UnitY), 9, hits, mask, triggers);
        return string.Join(", ", hits.Take(count).OrderBy(hit => hit.Distance)
            .Select(hit => $"{hit.Collider.SceneObject.Name} {hit.Distance:0}"));

        BoxCollider Named(string name, Vector3 top)
        {
            var box = level.Box(top, new Vector3(4, 1, 4));
            (box.SceneObject.Name, box.SceneObject.Layer) = (name, name == "Trigger" ? 5 : 0);
            return box;
        }
    }

    [Test]
    public void ResultsBeyondTheCountStayAsTheyWere()
    {
        using var level = new Level();
        for (int i = 0; i < 5; i++)
            level.Put<SphereCollider>(new Vector3(0, i, 0));
        var found = new Collider[3];
        Assert.That(level.Physics.OverlapSphere(default, 9, found, -1), Is.EqualTo(3));
        var before = found.ToArray();
        Assert.That(level.Physics.OverlapSphere(new Vector3(0, 4.4f, 0), 0.1f, found, -1), Is.EqualTo(1));
        Assert.That(found[1..], Is.EqualTo(before[1..]));
    }

    [TestCase(0, 0, ExpectedResult = "4.5 (0, 1, 0)", Description = "onto a box")]
    [TestCase(0, 30, ExpectedResult = "4.42 (0, 0.87, -0.5)", Description = "onto a ramp")]
    [TestCase(5.2f, 0, ExpectedResult = "4.54 (0.4, 0.92, 0)", Description = "onto an edge")]
    [TestCase(5.6f, 0, ExpectedResult = "none")]
    public string ASphereCastStopsAtTheFirstContact(float x, float tilt)
    {
        using var level = new Level();
        level.Box(Vector3.Zero, new Vector3(10, 1, 10), new Vector3(-tilt, 0, 0));
        var hits = new RaycastHit[2];
        int count = level.Physics.SphereCast(new Ray(new Vector3(x, 5, 0), -Vector3.UnitY), 0.5f, 20, hits, -1);
        return count == 0 ? "none" : FormattableString.Invariant(
            $"{hits[0].Distance:0.##} ({hits[0].Normal.X:0.##}, {hits[0].Normal.Y:0.##}, {hits[0].Normal.Z:0.##})");
    }

    [TestCase(false)]
    [TestCase(true)]
    public void ABoxCastHitsTheGroundButNotTheColliderItStartsIn(bool isMesh)
    {
        using var level = new Level();
        level.Box(new Vector3(0, 6, 0), new Vector3(1));
        if (isMesh)
            level.Put<MeshCollider>(new Vector3(0, -5, 0)).mesh = Level.BoxMesh(new Vector3(30, 10, 30));
        else
            level.Floor();
        var half = new Vector3(0.5f, 1, 0.5f);
        Assert.That(level.Physics.BoxCastNearest(
            new Ray(new Vector3(0, 5, 0), -Vector3.UnitY), half, MathEx.Euler(0, 30, 0), 9, out var hit, -1), Is.True);
        Assert.That((hit.Distance, hit.Normal.Y, hit.Point.Y), Is.EqualTo((4, 1, 0)).Within(1e-3f));
    }

    [Test]
    public void ABoxCastFindsTheGroundBesideAMeshInWhichItStarts()
    {
        using var level = new Level();
        level.Floor();
        level.Put<MeshCollider>(new Vector3(0.95f, 2.6f, 0)).mesh = Level.BoxMesh(new Vector3(1, 5.2f, 1));
        var (down, half) = (new Ray(new Vector3(0, 5, 0), -Vector3.UnitY), new Vector3(0.5f, 1, 0.5f));
        Assert.That(level.Physics.BoxCastNearest(down, half, MathEx.Euler(0, 30, 0), 9, out _, -1), Is.True);
    }

    /// <summary>Spheres, since their hits can be checked by simple formulas.</summary>
    [Test]
    public void QueriesFindMovingCollidersAtTheirCurrentPositions()
    {
        using var level = new Level();
        var random = new RandomStream(5);
        var balls = Enumerable.Range(0, 300).Select(i => i % 3 == 0
            ? level.Put<Body>(default).SceneObject.Add<SphereCollider>()
            : level.Put<SphereCollider>(default)).ToList();
        balls.ForEach(ball => ball.Body?.isKinematic = true);
        var hits = new RaycastHit[300];
        var found = new Collider[300];
        for (int round = 0; round < 50; round++)
        {
            foreach (var ball in balls.Where(_ => random.Int(0, 3) == 0))
                ball.Transform.Position = Place();
            var center = Place();
            var direction = MathEx.Normalize(Place() - center);
            int count = level.Physics.OverlapSphere(center, 6, found, -1);
            Assert.That(found.Take(count), Is.EquivalentTo(
                balls.Where(ball => Vector3.Distance(ball.Transform.Position, center) < 6.5f)));
            count = level.Physics.Raycast(new Ray(center, direction), 25, hits, -1);
            Assert.That(hits.Take(count).Select(hit => hit.Collider), Is.EquivalentTo(balls.Where(IsOnRay)));

            bool IsOnRay(SphereCollider ball)
            {
                var offset = ball.Transform.Position - center;
                float along = Vector3.Dot(offset, direction), aside = offset.LengthSquared() - along * along;
                return offset.Length() > 0.5f && aside < 0.25f && along > 0 && along - MathF.Sqrt(0.25f - aside) < 25;
            }
        }

        Vector3 Place() => new(random.Float(-20, 20), random.Float(0, 5), random.Float(-20, 20));
    }
}
