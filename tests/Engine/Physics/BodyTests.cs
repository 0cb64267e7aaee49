/*
 * Runs the physics of bodies in a small level and checks where they end up: falling, pushed,
 * slowed, teleported, in contact and among creatures. Each test gets a fresh Level, places
 * capsules with Capsule, lets time pass with Run and then compares positions or speeds. The
 * expected numbers rest on a capsule 2 high and 1 wide with its position at the centre, so it
 * stands with its centre 1 above the ground and two of them touch at a distance of 1.
 */
namespace Vantrel.Engine.Tests.Physics;

public class BodyTests
{
    private Level level = null!;

    [SetUp]
    public void SetUp() => level = new Level();

    [TearDown]
    public void End() => level.Dispose();

    [TestCase(typeof(BoxCollider))]
    [TestCase(typeof(MeshCollider))]
    [TestCase(typeof(TerrainCollider))]
    public void AFallingBodyComesToRestOnAnyGround(Type ground)
    {
        if (ground == typeof(BoxCollider))
            level.Floor();
        else if (ground == typeof(MeshCollider))
            level.Put<MeshCollider>(new Vector3(0, -5, 0)).mesh = Level.BoxMesh(new Vector3(40, 10, 40));
        else
            level.Put<Terrain>(new Vector3(-50, 0, -50)).SceneObject.Add<TerrainCollider>();
        // It starts 3 above its resting height, so after half a second it is still in the air, at
        // about 2.77.
        var body = Capsule(new Vector3(0.3f, 4, 0.3f));
        float deepest = 0;
        body.Touched += impulse => deepest = MathF.Max(deepest, impulse.Y);
        Run(0.5f);
        // Free fall from a height of 4 for half a second.
        Assert.That(body.Transform.Position.Y, Is.EqualTo(4 - 9.81f * 0.125f).Within(0.1f));
        Run(2);
        Assert.That(body.Transform.Position, Is.EqualTo(new Vector3(0.3f, 1, 0.3f)).Using<Vector3>(
            (a, b) => Vector3.Distance(a, b) < 0.03f));
        Assert.That(deepest, Is.GreaterThan(1), "the ground pushed it up");
    }

    [Test]
    public void ForcesDragAndFreezingWorkByTheirFormulas()
    {
        var pushed = Capsule(new Vector3(0, 0, 0));
        (pushed.useGravity, pushed.mass) = (false, 2);
        // The mass is set first: an impulse of 6 on a mass of 2 gives a speed of 3, which makes 3
        // units in one second.
        pushed.AddImpulse(new Vector3(6, 0, 0));
        var slowed = Capsule(new Vector3(0, 0, 5));
        (slowed.useGravity, slowed.drag, slowed.Velocity) = (false, 5, new Vector3(3, 0, 0));
        var fixedOne = Capsule(new Vector3(0, 0, 9));
        fixedOne.frozen = FrozenMotion.All;
        Run(1);
        Assert.That(pushed.Transform.Position.X, Is.EqualTo(3).Within(0.05f));
        // Drag takes 5/60 of the speed in each of 60 steps, which leaves about 0.016 of the 3.
        Assert.That(slowed.Velocity.X, Is.EqualTo(3 * MathF.Pow(1 - 5f / 60, 60)).Within(0.01f));
        Assert.That(fixedOne.Transform.Position, Is.EqualTo(new Vector3(0, 0, 9)));
    }

    [Test]
    public void ABodyCanBeTeleportedAndLayersCanIgnoreEachOther()
    {
        level.Floor().SceneObject.Layer = 3;
        var body = Capsule(new Vector3(0, 2, 0));
        var ghost = Capsule(new Vector3(5, 2, 0));
        ghost.SceneObject.Layer = 6;
        level.Physics.IgnoreCollisions(3, 6, true);
        Run(1);
        body.Transform.Position = new Vector3(-7, 3, 0);
        Run(2);
        Assert.That((body.Transform.Position.X, body.Transform.Position.Y), Is.EqualTo((-7, 1)).Within(0.03f));
        Assert.That(ghost.Transform.Position.Y, Is.LessThan(-20));
    }

    [Test]
    public void BodiesPushEachOtherAndStopAtKinematicOnes()
    {
        level.Floor();
        var left = Capsule(new Vector3(-0.3f, 1, 0));
        var right = Capsule(new Vector3(0.3f, 1, 0));
        var wall = Capsule(new Vector3(3, 1, 0));
        wall.isKinematic = true;
        Run(1);
        Assert.That(right.Transform.Position.X - left.Transform.Position.X, Is.GreaterThan(0.95f));
        for (int i = 0; i < 60; i++)
        {
            // Set anew every frame so that contact can't use the speed up; without the wall at 3,
            // this capsule would pass 4.
            right.Velocity = new Vector3(4, 0, 0);
            Run(1 / 60f);
        }
        Assert.That(right.Transform.Position.X, Is.EqualTo(2).Within(0.1f));
        Assert.That(wall.Transform.Position, Is.EqualTo(new Vector3(3, 1, 0)));
    }

    /// <summary>The other one is moved by code, or by physics too.</summary>
    [Test]
    public void CreaturesOnlyPushEachOtherAside([Values] bool isOtherKinematic, [Values(0, 0.6f, 2.2f)] float height)
    {
        level.Put<MeshCollider>(default).mesh = Level.BoxMesh(new Vector3(20, 0.04f, 20));
        level.Physics.CreatureLayers = 1 << 8;
        // The floor's top is at 0.02, hence 1.02 for standing. The extra heights start the body on
        // the same spot as the other, deep in it from above, and 0.2 over its head.
        var (body, other) = (Capsule(new Vector3(0, 1.02f + height, 0)), Capsule(new Vector3(0, 1.02f, 0)));
        body.SceneObject.Layer = other.SceneObject.Layer = 8;
        other.isKinematic = isOtherKinematic;
        Run(1.5f);
        var (place, between) = (body.Transform.Position, body.Transform.Position - other.Transform.Position);
        Assert.That(place.Y, Is.EqualTo(1.02f).Within(0.03f), $"{place}");
        Assert.That(between.Length(), Is.GreaterThan(0.95f), $"{between}");
    }

    /// <summary>A creature walks on ahead, a door slides away, a wall falls.</summary>
    [Test]
    public void WhatHasLeftNoLongerHoldsABodyBack([Values] bool isCreature, [Values] bool isDestroyed)
    {
        level.Floor();
        level.Physics.CreatureLayers = isCreature ? 1 << 8 : 0;
        var (body, other) = (Capsule(new Vector3(0, 1, 0)), Capsule(new Vector3(1.5f, 1, 0)));
        body.SceneObject.Layer = other.SceneObject.Layer = 8;
        other.isKinematic = true;
        // The body is held at about 0.5 for the first second. From then on 60 frames at speed 3
        // bring it to 3.5 at best, so passing 3 leaves it fewer than 10 frames to come free.
        for (int i = 0; i < 120; i++)
        {
            body.Velocity = new Vector3(3, 0, 0);
            if (i == 60 && isDestroyed)
                level.World.Destroy(other.SceneObject);
            else if (i >= 60 && !isDestroyed)
                other.Transform.Position += new Vector3(0.1f, 0, 0);
            Run(1 / 60f);
        }
        Assert.That(body.Transform.Position.X, Is.GreaterThan(3));
    }

    private Body Capsule(Vector3 position)
    {
        var body = level.Put<Body>(position);
        body.frozen = FrozenMotion.Rotation;
        body.SceneObject.Add<CapsuleCollider>();
        return body;
    }

    private void Run(float seconds)
    {
        // Rounds to whole frames, so 1 / 60f gives one; the tiny extra keeps a frame from falling
        // short of a 60th through rounding.
        for (int i = 0; i < MathF.Round(seconds * 60); i++)
            level.World.Frame(1 / 60.0 + 1e-9);
    }
}
